/*
 * Shows what can be done to one conversation of the inbox, as a sheet with two groups of buttons.
 * Closing, snoozing and deleting go to the row actions that the caller passes in, assigning goes
 * back to the caller, and replying closes the sheet and opens the conversation. The sheet keeps
 * only the progress of its own snooze; that of closing and deleting is read from the conversation,
 * so it shows whoever started it in this row.
 */
import { useState } from "react";
import { statusButtonLabel } from "@/conversation/changes/newStatus";
import { snoozeFor } from "@/conversation/snooze/snoozeTimes";
import { useGoToConversation } from "@/customer/conversations/useGoToConversation";
import { Assignees } from "@/foundation/assignees";
import { getTextfromHTML } from "@/foundation/html/plainText";
import { recolor } from "@/foundation/icons/recolor";
import { replyIconXml } from "@/foundation/icons/replyIcon";
import { closedIconXml, snoozedIconXml, trashIconXml } from "@/foundation/icons/viewIcons";
import { assigneeName, returnName } from "@/foundation/people";
import { colors } from "@/foundation/theme/tokens";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { ConversationActionButton } from "@/foundation/ui/buttons/ConversationActionButton";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import type { InboxConversation } from "../conversationMap";
import type { RowActions } from "./rowActions";

interface RowActionsSheetProps {
  isOpen: boolean;
  onClose: () => void;
  /**
   * RowSheets answers this by putting the assignee picker in place of this sheet, so the sheet
   * does not close itself first.
   */
  onAssign: () => void;
  /**
   * RowSheets passes the row as it now is, except for isArchived, which stays as it was on
   * opening.
   */
  conversation: InboxConversation;
  actions: RowActions;
}

export function RowActionsSheet({
  isOpen,
  onClose,
  onAssign,
  conversation,
  actions,
}: RowActionsSheetProps) {
  // The buttons for closing and deleting have a flag on the conversation; snoozing gets its own
  // here.
  const [isSnoozing, setIsSnoozing] = useState(false);
  const goToConversation = useGoToConversation();
  const { assignee, status, creator } = conversation;
  // Gives the button its text and also tells the guard below when "Close" has turned into
  // something else.
  const label = statusButtonLabel(status);

  // The time counts from the press and not from the drawing of the sheet, as the date is made
  // here. A snooze that the server refuses is told to the agent and does not throw, so the button
  // stops loading then as well. No wording is passed along, unlike in RowSheets, where the snooze
  // sheet supplies it.
  const snoozeForADay = async () => {
    setIsSnoozing(true);
    await actions.snoozeConversation(snoozeFor("one", new Date()).snoozedTill, conversation);
    setIsSnoozing(false);
  };
  // The sheet is told to close before the conversation opens, so that it does not stay over the
  // screen that comes next.
  const reply = () => {
    onClose();
    goToConversation(conversation);
  };
  return (
    <BottomSheet isOpen={isOpen} onClose={onClose} label="Conversation actions" hideHandle>
      <ActionsParentContainer
        heading={returnName(creator)}
        subHeading={getTextfromHTML(conversation.subject)}
        onClose={onClose}
      >
        <ActionButtonsContainer>
          {/* A colleague's close makes it "Reopen", maybe just as the agent means to close. */}
          <DoubleTapGuard appearance={label === "Close"}>
            <ConversationActionButton
              buttonText={label}
              iconXml={closedIconXml}
              isLoading={conversation.isClosingConversation}
              onPress={() => actions.setConversationStatus(conversation)}
            />
          </DoubleTapGuard>
          <ConversationActionButton
            buttonText="Snooze"
            iconXml={snoozedIconXml}
            isLoading={isSnoozing}
            onPress={snoozeForADay}
          />
          <ConversationActionButton
            buttonText="Delete"
            iconXml={recolor(trashIconXml, "#666666", colors.text)}
            isLoading={conversation.isArchivingConversation}
            onPress={() => actions.handleArchiveStatus(conversation)}
            showBorder={false}
          />
        </ActionButtonsContainer>
        <ActionButtonsContainer>
          <ConversationActionButton
            buttonText="Reply"
            iconXml={recolor(replyIconXml, "#3378F7", colors.text)}
            onPress={reply}
          />
          <ConversationActionButton
            buttonText={`Assigned to: ${assigneeName(assignee)}`}
            assigneeImage={Assignees.getImgUrl(assignee)}
            assigneeName={assigneeName(assignee)}
            onPress={onAssign}
            showBorder={false}
          />
        </ActionButtonsContainer>
      </ActionsParentContainer>
    </BottomSheet>
  );
}
