import { StyleSheet, View } from "react-native";
import { colors } from "@/foundation/theme/tokens";
import { TickBox } from "@/foundation/ui/inputs/TickBox";
import { AwaitingReplyPulse } from "@/foundation/ui/marks/AwaitingReplyPulse";

interface RowStatusIndicatorProps {
  isMultiSelectActive: boolean;
  isChecked: boolean;
  onClickCheckbox: () => void;
  hasUnreadMessages: boolean;
  /** The customer wrote last. */
  awaitingReply: boolean;
  isLiveChannel: boolean;
  /** With a new one the row pulses anew. */
  latestTime: number;
}

/** What the row leaves free before its lines. */
export const STATUS_WIDTH = 36;

/** The one thing about a conversation that matters most, before its first line. */
export function RowStatusIndicator({
  isMultiSelectActive,
  isChecked,
  onClickCheckbox,
  hasUnreadMessages,
  awaitingReply,
  isLiveChannel,
  latestTime,
}: RowStatusIndicatorProps) {
  const mark = isMultiSelectActive ? (
    <RowCheckbox isChecked={isChecked} onChange={onClickCheckbox} />
  ) : hasUnreadMessages ? (
    <UnreadDot />
  ) : (
    awaitingReply && isLiveChannel && <AwaitingReplyPulse key={latestTime} />
  );
  return mark && <View style={styles.place}>{mark}</View>;
}

function RowCheckbox({ isChecked, onChange }: { isChecked: boolean; onChange: () => void }) {
  return <TickBox hideLabel label="check conversation" checked={isChecked} onChange={onChange} />;
}

function UnreadDot() {
  return <View accessibilityRole="image" accessibilityLabel="Unread" style={styles.unread} />;
}

const styles = StyleSheet.create({
  place: {
    position: "absolute",
    left: -STATUS_WIDTH,
    width: STATUS_WIDTH,
    alignItems: "center",
  },
  unread: { width: 12, height: 12, borderRadius: 6, backgroundColor: colors.accent },
});
