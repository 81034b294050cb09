import type { MediaPlayerProps } from "./mediaPlayerTypes";

export function MediaPlayer({ url, onError }: MediaPlayerProps) {
  return (
    // biome-ignore lint/a11y/useMediaCaption: customers send no captions with their files
    <video
      src={url}
      autoPlay
      loop
      controls
      playsInline
      controlsList="nofullscreen"
      onError={({ currentTarget }) => onError(currentTarget.error?.message ?? "")}
      style={{ position: "absolute", width: "100%", height: "100%" }}
    />
  );
}
