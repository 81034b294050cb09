/*
 * Sets the sender's name at the left and the message's state at the right, in one line under the
 * content.
 */
import { StyleSheet, View } from "react-native";
import type { ChatItem } from "@/foundation/records/message";
import { spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import { StateLabel } from "./StateLabel";
import type { Tone } from "./tones";

interface BubbleFooterProps {
  item: ChatItem;
  tone: Tone;
  name?: string;
}

/** Who and when, under a bubble's content. */
export function BubbleFooter({ item, tone, name }: BubbleFooterProps) {
  // The name is cut to 20 characters and may shrink further. Without a name its empty text still
  // stands there, which keeps the state at the right edge.
  return (
    <View style={styles.footer}>
      <Text numberOfLines={1} size={11} weight={600} color={tone.muted} style={styles.name}>
        {name?.slice(0, 20)}
      </Text>
      <StateLabel item={item} color={tone.muted} />
    </View>
  );
}

const styles = StyleSheet.create({
  footer: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    gap: spacing.md,
    marginTop: 6,
  },
  name: { flexShrink: 1 },
});
