/*
 * Draws the bottom tabs in place of the library's own bar. The navigator hands in its state and
 * the options of each route; a press goes back to it as a "tabPress" event and, unless that is
 * prevented, as a navigation. The one thing read from the store is the unread count, which sets a
 * pulse on the Views tab.
 */
import type { BottomTabBarProps } from "@react-navigation/bottom-tabs";
import { Image, Pressable, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import type { TabRoutes } from "@/foundation/navigation/routes";
import { tabIcons } from "@/foundation/theme/images";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AwaitingReplyPulse } from "@/foundation/ui/marks/AwaitingReplyPulse";
import { Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";

/**
 * "satisfies" makes a tab without an icon a type error, yet keeps the exact type of each image.
 */
const icons = {
  Views: tabIcons.eye,
  Inbox: tabIcons.mailInbox,
  Search: tabIcons.search,
  More: tabIcons.menu,
} satisfies Record<keyof TabRoutes, unknown>;

export function MyTabBar({ state, descriptors, navigation }: BottomTabBarProps) {
  const { bottom } = useSafeAreaInsets();
  const unread = useAppSelector(({ filters }) => filters.myLiveUnreadCounts.count);
  return (
    <View accessibilityRole="tablist" style={styles.bar}>
      {state.routes.map((route, index) => {
        const isFocused = state.index === index;
        // The fallback covers a route without a descriptor; its label then comes from the route's
        // name.
        const { tabBarLabel, title } = descriptors[route.key]?.options ?? {};
        const onPress = () => {
          // A custom bar has to emit this itself, or listeners for "tabPress" would not hear of
          // it. It goes out for the focused tab too, so that a screen can react to a second press.
          const event = navigation.emit({
            type: "tabPress",
            target: route.key,
            canPreventDefault: true,
          });
          // A listener that calls preventDefault() keeps the agent on the present tab.
          if (!isFocused && !event.defaultPrevented) navigation.navigate(route.name, route.params);
        };
        // The count is the pulse's key: going from 2 to 3 unread mounts a new pulse in place of
        // the old. The bottom inset is padding inside each tab, so the pressable area and the
        // focused background reach the screen's edge. A label may also be a render function, which
        // is passed over here for the title or the route's name.
        return (
          <Pressable
            key={route.key}
            accessibilityRole="button"
            aria-selected={isFocused}
            onPress={onPress}
            style={[
              styles.tab,
              { paddingBottom: bottom + spacing.sm },
              isFocused && styles.tabFocused,
            ]}
          >
            {route.name === "Views" && unread > 0 && (
              <View style={styles.pulse}>
                <AwaitingReplyPulse key={unread} />
              </View>
            )}
            <Image
              source={icons[route.name as keyof TabRoutes]}
              resizeMode="contain"
              style={[styles.icon, !isFocused && styles.iconAtRest]}
            />
            <Text
              size="xs"
              weight={500}
              align="center"
              maxFontSizeMultiplier={1.4}
              color={isFocused ? colors.text : colors.placeholder}
            >
              {typeof tabBarLabel === "string" ? tabBarLabel : (title ?? route.name)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: "row",
    backgroundColor: colors.background,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.divider,
  },
  tab: { flex: 1, alignItems: "center", gap: spacing.xs, paddingTop: spacing.sm },
  tabFocused: { backgroundColor: colors.surface },
  icon: { width: 18, height: 18 },
  pulse: { position: "absolute", right: spacing.lg, top: spacing.lg, zIndex: 1 },
  iconAtRest: { opacity: 0.6 },
});
