import { attachmentURL, isAudio, isImage, isVideo } from "@/foundation/media";
import { createObservable } from "@/foundation/observable";
import { openAddress } from "@/foundation/openAddress";

export interface Media {
  url: string;
  kind: "image" | "video" | "audio";
}

/** Nothing for a file that the viewer cannot show. */
export function mediaKindOf(path: string): Media["kind"] | undefined {
  if (isImage(path)) return "image";
  if (isVideo(path)) return "video";
  return isAudio(path) ? "audio" : undefined;
}

// The viewer does not belong to a bubble: the list may recycle that while the agent still looks.
export const shownMedia = createObservable<Media | undefined>(undefined);

export const showMedia = (media: Media): void => shownMedia.set(media);

export const closeMedia = (): void => shownMedia.set(undefined);

/** In the viewer, or outside the app where that cannot show it. */
export function openStoredFile(path: string): void {
  const url = attachmentURL(path);
  const kind = mediaKindOf(path);
  if (kind) showMedia({ url, kind });
  else openAddress(url);
}
