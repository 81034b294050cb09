/*
 * Tells how far a message has come, in one small label that headers and footers share. A pending
 * message reads "Sending", a failed one becomes a button that sends it again, and any other shows
 * its time.
 */
import { StyleSheet } from "react-native";
import { formatTime } from "@/foundation/dates";
import type { ChatItem } from "@/foundation/records/message";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { useRowActions } from "../rows/rowActions";

interface StateLabelProps {
  item: ChatItem;
  color: string;
  /**
   * Replaces the default wording of the offer; it has no effect on the other two states.
   */
  failedText?: string;
}

/** "Sending", the offer to send again, or the time. */
export function StateLabel({
  item,
  color,
  failedText = "Failed, please try again",
}: StateLabelProps) {
  const { isPending, status, createdAt } = item;
  // Pending outranks failed: an item that is being sent while it still carries the error status
  // reads "Sending" and offers no second tap.
  if (!isPending && status === "error") return <Resend item={item} text={failedText} />;
  return (
    <Text size={11} color={color}>
      {isPending ? "Sending" : formatTime(createdAt, "h:mm a", "")}
    </Text>
  );
}

/** On white, because red cannot be read on the agents' blue. */
function Resend({ item, text }: { item: ChatItem; text: string }) {
  // The action comes from the row's surroundings instead of a prop, so bubbles needn't pass it
  // down. It finds the message by its _id.
  const { resend } = useRowActions();
  return (
    <Tappable hitSlop={spacing.md} onPress={() => resend(item._id)} style={styles.resend}>
      <AppIcon name="refresh" size={13} color={colors.danger} />
      <Text size={11} weight={500} color={colors.danger}>
        {text}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  resend: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radii.pill,
    backgroundColor: colors.background,
  },
});
