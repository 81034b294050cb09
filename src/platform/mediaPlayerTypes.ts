export interface MediaPlayerProps {
  /** Of a video or a sound. */
  url: string;
  /** It cannot be loaded or played. */
  onError(message: string): void;
}
