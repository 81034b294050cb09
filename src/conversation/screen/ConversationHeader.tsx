/*
 * Draws the bar above a conversation, with the customer's name and presence, a button that changes
 * the status and one for more options. It keeps no state of its own: the record and the busy flag
 * come from the conversation, and presence comes from the store. A press on the status button only
 * starts the change, and the label follows once the record carries the new status.
 */
import { StyleSheet, View } from "react-native";
import { returnName } from "@/foundation/people";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { BackButton } from "@/foundation/ui/buttons/BackButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import { useIsUserOnline } from "@/store/live/usePresence";
import { statusButtonLabel } from "../changes/newStatus";
import { setConversationStatus } from "../changes/status";
import type { OpenConversation } from "../openConversation";
import { returnLastSeen } from "./lastSeen";

interface ConversationHeaderProps {
  conversation: OpenConversation;
  openMoreOptionsModal: () => void;
}

export function ConversationHeader({
  conversation,
  openMoreOptionsModal,
}: ConversationHeaderProps) {
  // The creator may be missing from the record, so each use of it here allows for that.
  const record = useObservable(conversation, (state) => state.conversationDetails);
  // While this is set, a spinner takes the place of the checkmark and screen readers hear the
  // button as busy.
  const isBusy = useObservable(conversation, (state) => state.closingConversation);
  const isOnline = useIsUserOnline(record.cookieId, record.creator?.id);
  // The text is also compared with "Close" below, to tell DoubleTapGuard that the button has
  // changed its meaning. Rewording it in statusButtonLabel means changing that comparison too.
  const label = statusButtonLabel(record.status);
  // The name is spread into an array before it is cut, so the 20 are counted in code points. A
  // name of 25 letters keeps its first 20, and an emoji at the edge is not split into half a
  // surrogate pair, as slicing the string could do. The empty catch on the status button keeps a
  // failed change from becoming an unhandled rejection.
  return (
    <View style={styles.header}>
      <BackButton />
      <View style={styles.customer}>
        <Text
          weight={600}
          align="left"
          numberOfLines={1}
          allowFontScaling={false}
          accessibilityRole="header"
        >
          {[...returnName(record.creator ?? {})].slice(0, 20).join("")}
        </Text>
        <Text
          size={11}
          numberOfLines={1}
          allowFontScaling={false}
          color={isOnline ? colors.successText : colors.textMuted}
        >
          {isOnline ? "Online" : `Last seen ${returnLastSeen(record)}`}
        </Text>
      </View>
      {/* A colleague's close makes it "Reopen", maybe just as the agent means to close. */}
      <DoubleTapGuard appearance={label === "Close"}>
        <Tappable
          accessibilityLabel={label}
          aria-busy={isBusy}
          onPress={() => setConversationStatus(conversation).catch(() => {})}
          style={styles.target}
        >
          <View style={[styles.button, styles.status]}>
            <View style={styles.mark}>
              {isBusy ? (
                <Spinner size={16} color={colors.textOnBrand} />
              ) : (
                <AppIcon name="checkmark-circle-outline" size={18} color={colors.textOnBrand} />
              )}
            </View>
            <Text size={13} weight={600} color={colors.textOnBrand} maxFontSizeMultiplier={1.3}>
              {label}
            </Text>
          </View>
        </Tappable>
      </DoubleTapGuard>
      <Tappable
        accessibilityLabel="More options"
        onPress={openMoreOptionsModal}
        style={styles.target}
      >
        <View style={styles.button}>
          <AppIcon name="ellipsis-horizontal" size={18} color={colors.iconDark} />
        </View>
      </Tappable>
    </View>
  );
}

/**
 * The bar is fixed at 52 points, so the name and presence do not grow with the system's font size,
 * and the label grows to 1.3 times at most. The outer target takes the press, while the button
 * drawn inside it is 34 high. The mark is 18 wide for both the 16 point spinner and the 18 point
 * icon, so the label does not shift when one replaces the other.
 */
const styles = StyleSheet.create({
  header: { flexDirection: "row", alignItems: "center", height: 52, paddingRight: spacing.sm },
  customer: { flex: 1 },
  target: { height: touchTarget, justifyContent: "center", paddingHorizontal: spacing.xs },
  button: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    minWidth: 36,
    height: 34,
    borderRadius: radii.md,
    backgroundColor: colors.surfaceStrong,
  },
  status: {
    gap: spacing.xs,
    paddingLeft: 10,
    paddingRight: spacing.md,
    backgroundColor: colors.brand,
  },
  mark: { width: 18, alignItems: "center" },
});
