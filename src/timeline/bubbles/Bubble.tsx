import type { ReactNode } from "react";
import {
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from "react-native";
import { deletedByName } from "@/foundation/people";
import type { ChatItem } from "@/foundation/records/message";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { GetConversationIcon } from "@/foundation/ui/marks/GetConversationIcon";
import { Text } from "@/foundation/ui/Text";
import { StateLabel } from "./StateLabel";
import { isAgentSide, type Tone } from "./tones";

interface FrameProps {
  item: ChatItem;
  tone: Tone;
  /** Takes nearly the whole row, whatever it holds. */
  isWide?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The frame of every bubble: as wide as its content, with the pointed corner on its sender's side. */
export function Bubble({ item, tone, isWide, style, children }: FrameProps) {
  const { width } = useWindowDimensions();
  const size = isWide ? { width: width - 40 } : { maxWidth: width - 64 };
  const side = isAgentSide(item) ? styles.agent : styles.customer;
  return (
    <View style={[styles.bubble, side, size, { backgroundColor: tone.fill }, style]}>
      {children}
    </View>
  );
}

interface BubbleHeaderProps {
  item: ChatItem;
  tone: Tone;
  name?: string;
  /** What kind of message it is, after the name. */
  tag?: string;
  failedText?: string;
}

export function BubbleHeader({ item, tone, name, tag, failedText }: BubbleHeaderProps) {
  return (
    <View style={[styles.header, item.status === "error" && styles.failed]}>
      {!!name && (
        <Text numberOfLines={1} size={13} weight={500} color={tone.text} style={styles.name}>
          {name}
        </Text>
      )}
      {tag && (
        <Text italic size={12} color={tone.tag ?? tone.muted} style={styles.tag}>
          {tag}
        </Text>
      )}
      <View style={styles.state}>
        <StateLabel item={item} color={tone.muted} failedText={failedText} />
      </View>
    </View>
  );
}

/** A thin line between two parts of a bubble. */
export function BubbleDivider({ tone }: { tone: Tone }) {
  return <View style={[styles.divider, { backgroundColor: tone.line }]} />;
}

export function DeletedMessage({ item, tone }: { item: ChatItem; tone: Tone }) {
  return (
    <Bubble item={item} tone={tone}>
      <Text italic color={tone.muted}>
        This message was deleted{deletedByName(item.otherDetails?.deletedBy)}
      </Text>
    </Bubble>
  );
}

/** Names a channel, above the bubble or bubbles that came by it. */
export function ChannelLine({ channel, label }: { channel?: string; label: string }) {
  return (
    <View style={styles.channel}>
      <GetConversationIcon conversationType={channel} size={11} color={colors.textMuted} />
      <Text size={11} color={colors.textMuted}>
        {label}
      </Text>
    </View>
  );
}

export const BUBBLE_PADDING = { across: spacing.md, down: spacing.sm };
export const BUBBLE_RADIUS = 14;

const styles = StyleSheet.create({
  bubble: {
    paddingHorizontal: BUBBLE_PADDING.across,
    paddingVertical: BUBBLE_PADDING.down,
    borderRadius: BUBBLE_RADIUS,
    overflow: "hidden",
  },
  agent: { alignSelf: "flex-end", borderTopRightRadius: radii.sm },
  customer: { alignSelf: "flex-start", borderTopLeftRadius: radii.sm },
  header: { flexDirection: "row", alignItems: "center", gap: 6, marginBottom: spacing.xxs },
  // The offer to send again is long: it rather takes a line of its own than the name's place.
  failed: { flexWrap: "wrap" },
  divider: { height: StyleSheet.hairlineWidth, marginVertical: spacing.sm },
  channel: { flexDirection: "row", alignItems: "center", gap: spacing.xs, padding: spacing.xs },
  name: { flexShrink: 1 },
  tag: { flexShrink: 0 },
  state: { marginLeft: "auto", paddingLeft: spacing.sm },
});
