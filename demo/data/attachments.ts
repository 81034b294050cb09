import { readFileSync } from "node:fs";
import { extname } from "node:path";
import { Media } from "../answers.ts";

const TYPES: Record<string, string> = {
  ".jpg": "image/jpeg",
  ".mp3": "audio/mpeg",
  ".mp4": "video/mp4",
  ".pdf": "application/pdf",
  ".png": "image/png",
};

/** The files that the seeded messages point to, by their path under "bucket/". */
export const SEEDED_FILES = new Map<string, Media>();

const read = (name: string) =>
  new Media(TYPES[extname(name)] ?? "", readFileSync(`demo/data/files/${name}`));

/** Puts a file into the bucket and gives its key. */
export function stored(name: string, file = read(name)): string {
  const key = `attachments/seed/${name}`;
  SEEDED_FILES.set(`data/${key}`, file);
  return key;
}

/** A mail needs whole addresses, and the demo does not know its own: the picture travels inside. */
export function inlined(name: string): string {
  const { type, content } = read(name);
  return `data:${type};base64,${Buffer.from(content).toString("base64")}`;
}
