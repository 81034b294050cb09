import { useStore } from "react-redux";
import { tellNotesOnly } from "@/composer/sending/notesOnly";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useGetOwnerDetails, useRolesAndAbilites } from "@/services/abilities/useAbilities";
import type { RootState } from "@/store/store";
import { runningEnrolments, startMultiStepMacro, unenroll } from "../changes/enrolment";
import type { OpenConversation } from "../openConversation";
import type { Enrolment } from "../pickers/macros/MultiStepMacroModal";

/** What the macro picker needs for macros of several steps. */
export function useEnrolment(conversation: OpenConversation): Enrolment {
  const store = useStore<RootState>();
  const conversationDetails = useObservable(conversation, (state) => state.conversationDetails);
  const { isSendMessageAllowed } = useRolesAndAbilites({ conversationDetails });
  const ownerEmail = useGetOwnerDetails()?.email;
  return {
    running: useObservable(runningEnrolments, (running) => running[conversation.id]),
    async startMultiStepMacro(macro) {
      // The steps do not pass the composer, which keeps such an agent's replies back.
      if (!isSendMessageAllowed && macro.replies?.some(({ tab }) => tab !== "note")) {
        tellNotesOnly(ownerEmail);
        return false;
      }
      return startMultiStepMacro(conversation, macro, store);
    },
    unenroll: () => unenroll(conversation),
  };
}
