import { useSyncExternalStore } from "react";
import { isAudio, isImage, isVideo } from "@/foundation/media";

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
let shown: Media | undefined;
const listeners = new Set<() => void>();

export function showMedia(media: Media | undefined): void {
  shown = media;
  for (const listener of listeners) listener();
}

export const closeMedia = (): void => showMedia(undefined);

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export const useShownMedia = () => useSyncExternalStore(subscribe, () => shown);
