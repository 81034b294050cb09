/*
 * Lays out a screen's top row: a text button at the left, the title in the middle and, if asked
 * for, an info glyph at the right. The outer two sit in sides of equal width, which keeps the
 * title centred. The row holds no state; a press goes to the caller's function through
 * `runQuietly`.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "../theme/tokens";
import { AppIcon } from "./AppIcon";
import { runQuietly } from "./buttons/runQuietly";
import { Tappable } from "./buttons/Tappable";
import { Text } from "./Text";

/** Both texts grow alike, as far as the row has room for them. */
const LARGEST = 1.3;

interface ContainerHeaderProps {
  leftButtonText: string;
  leftButtonOnPress: () => void;
  headerText: string;
  /**
   * Shows a glyph only: it takes no press and is hidden from screen readers.
   */
  showInfoIcon?: boolean;
}

/** The top row of a screen that is left without a change by the button at its left. */
export function ContainerHeader({
  leftButtonText,
  leftButtonOnPress,
  headerText,
  showInfoIcon = false,
}: ContainerHeaderProps) {
  // The right side is drawn even without its icon. If it were left out, the left side would take
  // all the free width and push the title to the right.
  return (
    <View style={styles.header}>
      <View style={styles.side}>
        <ContainerHeadingButton text={leftButtonText} onPress={leftButtonOnPress} />
      </View>
      <ContainerHeadingText text={headerText} />
      <View style={[styles.side, styles.right]}>
        <ContainerHeadingInfoIcon isShown={showInfoIcon} />
      </View>
    </View>
  );
}

const ContainerHeadingButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Tappable onPress={() => runQuietly(onPress)} style={styles.button}>
    <Text size={17} color={colors.brand} numberOfLines={1} maxFontSizeMultiplier={LARGEST}>
      {text}
    </Text>
  </Tappable>
);

const ContainerHeadingText = ({ text }: { text: string }) => (
  <Text
    size={17}
    weight={600}
    align="center"
    maxFontSizeMultiplier={LARGEST}
    accessibilityRole="header"
    style={styles.title}
  >
    {text}
  </Text>
);

/**
 * Returning null empties the side but leaves its width.
 */
const ContainerHeadingInfoIcon = ({ isShown }: { isShown: boolean }) =>
  isShown ? <AppIcon name="information-circle-outline" /> : null;

/**
 * The title takes its own width first and the sides halve the rest: of 300 points, a title of 120
 * leaves 90 for each. The row is at least 44 + 8 = 52 points high and grows with larger text.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: touchTarget + spacing.sm,
    flexDirection: "row",
    alignItems: "center",
    paddingHorizontal: spacing.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
  side: { flex: 1, alignItems: "flex-start" },
  right: { alignItems: "flex-end" },
  button: { minHeight: touchTarget, justifyContent: "center" },
  title: { flexShrink: 1 },
});
