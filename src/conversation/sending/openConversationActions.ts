import type { InstaActions } from "@/composer/composerMessage";
import { Conversation } from "@/services/models/conversation";
import { setConversationAssignee } from "../changes/assignee";
import { tellOf } from "../changes/outcome";
import { setConversationPriority } from "../changes/priority";
import { setConversationStatus } from "../changes/status";
import { addTagToConversation } from "../changes/tags";
import type { OpenConversation } from "../openConversation";
import { withoutTakingOver } from "./afterReply";
import { sendBotActionMessage } from "./botMessages";
import { type QuickActionOperations, runQuickActions } from "./quickActionSequence";

const HAS_LEFT = "You left the workspace before all quick actions of your message were done.";

/** The quick actions of a message that was written into the open conversation. */
export function runActionsOn(conversation: OpenConversation, chosen: InstaActions): Promise<void> {
  const { id: conversationId } = conversation;
  const inSession =
    <Choice extends unknown[], Result>(act: (...choice: Choice) => Promise<Result>) =>
    async (...choice: Choice): Promise<Result> =>
      conversation.isInSession
        ? act(...choice)
        : tellOf(HAS_LEFT)(new Error("The session has ended"));
  const operations: QuickActionOperations = {
    setPriority: inSession((priority) => setConversationPriority(conversation, priority)),
    assign: inSession((assignee) => setConversationAssignee(conversation, assignee)),
    addTag: inSession((tagId) => addTagToConversation(conversation, tagId)),
    close: inSession(() => setConversationStatus(conversation, true)),
    triggerHttpTargets: inSession((httpTargets) =>
      Conversation.triggerHTTPTargets({ conversationId, httpTargets }).catch(
        tellOf("The HTTP targets could not be triggered."),
      ),
    ),
    report: (message) => sendBotActionMessage(conversation, message),
  };
  const run = () => runQuickActions(operations, chosen);
  return chosen.assign ? withoutTakingOver(conversation, run) : run();
}
