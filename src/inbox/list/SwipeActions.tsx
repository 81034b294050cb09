import { StyleSheet, View } from "react-native";
import { statusButtonLabel } from "@/conversation/changes/newStatus";
import { triggerHapticFeedback } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import type { RowActions } from "../actions/rowActions";
import type { InboxConversation } from "../conversationMap";

interface SwipeActionsProps {
  item: InboxConversation;
  actions: RowActions;
  /** Closes the row. */
  close: () => void;
}

/** Marks the conversation as read or unread. */
export function LeftSwipeActions({ item, actions, close }: SwipeActionsProps) {
  const isUnread = Boolean(item.agentUnReadMessagesCount);
  return (
    <SwipeButton
      label={`Mark as ${isUnread ? "read" : "unread"}`}
      icon={isUnread ? "mail-open-outline" : "mail-unread-outline"}
      color={colors.brand}
      onPress={() => {
        if (isUnread) actions.setConversationAsRead(item.id);
        else actions.setConversationAsUnread(item.id);
        close();
      }}
    />
  );
}

export function RightSwipeActions({ item, actions, close }: SwipeActionsProps) {
  return (
    <>
      <SwipeButton
        label="More"
        icon="ellipsis-horizontal-circle"
        color="#AEAEAE"
        onPress={() => {
          actions.openActionsForConversation(item);
          close();
        }}
      />
      <SwipeButton
        label="Delete"
        icon="trash-outline"
        color="#2A92E7"
        isBusy={item.isArchivingConversation}
        onPress={() => actions.handleArchiveStatus(item).finally(close)}
      />
      <SwipeButton
        label={statusButtonLabel(item.status)}
        icon="checkmark-circle-outline"
        color="#23AF50"
        isBusy={item.isClosingConversation}
        onPress={() => actions.setConversationStatus(item).finally(close)}
      />
    </>
  );
}

interface SwipeButtonProps {
  label: string;
  icon: GlyphName;
  color: string;
  isBusy?: boolean;
  onPress: () => void;
}

function SwipeButton({ label, icon, color, isBusy = false, onPress }: SwipeButtonProps) {
  return (
    <Tappable
      accessibilityState={{ busy: isBusy }}
      onPress={() => {
        triggerHapticFeedback();
        onPress();
      }}
      style={[styles.button, { backgroundColor: color }]}
    >
      <View style={styles.icon}>
        {isBusy ? (
          <Spinner color={colors.textOnDark} />
        ) : (
          <AppIcon name={icon} size={26} color={colors.textOnDark} />
        )}
      </View>
      <Text size="xs" weight={500} color={colors.textOnDark} align="center">
        {label}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.xs,
  },
  icon: { height: 28, justifyContent: "center" },
});
