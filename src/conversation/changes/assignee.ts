import { customerFigures } from "@/store/properties/creator";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";
import { showChange, tellOf } from "./outcome";
import { saveAssignee } from "./saveChanges";

/** Hands the conversation to an agent, a team or "unassigned". A failure is told, and fails the call. */
export async function setConversationAssignee(conversation: OpenConversation, assignee: string) {
  const state = conversation.getState();
  const record = conversation.get().conversationDetails;
  const figures = customerFigures(record, state);
  const saving = saveAssignee(record, assignee, agentOf(state), figures);
  const answer = await saving.catch(tellOf("The conversation could not be assigned."));
  showChange(conversation, { assignee });
  return answer;
}
