/*
 * Draws a line of activity and, if the message has children, a toggle that unfolds them below it.
 * The toggle changes local state alone, and the main line stays visible either way.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { ChatItem } from "@/foundation/records/message";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { MessageHtml } from "../html/MessageHtml";

/** A line of activity, and the later ones that are folded under it. */
export function SystemMessage({ currentMessage }: { currentMessage: ChatItem }) {
  const [isExpanded, setIsExpanded] = useState(false);
  // A message without children counts as one with an empty list, which gets no toggle.
  const { text, children = [] } = currentMessage;
  // One child gives "Show 1 more activity message", three give "Show 3 more activity messages".
  const more = `Show ${children.length} more activity message${children.length > 1 ? "s" : ""}`;
  // The children appear last first. They are copied before the turn because reverse works in place
  // and would reorder the message's own array, flipping the lines again with each render.
  return (
    <View style={styles.group}>
      <Activity text={text} />
      {children.length > 0 && (
        <Tappable
          aria-expanded={isExpanded}
          hitSlop={spacing.sm}
          onPress={() => setIsExpanded(!isExpanded)}
          style={styles.toggle}
        >
          <Text size="xs" weight={500} color={colors.accent}>
            {isExpanded ? "Hide activity messages" : more}
          </Text>
          <AppIcon
            name={isExpanded ? "chevron-up" : "chevron-down"}
            size={14}
            color={colors.accent}
          />
        </Tappable>
      )}
      {isExpanded &&
        [...children].reverse().map((child) => <Activity key={child._id} text={child.text} />)}
    </View>
  );
}

/**
 * The text becomes part of an HTML string. Without the default, a missing text would be printed as
 * the word "undefined".
 */
function Activity({ text = "" }: { text?: string }) {
  return (
    <View style={styles.activity}>
      <MessageHtml html={`<div class="activityMessage" style="text-align: center">${text}</div>`} />
      <View style={styles.divider} />
    </View>
  );
}

const styles = StyleSheet.create({
  group: { paddingHorizontal: spacing.md },
  activity: { gap: 6, paddingTop: 6 },
  divider: { alignSelf: "center", width: 48, height: 1, backgroundColor: colors.divider },
  toggle: {
    minHeight: 28,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xs,
  },
});
