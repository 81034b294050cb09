import { useStore } from "react-redux";
import { refusesChannel, tellNotesOnly } from "@/composer/sending/refusals";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { runningTasks } from "@/foundation/unlessRunning";
import { useGetOwnerDetails, useRolesAndAbilites } from "@/services/abilities/useAbilities";
import type { RootState } from "@/store/store";
import { runningChange, startMultiStepMacro, unenroll } from "../changes/enrolment";
import type { OpenConversation } from "../openConversation";
import type { Enrolment } from "../pickers/macros/MultiStepMacroModal";

/** What the macro picker needs for macros of several steps. */
export function useEnrolment(conversation: OpenConversation): Enrolment {
  const store = useStore<RootState>();
  const conversationDetails = useObservable(conversation, (state) => state.conversationDetails);
  const { isSendMessageAllowed } = useRolesAndAbilites({ conversationDetails });
  const ownerEmail = useGetOwnerDetails()?.email;

  // The steps do not pass the composer, which keeps such replies back.
  const refusesReplies = () => {
    // An enrolment names no channel, whichever the composer is set to.
    if (refusesChannel(conversationDetails, conversationDetails.type, store.getState()))
      return true;
    if (!isSendMessageAllowed) tellNotesOnly(conversation, ownerEmail);
    return !isSendMessageAllowed;
  };
  return {
    running: useObservable(runningTasks, (tasks) => runningChange(tasks, conversation.id)),
    async startMultiStepMacro(macro) {
      if (macro.replies?.some(({ tab }) => tab !== "note") && refusesReplies()) return false;
      return startMultiStepMacro(conversation, macro, store);
    },
    unenroll: () => unenroll(conversation),
  };
}
