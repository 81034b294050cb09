/*
 * Draws a row of equally wide tabs, of which the one whose key equals `activeTab` stands out. The
 * caller keeps the active tab: a press on another one reports its key, and the bar changes when
 * the new `activeTab` comes in. The titles are split into lines before drawing, and each line
 * becomes a text of its own.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";
import { splitTabTitles } from "./tabTitles";

interface TabBarsProps<Key extends string | number> {
  tabs?: readonly { key: Key; title?: string }[];
  /**
   * While this is undefined, no tab stands out and a press on any of them counts.
   */
  activeTab?: Key;
  setActiveTab: (key: Key) => void;
  /** Called after `setActiveTab`. */
  onPressTab?: (key: Key) => void;
}

/** A segmented control. */
export function TabBars<Key extends string | number>({
  tabs = [],
  activeTab,
  setActiveTab,
  onPressTab,
}: TabBarsProps<Key>) {
  // The titles go in together, missing ones as empty strings, so that each place in the result
  // belongs to the tab at the same place.
  const labels = splitTabTitles(tabs.map(({ title = "" }) => title));
  return (
    <View style={styles.bar}>
      {tabs.map(({ key }, index) => {
        const isActive = key === activeTab;
        // A tab without an entry gets no lines and an empty spoken label.
        const lines = labels[index] ?? [];
        return (
          <Tappable
            key={key}
            accessibilityLabel={lines.join(" ").trim()}
            aria-selected={isActive}
            // The bar's rim belongs to them.
            hitSlop={spacing.xxs}
            onPress={() => {
              // Neither callback runs for the active tab, so `onPressTab` can't serve to notice a
              // second tap on it.
              if (isActive) return;
              setActiveTab(key);
              onPressTab?.(key);
            }}
            style={[styles.segment, isActive && styles.active]}
          >
            {lines.map((line, lineIndex) => (
              <Text
                // biome-ignore lint/suspicious/noArrayIndexKey: a label's lines never change places
                key={lineIndex}
                allowFontScaling={false}
                numberOfLines={1}
                size="xs"
                weight={isActive ? 600 : 400}
                color={isActive ? "#212121" : colors.textMuted}
                align="center"
                style={styles.line}
              >
                {line}
              </Text>
            ))}
          </Tappable>
        );
      })}
    </View>
  );
}

/**
 * These sizes depend on each other. The bar's padding and the reduced height of a segment add up
 * to `touchTarget`, and the inner radius is the outer one less the padding, which keeps the curves
 * parallel. Each segment has a border, transparent until it is active, so that its content doesn't
 * shift when the tab changes.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: "row",
    padding: spacing.xxs,
    borderRadius: radii.md,
    backgroundColor: colors.surfaceStrong,
  },
  segment: {
    flex: 1,
    minHeight: touchTarget - 2 * spacing.xxs,
    alignItems: "center",
    justifyContent: "center",
    paddingHorizontal: spacing.xxs,
    borderWidth: 1,
    borderColor: "transparent",
    borderRadius: radii.md - spacing.xxs,
  },
  active: {
    borderColor: "#E7E8E9",
    backgroundColor: colors.background,
    boxShadow: "0 1px 2px rgba(16, 24, 40, 0.08)",
  },
  line: { lineHeight: 16 },
});
