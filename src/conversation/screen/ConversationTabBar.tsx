/*
 * Draws a row of tabs and reports each press through `jumpTo`. It keeps no state: the highlight
 * moves only when the parent passes another `current`.
 */
import { StyleSheet, View } from "react-native";
import { colors, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

const TITLES = { chat: "Chat", forms: "Forms", profile: "Profile" };
/**
 * Derived from the titles, so a tab without a title does not compile.
 */
export type TabKey = keyof typeof TITLES;

interface ConversationTabBarProps {
  /**
   * Drawn in this order. The keys come from the values, so a tab may stand here only once.
   */
  tabs: TabKey[];
  current: TabKey;
  jumpTo: (tab: TabKey) => void;
}

export function ConversationTabBar({ tabs, current, jumpTo }: ConversationTabBarProps) {
  return (
    <View accessibilityRole="tablist" style={styles.bar}>
      {tabs.map((tab) => {
        const isCurrent = tab === current;
        return (
          <Tappable
            key={tab}
            accessibilityRole="tab"
            aria-selected={isCurrent}
            onPress={() => jumpTo(tab)}
            style={[styles.tab, isCurrent && styles.current]}
          >
            <Text
              size="xs"
              weight={isCurrent ? 600 : 400}
              color={isCurrent ? colors.brand : colors.textMuted}
              maxFontSizeMultiplier={1.4}
            >
              {TITLES[tab]}
            </Text>
          </Tappable>
        );
      })}
    </View>
  );
}

/**
 * `tab` already has the border, in transparent; `current` changes only its colour, so a label does
 * not shift when its tab is chosen.
 */
const styles = StyleSheet.create({
  // Above the timeline, whose upside-down edge may reach half a point further.
  bar: { zIndex: 1, flexDirection: "row", backgroundColor: "#F6F6F7" },
  tab: {
    flex: 1,
    height: touchTarget,
    alignItems: "center",
    justifyContent: "center",
    borderBottomWidth: 2,
    borderBottomColor: "transparent",
  },
  current: { borderBottomColor: colors.brand },
});
