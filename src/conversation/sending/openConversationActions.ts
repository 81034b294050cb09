import type { InstaActions } from "@/composer/composerMessage";
import { Conversation } from "@/services/models/conversation";
import { setConversationAssignee } from "../changes/assignee";
import { tellAndFail } from "../changes/outcome";
import { setConversationPriority } from "../changes/priority";
import { setConversationStatus } from "../changes/status";
import { addTagToConversation } from "../changes/tags";
import type { OpenConversation } from "../openConversation";
import { withoutTakingOver } from "./afterReply";
import { sendBotActionMessage } from "./botMessages";
import { type QuickActionOperations, runQuickActions } from "./quickActionSequence";

/** The quick actions of a message that was written into the open conversation. */
export function runActionsOn(conversation: OpenConversation, chosen: InstaActions): Promise<void> {
  const { id: conversationId } = conversation;
  const operations: QuickActionOperations = {
    setPriority: (priority) => setConversationPriority(conversation, priority),
    assign: (assignee) => setConversationAssignee(conversation, assignee),
    addTag: (tagId) => addTagToConversation(conversation, tagId),
    close: () => setConversationStatus(conversation, true),
    triggerHttpTargets: (httpTargets) =>
      Conversation.triggerHTTPTargets({ conversationId, httpTargets }).catch(tellAndFail),
    report: (message) => sendBotActionMessage(conversation, message),
  };
  const run = () => runQuickActions(operations, chosen);
  return chosen.assign ? withoutTakingOver(conversation, run) : run();
}
