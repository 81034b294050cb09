import { useEventListener } from "expo";
import { useVideoPlayer, VideoView } from "expo-video";
import { StyleSheet } from "react-native";
import type { MediaPlayerProps } from "./mediaPlayerTypes";

/** Plays at once and over again, with the system's controls, also on a phone set to silent. */
export function MediaPlayer({ url, onError }: MediaPlayerProps) {
  const player = useVideoPlayer(url, (made) => {
    made.loop = true;
    made.play();
  });
  useEventListener(player, "statusChange", ({ status, error }) => {
    if (status === "error") onError(error?.message ?? "");
  });
  return (
    <VideoView
      player={player}
      nativeControls
      contentFit="contain"
      fullscreenOptions={{ enable: false }}
      // The default surface lies in a window of its own and would not fade with the viewer.
      surfaceType="textureView"
      style={styles.player}
    />
  );
}

const styles = StyleSheet.create({ player: { flex: 1 } });
