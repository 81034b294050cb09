import { Image } from "expo-image";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { MediaPlayer } from "@/platform/MediaPlayer";

export function PostPicture({ url }: { url: string }) {
  return (
    <View style={styles.frame}>
      {/* It shows until the picture covers it, and stays when that cannot be loaded. */}
      <AppIcon name="image-outline" size={32} color={colors.placeholder} />
      <Image
        accessibilityLabel="Picture of the post"
        source={url}
        recyclingKey={url}
        contentFit="cover"
        priority="high"
        style={styles.fill}
      />
    </View>
  );
}

function useToggleVideoPlay() {
  const [paused, setPaused] = useState(true);
  return { paused, togglePlayPause: () => setPaused((was) => !was) };
}

/** Its state is that of one video: give it the address as its key. */
export function PostVideo({ url, onLongPress }: { url: string; onLongPress: () => void }) {
  const { paused, togglePlayPause } = useToggleVideoPlay();
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed) {
    return (
      <View style={styles.frame}>
        <AppIcon name="videocam-off-outline" size={32} color={colors.placeholder} />
        <Text size={13} color={colors.textMuted}>
          This video cannot be played.
        </Text>
      </View>
    );
  }
  return (
    <Tappable
      accessibilityLabel={paused ? "Play video" : "Pause video"}
      onPress={togglePlayPause}
      onLongPress={onLongPress}
      style={[styles.frame, styles.dark]}
    >
      <View pointerEvents="none" style={styles.fill}>
        <MediaPlayer
          url={url}
          paused={paused}
          onEnd={() => paused || togglePlayPause()}
          onError={() => setFailed(true)}
        />
      </View>
      {paused && (
        <View style={styles.play}>
          <AppIcon name="play" size={26} color={colors.textOnDark} />
        </View>
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  frame: {
    aspectRatio: 4 / 3,
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xs,
    borderRadius: radii.md,
    overflow: "hidden",
    backgroundColor: colors.surface,
  },
  dark: { backgroundColor: colors.iconDark },
  fill: StyleSheet.absoluteFill,
  play: {
    width: 56,
    height: 56,
    alignItems: "center",
    justifyContent: "center",
    // A triangle looks centred when it stands a little to the right.
    paddingLeft: spacing.xs,
    borderRadius: radii.pill,
    backgroundColor: colors.backdrop,
  },
});
