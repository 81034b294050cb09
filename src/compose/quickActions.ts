/*
 * Supplies the operations through which quick actions change a conversation that has just begun.
 * Each save works on the conversation's current record in the name of the agent who was signed in
 * when the operations were built. A failure shows one shared toast and then either comes back as a
 * value, so the sequence can go on, or is thrown again, so it ends. Bot reports leave through the
 * queue that the caller hands in.
 */
import type { ComposerMessage } from "@/composer/composerMessage";
import { saveAssignee, savePriority, saveStatus } from "@/conversation/changes/saveChanges";
import type { OpenConversation } from "@/conversation/openConversation";
import { saveTagChange } from "@/conversation/pickers/tagChanges";
import { botMessage } from "@/conversation/sending/botMessages";
import type { QuickActionOperations } from "@/conversation/sending/quickActionSequence";
import {
  CONVERSATION_HIGH_PRIORITY,
  CONVERSATION_LOW_PRIORITY,
  STATUS_TYPE_CLOSED_VALUE,
} from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import { customerFigures } from "@/store/properties/creator";
import { agentOf } from "@/store/session/agent";

const tellOfFailure = () =>
  renderErrorToast({ description: "Your message was sent, but a quick action failed." });

/**
 * Throws the failure again after the toast, so a promise that ends in this handler still rejects
 * and the code awaiting it goes no further.
 */
function tellAndFail(failure: unknown): never {
  tellOfFailure();
  throw failure;
}

/**
 * What quick actions do to a conversation that has just begun: nobody has it open, so nothing is taken
 * over, checked against forms or left. `queue` takes the bot messages.
 */
export function actionsOnNew(
  { id, get, patch, getState }: OpenConversation,
  queue: (message: ComposerMessage) => void,
): QuickActionOperations {
  const agent = agentOf(getState());
  const { operatorId } = agent;
  // Read at each call instead of captured once, because assign patches the conversation between
  // the saves.
  const record = () => get().conversationDetails;
  const report: QuickActionOperations["report"] = (reported) => queue(botMessage(reported));
  return {
    report,
    async setPriority(wanted) {
      // Whatever does not match the low constant after upper-casing is saved as high, so "high"
      // becomes HIGH and an unknown word does too.
      const isLow = wanted.toUpperCase() === CONVERSATION_LOW_PRIORITY;
      const priority = isLow ? CONVERSATION_LOW_PRIORITY : CONVERSATION_HIGH_PRIORITY;
      try {
        await savePriority(record(), priority, agent);
        return "CHANGED";
      } catch {
        tellOfFailure();
        return "ERROR";
      }
    },
    async assign(assignee) {
      const figures = customerFigures(record(), getState());
      await saveAssignee(record(), assignee, agent, figures).catch(tellAndFail);
      patch({ assignee });
    },
    async addTag(tagId) {
      try {
        await saveTagChange(id, { tag: { tagId }, isAdding: true }, operatorId);
        return true;
      } catch {
        tellOfFailure();
        return false;
      }
    },
    async close() {
      await saveStatus(record(), STATUS_TYPE_CLOSED_VALUE, agent).catch(tellAndFail);
      // Reached only when the status was saved, so a refused close leaves no report behind.
      report({ actionName: "CONVERSATION_CLOSED", value: "closed" });
    },
    triggerHttpTargets: (httpTargets) =>
      Conversation.triggerHTTPTargets({ conversationId: id, httpTargets }).catch(tellAndFail),
  };
}
