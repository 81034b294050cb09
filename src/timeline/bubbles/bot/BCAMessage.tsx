/*
 * Shows the bot's report on an action as a card with a coloured left edge. The report is parsed
 * from the message text, and helpers read the outcome, the action's name and value, and the API's
 * message from it. Sender and time stand below the card. When there is an error and the action is
 * no longer running, the card also offers "Try Again".
 */
import { StyleSheet, View } from "react-native";
import {
  bcaActionName,
  bcaActionValue,
  isPerformingBCA,
  isThereAllowedError,
  isThereErrorInBCA,
} from "@/foundation/reports/botReport";
import { asText, parseRecord } from "@/foundation/reports/recordFields";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { renderToast } from "@/foundation/toasts";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Span, Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble, DeletedMessage } from "../Bubble";
import { BubbleFooter } from "../BubbleFooter";
import { toneOfSide, tones } from "../tones";

/**
 * The label is what a screen reader says for the icon. With "as const" the icon names keep their
 * literal types instead of widening to string.
 */
const LOOKS = {
  done: { color: "#68a25e", icon: "checkmark-circle-outline", label: "Done" },
  failed: { color: "red", icon: "close-circle", label: "Not done" },
} as const;

/** The bot's report of a quick action or of a change to an order. */
export function BCAMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  // Deletion is checked before parsing, so the notice doesn't depend on the text being a readable
  // report.
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={toneOfSide(item)} />;
  const report = parseRecord(item.text);
  // Text that yields no report draws nothing at all, not even the footer.
  if (!report) return null;

  const tone = tones.paper;
  // The look and the "Try Again" button rest on different tests, so a change to one helper doesn't
  // move both.
  const { color, icon, label } = isThereAllowedError(report) ? LOOKS.failed : LOOKS.done;
  // Either part may be missing; the line is drawn if at least one is there.
  const [name, value] = [bcaActionName(report), bcaActionValue(report)];
  const apiMessage = asText(report.apiMessage);
  // The footer is outside the bubble because the card lays out its children in a row, where it
  // would end up beside the words.
  return (
    <View>
      <Bubble item={item} tone={tone} style={[styles.card, { borderLeftColor: color }]}>
        <View accessible role="img" aria-label={label}>
          <AppIcon name={icon} size={20} color={color} />
        </View>
        <View style={styles.words}>
          {!!(name || value) && (
            <Text>
              {name} <Span weight={500}>{value}</Span>
            </Text>
          )}
          {!!apiMessage && (
            <Text size={13} color={tone.muted}>
              {apiMessage}
            </Text>
          )}
          {isThereErrorInBCA(report) && !isPerformingBCA(report) && (
            <TryAgain onLongPress={onLongPressMessage} />
          )}
        </View>
      </Bubble>
      <View style={styles.footer}>
        <BubbleFooter item={item} tone={tone} name={item.user.name} />
      </View>
    </View>
  );
}

/** Money is moved only where the agent sees the order as it stands now. */
function TryAgain({ onLongPress }: { onLongPress: () => void }) {
  // A tap repeats nothing. It only shows a toast that sends the agent to the order.
  return (
    <Tappable
      hitSlop={6}
      onPress={() => renderToast("Open the order to try again")}
      onLongPress={onLongPress}
      style={styles.retry}
    >
      <AppIcon name="refresh" size={15} color={colors.danger} />
      <Text size={13} weight={500}>
        Try Again
      </Text>
    </Tappable>
  );
}

/**
 * The card's style comes after Bubble's own, so "stretch" replaces the sender's side, though
 * Bubble's maximum width still holds. The outcome's colour is set on the left edge alone and wins
 * there over the general border colour.
 */
const styles = StyleSheet.create({
  card: {
    alignSelf: "stretch",
    flexDirection: "row",
    gap: spacing.sm,
    paddingVertical: 10,
    borderWidth: 1,
    borderLeftWidth: 3,
    borderTopLeftRadius: radii.sm,
    borderBottomLeftRadius: radii.sm,
    borderColor: colors.divider,
  },
  words: { flexShrink: 1, gap: spacing.xxs },
  retry: {
    alignSelf: "flex-start",
    flexDirection: "row",
    alignItems: "center",
    gap: 6,
    minHeight: 32,
    marginTop: 6,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.md,
  },
  footer: { marginTop: -spacing.xxs, paddingHorizontal: spacing.xs, paddingBottom: spacing.xs },
});
