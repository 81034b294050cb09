/*
 * Asks whether to merge the open conversations into the one on screen, and does so once the agent
 * agrees. On mounting, useMergeCheck asks the service about them; its answer chooses the wording
 * and unlocks the button. The merge runs as a task named after the target, so a dialog mounted
 * again meanwhile still shows it as loading. Check and merge use the same list of others, fixed at
 * mounting.
 */
import { type RouteProp, useNavigation, useRoute } from "@react-navigation/native";
import { useEffect, useEffectEvent, useState } from "react";
import { replace } from "@/foundation/navigation/navigationRef";
import type { HomeRoutes } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Dialog } from "@/foundation/ui/overlays/Dialog";
import { Text } from "@/foundation/ui/Text";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { Conversation } from "@/services/models/conversation";
import { mergeConversations } from "@/store/conversations/merging";
import { useAppDispatch } from "@/store/hooks";

interface MergeModalProps {
  openConversationIds?: string[];
  /** The conversation on screen, which the others become part of. */
  conversationDetails: Partial<ConversationRecord>;
  isModalOpen: boolean;
  onClose: () => void;
}

/** Asks before the open conversations of a customer become one: there is no way back. */
export function MergeModal({
  openConversationIds = [],
  conversationDetails,
  isModalOpen,
  onClose,
}: MergeModalProps) {
  const { id = "", creator } = conversationDetails;
  // Those that the check is about: the list behind the dialog may change.
  const [others] = useState(() => openConversationIds.filter((each) => each !== id));
  const { answer, isChecking } = useMergeCheck(id, others, creator?.type);
  const task = `merge into ${id}`;
  const isMerging = useObservable(runningTasks, (tasks) => tasks.has(task));
  const showMerged = useShowMerged();
  const dispatch = useAppDispatch();

  // A failure leaves the dialog open for another try. It is handled as the second argument of
  // then, so an error thrown while showing the result is not reported as a failed merge. Without a
  // returned record, the screen gets the details already at hand.
  const merge = () =>
    unlessRunning(task, () =>
      dispatch(mergeConversations({ ...conversationDetails, id }, others)).then(
        (merged) => {
          onClose();
          renderSuccessToast({ description: "Conversations merged successfully" });
          showMerged(merged ?? { ...conversationDetails, id });
        },
        () => renderErrorToast({ description: "Could not merge conversations, please try again" }),
      ),
    );
  // An answer with an error changes the question and lists the addresses, numbered from 1, but the
  // button stays available. If the check fails there is no answer, and the button stays disabled
  // until the dialog is mounted again.
  return (
    <Dialog
      isOpen={isModalOpen}
      onClose={onClose}
      header=" Merge Conversations"
      footer={
        <>
          <DialogButton outlined title="Cancel" onPress={onClose} />
          <DialogButton
            primary
            title="Merge Conversations"
            // Nobody agrees to a question that has not been asked.
            disabled={!answer}
            isLoading={isMerging}
            onPress={merge}
          />
        </>
      }
    >
      {isChecking && <Spinner />}
      {answer && (
        <Text size="xs" weight={500}>
          {answer.error ? SEVERAL_CUSTOMERS : ONE_CUSTOMER}
        </Text>
      )}
      {answer?.error &&
        answer.email?.map((address, index) => (
          <Text key={address} size="xs">{`${index + 1}. ${address}`}</Text>
        ))}
    </Dialog>
  );
}

const ONE_CUSTOMER = "Are you sure you want to merge all open conversations of the user?";
const SEVERAL_CUSTOMERS =
  "You are about to merge the conversations of multiple customers and this action can't be reversed.";

type Answer = Awaited<ReturnType<typeof Conversation.checkForMergeConversations>>;

/** Whether the conversations have one customer. Asked once, as the dialog opens. */
function useMergeCheck(
  masterConversationId: string,
  mergeableConversationIds: string[],
  type?: string,
) {
  const [isChecking, setIsChecking] = useState(true);
  const [answer, setAnswer] = useState<Answer>();
  // An effect event reads the current arguments without being a dependency, which lets the effect
  // below keep its empty list.
  const check = useEffectEvent(() =>
    Conversation.checkForMergeConversations({
      masterConversationId,
      mergeableConversationIds,
      type,
    }),
  );
  // The first then handles a rejection, so the second runs either way and the spinner ends. An
  // empty answer is stored as {}, which counts as an answer without an error.
  useEffect(() => {
    check()
      .then(
        (given) => setAnswer(given ?? {}),
        () => renderErrorToast(),
      )
      .then(() => setIsChecking(false));
  }, []);
  return { answer, isChecking };
}

/** Puts the merged conversation in the place of the screen that is open, if that is still in front. */
function useShowMerged() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<HomeRoutes, "Conversation">>();
  return (conversationData: ConversationRecord) => {
    // A merge can end after the agent has moved on; replacing then would swap out another screen.
    if (!navigation.isFocused()) return;
    // The overrides must follow the spread: firstPage of the old route is cleared, while a
    // setConversationAsRead that it brought along is kept.
    replace("Conversation", {
      ...params,
      setConversationAsRead: params?.setConversationAsRead ?? markAsRead,
      firstPage: undefined,
      conversationData,
    });
  };
}

/**
 * Sent without waiting; a failure is swallowed, so it neither shows nor becomes an unhandled
 * rejection.
 */
const markAsRead = (id: string) =>
  void Conversation.setAgentUnreadMessagesToZero({ id }).catch(() => {});
