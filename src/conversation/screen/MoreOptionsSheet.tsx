/*
 * Offers the actions on an open conversation in a bottom sheet, with the snooze sheet beside it.
 * The tray reads what it shows from the conversation's observable state and hands the conversation
 * to the functions that change it. It keeps no result of its own: a button gets its new text or
 * spinner when that state changes. The only state held here is whether the snooze sheet has been
 * asked for.
 */
import { useIsFocused } from "@react-navigation/native";
import { useState } from "react";
import { Assignees } from "@/foundation/assignees";
import {
  CONVERSATION_HIGH_PRIORITY,
  CONVERSATION_LOW_PRIORITY,
  STATUS_TYPE_SNOOZED_VALUE,
} from "@/foundation/constants";
import { getTextfromHTML } from "@/foundation/html/plainText";
import { recolor } from "@/foundation/icons/recolor";
import { closedIconXml, snoozedIconXml, trashIconXml } from "@/foundation/icons/viewIcons";
import { assigneeName, returnName } from "@/foundation/people";
import { colors } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { ConversationActionButton } from "@/foundation/ui/buttons/ConversationActionButton";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { toggleArchived } from "../changes/archive";
import { statusButtonLabel } from "../changes/newStatus";
import { setConversationPriority } from "../changes/priority";
import { clearSnooze, snoozeConversation } from "../changes/snooze";
import { setConversationStatus } from "../changes/status";
import { copyTicketLink } from "../changes/ticketLink";
import type { OpenConversation } from "../openConversation";
import { SnoozeSheet } from "../snooze/SnoozeSheet";
import { getSnoozedTill } from "../snooze/snoozeTimes";

interface MoreOptionsSheetProps {
  conversation: OpenConversation;
  isOpen: boolean;
  /**
   * The parent owns `isOpen`, so this is a request: it comes from the sheet, from the tray's
   * container and from the choice to assign.
   */
  onClose: () => void;
}

export function MoreOptionsSheet({ conversation, isOpen, onClose }: MoreOptionsSheetProps) {
  const record = useObservable(conversation, (state) => state.conversationDetails);
  // Held here and not in the tray, since the snooze sheet is a sibling of the sheet that contains
  // the tray. Both also depend on `isShown`, so the snooze sheet cannot stay behind when the tray
  // goes.
  const [isSnoozeOpen, setSnoozeOpen] = useState(false);
  // A sheet lies over all screens, and would stay there while this one slides out.
  const isShown = useIsFocused() && isOpen;
  // Losing focus hides the sheets without calling `onClose`. If the parent leaves `isOpen` set,
  // they are back when the screen has focus again.
  return (
    <>
      <BottomSheet isOpen={isShown} onClose={onClose} label="Conversation actions" hideHandle>
        <ConversationActionsTray
          conversation={conversation}
          onClose={onClose}
          openSnooze={() => setSnoozeOpen(true)}
        />
      </BottomSheet>
      <SnoozeSheet
        isInTray
        isOpen={isShown && isSnoozeOpen}
        onClose={() => setSnoozeOpen(false)}
        conversation={record}
        onSnooze={({ snoozedTill }) => snoozeConversation(conversation, snoozedTill)}
        onClear={() => clearSnooze(conversation)}
      />
    </>
  );
}

/**
 * The tray is content of the sheet and does not learn whether that is open; it can only ask to
 * close.
 */
interface TrayProps extends Omit<MoreOptionsSheetProps, "isOpen"> {
  openSnooze: () => void;
}

function ConversationActionsTray({ conversation, onClose, openSnooze }: TrayProps) {
  const { creator, subject, status, snoozedTill, assignee, priority } = useObservable(
    conversation,
    (state) => state.conversationDetails,
  );
  // This flag and the two below live in the conversation, not in the tray, so a change still under
  // way shows its spinner when the sheet is closed and opened again.
  const isClosing = useObservable(conversation, (state) => state.closingConversation);
  const isArchiving = useObservable(conversation, (state) => state.isArchiving);
  const isChangingPriority = useObservable(conversation, (state) => state.isChangingPriority);
  // One that is open again may still carry its last end.
  const snoozeEnd = status === STATUS_TYPE_SNOOZED_VALUE && getSnoozedTill(snoozedTill);
  // The text also drives the guard around the button: going from "Close" to any other label
  // changes its `appearance` from true to false, while a change between two other labels leaves it
  // the same.
  const label = statusButtonLabel(status);
  // Any priority but the high one counts as low, also a missing one, so the first press then marks
  // the conversation as high.
  const isHigh = priority === CONVERSATION_HIGH_PRIORITY;
  // Passes on the priority that is wanted, not an order to flip it: the press does what the button
  // said when it was last drawn.
  const togglePriority = () =>
    setConversationPriority(
      conversation,
      isHigh ? CONVERSATION_LOW_PRIORITY : CONVERSATION_HIGH_PRIORITY,
    );
  // The tray has to go, as it would lie over what comes next. The assignment itself is not done
  // here: the conversation's state only says that this action is now active, with the choice of
  // its type emptied in the same `set`.
  const openAssignmentModal = () => {
    onClose();
    conversation.set({ activeActionType: "assign", assignmentTypeModal: "" });
  };
  // The empty catches keep a failed close, delete or copy from ending as an unhandled rejection.
  // None of these presses closes the tray by itself. The snooze button names an end only if
  // `snoozeEnd` has a text; otherwise, as with any status but snoozed, it reads "Snooze".
  return (
    <ActionsParentContainer
      heading={returnName(creator)}
      subHeading={getTextfromHTML(subject)}
      onClose={onClose}
    >
      <ActionButtonsContainer>
        {/* A colleague's close makes it "Reopen", maybe just as the agent means to close. */}
        <DoubleTapGuard appearance={label === "Close"}>
          <ConversationActionButton
            buttonText={label}
            iconXml={closedIconXml}
            isLoading={isClosing}
            onPress={() => setConversationStatus(conversation).catch(() => {})}
          />
        </DoubleTapGuard>
        <ConversationActionButton
          buttonText={snoozeEnd ? `Snoozed till ${snoozeEnd}` : "Snooze"}
          iconXml={snoozedIconXml}
          onPress={openSnooze}
        />
        <ConversationActionButton
          buttonText="Delete"
          iconXml={recolor(trashIconXml, "#666666", colors.text)}
          isLoading={isArchiving}
          onPress={() => toggleArchived(conversation).catch(() => {})}
          showBorder={false}
        />
      </ActionButtonsContainer>
      <ActionButtonsContainer>
        <ConversationActionButton
          buttonText={`Assigned to: ${assigneeName(assignee)}`}
          assigneeImage={Assignees.getImgUrl(assignee)}
          assigneeName={assigneeName(assignee)}
          onPress={openAssignmentModal}
        />
        <ConversationActionButton
          buttonText="Copy Ticket URL"
          iconComponent={<AppIcon name="copy-outline" size={22} color={colors.iconDark} />}
          onPress={() => copyTicketLink(conversation).catch(() => {})}
        />
        <ConversationActionButton
          buttonText={isHigh ? "Lower Priority" : "Mark as High Priority"}
          iconComponent={
            <AppIcon
              name={isHigh ? "star" : "star-outline"}
              size={22}
              color={isHigh ? "#FFC107" : colors.iconDark}
            />
          }
          isLoading={isChangingPriority}
          onPress={togglePriority}
          showBorder={false}
        />
      </ActionButtonsContainer>
    </ActionsParentContainer>
  );
}
