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
}

/** The one thing about a conversation that matters most, before its first line. */
export function RowStatusIndicator({
  isMultiSelectActive,
  isChecked,
  onClickCheckbox,
  hasUnreadMessages,
  awaitingReply,
  isLiveChannel,
}: RowStatusIndicatorProps) {
  if (isMultiSelectActive) return <RowCheckbox isChecked={isChecked} onChange={onClickCheckbox} />;
  if (hasUnreadMessages) return <UnreadDot />;
  return awaitingReply && isLiveChannel ? <AwaitingReplyPulse /> : null;
}

function RowCheckbox({ isChecked, onChange }: { isChecked: boolean; onChange: () => void }) {
  return <TickBox hideLabel label="check conversation" checked={isChecked} onChange={onChange} />;
}

function UnreadDot() {
  return <View accessibilityRole="image" accessibilityLabel="Unread" style={styles.unread} />;
}

const styles = StyleSheet.create({
  unread: { width: 12, height: 12, borderRadius: 6, backgroundColor: colors.accent },
});
