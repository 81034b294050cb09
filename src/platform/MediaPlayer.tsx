import { useEventListener } from "expo";
import { useVideoPlayer, VideoView } from "expo-video";
import { useEffect } from "react";
import { StyleSheet } from "react-native";
import type { MediaPlayerProps } from "./mediaPlayerTypes";

/**
 * Left to itself it plays at once and over again, with the system's controls. It is heard also on a
 * phone set to silent.
 */
export function MediaPlayer({ url, paused, onEnd, onError }: MediaPlayerProps) {
  const hasControls = paused === undefined;
  const player = useVideoPlayer(url, (made) => {
    made.loop = hasControls;
  });
  useEffect(() => {
    if (paused) player.pause();
    else player.play();
  }, [player, paused]);
  useEventListener(player, "playToEnd", () => {
    if (hasControls) return;
    player.replay();
    player.pause();
    onEnd?.();
  });
  useEventListener(player, "statusChange", ({ status, error }) => {
    if (status === "error") onError(error?.message ?? "");
  });
  return (
    <VideoView
      player={player}
      nativeControls={hasControls}
      contentFit="contain"
      fullscreenOptions={{ enable: false }}
      // The default surface lies in a window of its own and would not fade with the viewer.
      surfaceType="textureView"
      style={styles.player}
    />
  );
}

const styles = StyleSheet.create({ player: { flex: 1 } });
