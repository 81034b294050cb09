/*
 * Draws the strips that tell the agent how a reply turned out: it failed, it rests on sources, or
 * it is a generic one. None of them decides whether it applies; the caller mounts the one that
 * fits. They share the strip layout and differ in ground and in what can be pressed: a retry
 * button in the error, the entire strip for the sources, nothing in the generic notice.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useSpoken } from "@/foundation/ui/hooks/useSpoken";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Span, Text } from "@/foundation/ui/Text";
import { noticeIconXml } from "../../icons";
import { REMARK } from "../colors";
import { RetryButton } from "./buttons";

export function ErrorContainer({ errorText, onPress }: { errorText: string; onPress: () => void }) {
  // accessibilityLiveRegion below has an effect on Android alone; the hook is handed the same
  // text.
  useSpoken(errorText);
  return (
    <View style={[styles.strip, styles.error]}>
      <Text size={13} color={colors.invalid} accessibilityLiveRegion="polite" style={styles.words}>
        {errorText}
      </Text>
      <RetryButton onPress={onPress} />
    </View>
  );
}

/** Opens what a reply was based on. */
export function SourcesBanner({
  sources = [],
  onPress,
}: {
  /**
   * Only the length is read, so the entries may be of whatever type the caller has.
   */
  sources?: readonly unknown[];
  onPress: () => void;
}) {
  // Meant for at least one source, as the words claim that matches were found. One entry reads "1
  // source", three read "3 sources".
  return (
    <Tappable onPress={onPress} style={[styles.strip, styles.found]}>
      <AppIcon name="checkmark-circle-outline" size={16} color="#2CBB5B" />
      <Text size={13} color={REMARK} style={styles.words}>
        Matches found. Generated using{" "}
        <Span style={styles.link}>
          {sources.length} {sources.length > 1 ? "sources" : "source"}
        </Span>
        .
      </Text>
    </Tappable>
  );
}

export function GenericResponseBanner() {
  return (
    <View style={[styles.strip, styles.generic]}>
      <SvgIcon xml={noticeIconXml} size={16} />
      <Text size={13} color={REMARK} style={styles.words}>
        Generic reply generated. No relevant examples found.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.sm,
    borderRadius: radii.sm,
  },
  error: { paddingHorizontal: spacing.md, backgroundColor: colors.background },
  found: { minHeight: touchTarget, backgroundColor: "#F1FCF4" },
  generic: { backgroundColor: "#FFF5EA" },
  words: { flex: 1 },
  link: { textDecorationLine: "underline" },
});
