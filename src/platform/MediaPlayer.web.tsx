import { useEffect, useRef } from "react";
import type { MediaPlayerProps } from "./mediaPlayerTypes";

export function MediaPlayer({ url, paused, onEnd, onError }: MediaPlayerProps) {
  const hasControls = paused === undefined;
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (paused) video.current?.pause();
    // It fails when a pause overtakes it, and for a bad file, which `onError` reports.
    else if (paused === false) video.current?.play().catch(() => {});
  }, [paused]);
  return (
    // biome-ignore lint/a11y/useMediaCaption: customers send no captions with their files
    <video
      ref={video}
      src={url}
      autoPlay={hasControls}
      loop={hasControls}
      controls={hasControls}
      playsInline
      controlsList="nofullscreen"
      onEnded={onEnd}
      onError={({ currentTarget }) => onError(currentTarget.error?.message ?? "")}
      style={{ position: "absolute", width: "100%", height: "100%" }}
    />
  );
}
