import { useRef } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import { shallowEqual } from "react-redux";
import { DETAILED_LAYOUT } from "@/foundation/constants";
import { parseDateTime, startOfToday } from "@/foundation/dates";
import { navigate } from "@/foundation/navigation/navigationRef";
import type { ConversationRouteParams } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AssigneeAvatar } from "@/foundation/ui/avatars/AssigneeAvatar";
import { yieldsToDrag } from "@/foundation/ui/buttons/yieldsToDrag";
import { GetConversationIcon } from "@/foundation/ui/marks/GetConversationIcon";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { askForNewestMessages } from "@/store/conversations/newestMessages";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { RowChoice } from "../actions/rowChoices";
import { LastMessageLine } from "./LastMessageLine";
import { BrandPill, DraftPill, OnlineBadge, PriorityStar } from "./RowBadges";
import { RowStatusIndicator, STATUS_WIDTH } from "./RowStatusIndicator";
import { AssigneeLabel, CustomerName, LatestTime, SubjectLine, UserTypeLabel } from "./RowTexts";
import { rowContent } from "./rowContent";
import { rowHeight } from "./rowHeight";
import { useMultiSelectConversations } from "./useMultiSelectConversations";

interface ConversationCardProps
  extends Pick<ConversationRouteParams, "setconversationData" | "setConversationAsRead"> {
  item: ConversationRecord;
  canMultiSelect?: boolean;
  /** What a screen reader offers besides opening the conversation. */
  choices?: Pick<RowChoice, "name" | "label" | "run">[];
}

/** The row of a conversation in a list. */
export function ConversationCard({
  item,
  setconversationData,
  setConversationAsRead,
  canMultiSelect = true,
  choices = [],
}: ConversationCardProps) {
  const { id, creator, cookieId, type } = item;
  const dispatch = useAppDispatch();
  const { enableMultiSelect, toggleSelection } = useMultiSelectConversations();
  const layout = useAppSelector(({ auth }) => auth.currentUser.layout);
  const content = useAppSelector(
    ({ auth, channels }) => rowContent(item, auth.config, channels, auth.assignees),
    shallowEqual,
  );
  const isMultiSelectActive = useAppSelector(
    ({ conversationList }) => canMultiSelect && conversationList.multiSelectActive,
  );
  const isChecked = useAppSelector(
    ({ conversationList }) => canMultiSelect && conversationList.selectedConversations.includes(id),
  );
  // An agent who comes back the next morning must not take yesterday's hours for today's.
  const today = useAppSelector(startOfToday);
  const { hasUnreadMessages } = content;

  const open = () => {
    const firstPage = askForNewestMessages(id);
    dispatch(SetSelectedConversation(item));
    navigate("Conversation", {
      conversationData: item,
      firstPage,
      setconversationData,
      setConversationAsRead,
    });
  };
  const toggle = () => toggleSelection(id);
  // The list may give the row to another conversation while a finger is on it.
  const meant = useRef<string>(undefined);
  const press = () => {
    const isStillHere = (meant.current ?? id) === id;
    meant.current = undefined;
    // The row shows that it is pressed before the work begins.
    if (isStillHere) requestAnimationFrame(isMultiSelectActive ? toggle : open);
  };

  return (
    <Pressable
      {...yieldsToDrag}
      testID="conversation-row"
      accessibilityRole="button"
      aria-selected={isChecked}
      accessibilityActions={choices.map(({ name, label }) => ({ name, label }))}
      onAccessibilityAction={({ nativeEvent: { actionName } }) =>
        choices.find(({ name }) => name === actionName)?.run()
      }
      onPressIn={() => {
        meant.current = id;
      }}
      onPress={press}
      onLongPress={canMultiSelect ? enableMultiSelect : undefined}
      style={({ pressed }) => [
        styles.row,
        { height: rowHeight(layout) },
        isChecked && styles.selected,
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.customer}>
        <View style={styles.line}>
          <RowStatusIndicator
            isMultiSelectActive={isMultiSelectActive}
            isChecked={isChecked}
            onClickCheckbox={toggle}
            hasUnreadMessages={hasUnreadMessages}
            awaitingReply={content.awaitingReply}
            isLiveChannel={content.isLiveChannel}
            latestTime={content.time}
          />
          <View style={[styles.line, styles.filling]}>
            <CustomerName hasUnreadMessages={hasUnreadMessages} style={styles.shrinking}>
              {content.customerName}
            </CustomerName>
            <OnlineBadge creatorId={creator?.id} cookieId={cookieId} />
            {content.hasDraft && <DraftPill />}
          </View>
          {content.isHighPriority && <PriorityStar />}
          <LatestTime hasUnreadMessages={hasUnreadMessages}>
            {parseDateTime(content.time, today)}
          </LatestTime>
        </View>
        <UserTypeLabel hasUnreadMessages={hasUnreadMessages}>{content.userType}</UserTypeLabel>
      </View>

      <View style={styles.message}>
        {content.subject !== "" && (
          <SubjectLine hasUnreadMessages={hasUnreadMessages}>{content.subject}</SubjectLine>
        )}
        <View style={styles.line}>
          <LastMessageLine
            conversationId={id}
            hasUnreadMessages={hasUnreadMessages}
            lastMessageSenderName={content.lastMessageSenderName}
            lastMessagesText={content.lastMessagesText}
          />
          <GetConversationIcon conversationType={type} size={16} />
        </View>
        {/* The line stays free, so that the names stand at one height in every row. */}
        {content.subject === "" && <SubjectLine>{NO_TEXT}</SubjectLine>}
      </View>

      {layout === DETAILED_LAYOUT && (
        <View style={styles.line}>
          <AssigneeAvatar
            // A reused row would show the last agent's face until the next has loaded.
            key={content.assigneeImage}
            assineeImage={content.assigneeImage}
            backgroundColor={content.assigneeColor}
            conversationAssigneeName={content.assigneeName}
          />
          <AssigneeLabel style={styles.filling}>{content.assigneeName}</AssigneeLabel>
          <BrandPill brandName={content.brandName} backgroundColor={content.brandColor} />
        </View>
      )}
    </Pressable>
  );
}

const NO_TEXT = "\u00a0";

const styles = StyleSheet.create({
  row: {
    justifyContent: "space-evenly",
    paddingLeft: STATUS_WIDTH,
    paddingRight: spacing.lg,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
    backgroundColor: colors.background,
  },
  selected: { backgroundColor: "rgba(230, 241, 255, 1)" },
  pressed: { backgroundColor: colors.pressed },
  line: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  customer: { gap: spacing.xxs },
  shrinking: { flexShrink: 1 },
  filling: { flex: 1 },
  message: { gap: spacing.xs },
});
