/*
 * Fills the screen with one piece of media and a close button on top. A picture goes to
 * ZoomableImage; the other kinds go to MediaPlayer on a plain page. Both report trouble through
 * the same callback, which replaces them with a notice. The close button and the picture's
 * downward swipe both end in onClose, and the parent does the closing.
 */
import { StatusBar } from "expo-status-bar";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { isAllowedAddress } from "@/foundation/addresses";
import { openAddress } from "@/foundation/openAddress";
import { colors, radii, spacing, touchTarget, translucent } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Animated } from "@/foundation/ui/animated";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { MediaPlayer } from "@/platform/MediaPlayer";
import type { Media } from "./shownMedia";
import { ZoomableImage } from "./ZoomableImage";

/** A picture, a video or a sound, over the whole screen. */
export function MediaModal({ url, kind, onClose }: Media & { onClose: () => void }) {
  const { top, bottom } = useSafeAreaInsets();
  // Nothing sets this back to false. Another file needs a fresh mount, which MediaViewer brings
  // about by using the url as the key.
  const [hasFailed, setFailed] = useState(false);
  const fail = (message: string) => {
    console.warn("The file cannot be shown:", message);
    setFailed(true);
  };
  // A picture that fails stops being dark: this one flag swaps it for the page with the notice and
  // changes the status bar's style to match.
  const isDark = kind === "image" && !hasFailed;
  // The close button starts here, below the top inset. The page adds touchTarget to it as padding,
  // so the player or notice begins under the button and not behind it.
  const closeTop = top + spacing.sm;
  // The notice offers the browser only for an address that isAllowedAddress accepts. The note icon
  // over a sound takes no touches, so the player beneath it can still be used.
  return (
    <Animated.View role="dialog" aria-label="Media viewer" style={[styles.viewer, slideIn]}>
      <StatusBar style={isDark ? "light" : "dark"} />
      {isDark ? (
        <ZoomableImage url={url} onSwipeDown={onClose} onError={fail} />
      ) : (
        <View style={[styles.page, { paddingTop: closeTop + touchTarget, paddingBottom: bottom }]}>
          {hasFailed ? (
            <ListNotice icon="alert-circle-outline" text="This file cannot be shown here.">
              {isAllowedAddress(url) && (
                <GenericVmButton
                  title="Open in browser"
                  buttonStyle="outlined"
                  onPress={() => openAddress(url)}
                />
              )}
            </ListNotice>
          ) : (
            <View style={styles.player}>
              <MediaPlayer url={url} onError={fail} />
              {kind === "audio" && (
                <View pointerEvents="none" style={styles.sound}>
                  <AppIcon name="musical-notes" size={64} color={colors.placeholder} />
                </View>
              )}
            </View>
          )}
        </View>
      )}
      <IconButton
        icon="close"
        label="Close"
        color={colors.textOnDark}
        onPress={onClose}
        style={[styles.close, { top: closeTop }]}
      />
    </Animated.View>
  );
}

const slideIn = {
  animationName: {
    from: { transform: [{ translateY: 80 }] },
    to: { transform: [{ translateY: 0 }] },
  },
  animationDuration: 220,
  animationTimingFunction: "ease-out",
} as const;

/**
 * The close button has a nearly opaque ground of its own, because it has to be seen over a picture
 * of whatever colour as well as over the plain page.
 */
const styles = StyleSheet.create({
  viewer: StyleSheet.absoluteFill,
  page: { flex: 1, justifyContent: "center", backgroundColor: colors.background },
  player: { flex: 0.8, marginTop: 10 },
  sound: { position: "absolute", top: "20%", alignSelf: "center" },
  close: {
    position: "absolute",
    right: spacing.lg,
    borderRadius: radii.lg,
    backgroundColor: translucent(colors.icon, 0.85),
  },
});
