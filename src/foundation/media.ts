import { Config } from "./config";

const IMAGE = /\.(jpg|jpeg|png|gif)/i;
const VIDEO =
  /\.(mp4|m4a|m4v|f4v|f4a|m4b|m4r|f4b|mov|3gp|3gp2|3g2|3gpp|3gpp2|webm|asf|flv|avi|ts|vob)/i;
const AUDIO = /\.(ogg|oga|ogv|ogx|wmv|wma|mp3|aac|he-aac|ac3|vorbis|pcm|opus)/i;

function textMatches(pattern: RegExp, name: unknown): boolean {
  return typeof name === "string" && pattern.test(name);
}

/** These take a file name or an address, which may go on after the extension. */
export const isImage = (name: unknown): boolean => textMatches(IMAGE, name);
export const isVideo = (name: unknown): boolean => textMatches(VIDEO, name);
export const isAudio = (name: unknown): boolean => textMatches(AUDIO, name);

const MIME_ICONS = [
  ["audio", "file-sound-o"],
  ["image", "file-picture-o"],
  ["text/plain", "file-text-o"],
  ["video", "file-movie-o"],
  ["application/zip", "file-zip-o"],
] as const;

/** The glyph of the icon font for a MIME type. */
export function getAttachmentIcon(mimeType: string | undefined) {
  if (mimeType === "application/pdf") return "file-pdf-o";
  return MIME_ICONS.find(([part]) => mimeType?.includes(part))?.[1] ?? "file-o";
}

/** These would mean something else in an address than in the file's name: "Rabatt 20%.png". */
const storedFileURL = (base: string, path: string) =>
  base + path.replace(/[%?#+]/g, encodeURIComponent);

export function attachmentURL(path: string): string {
  return storedFileURL(Config.URL.VELMARION_DATA, path);
}

export function imageAttachmentURL(path: string): string {
  return storedFileURL(Config.URL.VELMARION_IMG_URL, path);
}

export function attachmentURLInbox({ mediaValue }: { mediaValue: string }): string {
  return attachmentURL(mediaValue);
}

/** A short label: the name of a picked file, or the third piece of a stored path. */
export function fileName(file: { name?: string } | string | undefined | null): string {
  if (typeof file !== "string") return file?.name ?? "";
  return shortFileName(file.split("/")[2]);
}

/** The start and the ending of a long name. */
export function shortFileName(name = "", start = 5): string {
  const letters = [...name];
  if (letters.length <= 10) return name;
  return `${letters.slice(0, start).join("")}... ${letters.slice(-4).join("")}`;
}
