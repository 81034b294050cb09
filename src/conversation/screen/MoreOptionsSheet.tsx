import { StyleSheet, View } from "react-native";
import { Assignees } from "@/foundation/assignees";
import { CONVERSATION_HIGH_PRIORITY, CONVERSATION_LOW_PRIORITY } from "@/foundation/constants";
import { getTextfromHTML } from "@/foundation/html/plainText";
import { assigneeName, returnName } from "@/foundation/people";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { ConversationActionButton } from "@/foundation/ui/buttons/ConversationActionButton";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { setConversationPriority } from "../changes/priority";
import type { OpenConversation } from "../openConversation";

interface MoreOptionsSheetProps {
  conversation: OpenConversation;
  isOpen: boolean;
  onClose: () => void;
}

export function MoreOptionsSheet({ conversation, isOpen, onClose }: MoreOptionsSheetProps) {
  return (
    <BottomSheet isOpen={isOpen} onClose={onClose} label="Conversation actions" hideHandle>
      <View style={styles.top} />
      <ConversationActionsTray conversation={conversation} onClose={onClose} />
    </BottomSheet>
  );
}

function ConversationActionsTray({ conversation, onClose }: Omit<MoreOptionsSheetProps, "isOpen">) {
  const { creator, subject, assignee, priority } = useObservable(
    conversation,
    (state) => state.conversationDetails,
  );
  const isChangingPriority = useObservable(conversation, (state) => state.isChangingPriority);
  const isHigh = priority === CONVERSATION_HIGH_PRIORITY;
  const togglePriority = () =>
    setConversationPriority(
      conversation,
      isHigh ? CONVERSATION_LOW_PRIORITY : CONVERSATION_HIGH_PRIORITY,
    );
  const openAssignmentModal = () => {
    onClose();
    conversation.set({ activeActionType: "assign", assignmentTypeModal: "" });
  };
  return (
    <ActionsParentContainer
      heading={returnName(creator)}
      subHeading={getTextfromHTML(subject)}
      onClose={onClose}
    >
      <ActionButtonsContainer>
        <ConversationActionButton
          buttonText={`Assigned to: ${assigneeName(assignee)}`}
          assigneeImage={Assignees.getImgUrl(assignee)}
          assigneeName={assigneeName(assignee)}
          onPress={openAssignmentModal}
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

const styles = StyleSheet.create({ top: { height: spacing.md } });
