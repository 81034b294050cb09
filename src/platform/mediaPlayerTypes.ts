export interface MediaPlayerProps {
  /** Of a video or a sound. */
  url: string;
  /** With it the caller says when it plays: it has no controls then, and plays to its end once. */
  paused?: boolean;
  /** It has played to its end, and would start from the beginning again. */
  onEnd?(): void;
  /** It cannot be loaded or played. */
  onError(message: string): void;
}
