import { Assignees, UNASSIGNED_ASSIGNEE } from "@/foundation/assignees";
import { Conversation } from "@/services/models/conversation";
import { agentOf } from "@/store/session/agent";
import { setConversationAssignee } from "../changes/assignee";
import { showChange } from "../changes/outcome";
import type { OpenConversation } from "../openConversation";

const underWay = new WeakMap<OpenConversation, Promise<void>>();
const handedOn = new WeakSet<OpenConversation>();

/**
 * Who answers takes over, and the first answer is timed. Replies that leave together take turns, so
 * that each finds what the one before has done. Never fails: the reply is out, whatever happens here.
 * An agent who has gone on to another workspace meanwhile does neither.
 */
export function afterReply(conversation: OpenConversation, time: number): Promise<void> {
  const mayTakeOver = !handedOn.has(conversation);
  const turn = Promise.resolve(underWay.get(conversation)).then(async () => {
    // A failed assignment has told the agent itself.
    if (mayTakeOver && conversation.isInSession) await takeOver(conversation).catch(() => {});
    if (conversation.isInSession) await timeFirstResponse(conversation, time).catch(() => {});
  });
  underWay.set(conversation, turn);
  return turn;
}

/** While quick actions hand a conversation on, the messages that report them must not take it back. */
export async function withoutTakingOver(
  conversation: OpenConversation,
  task: () => Promise<void>,
): Promise<void> {
  handedOn.add(conversation);
  await task().finally(() => handedOn.delete(conversation));
}

async function takeOver(conversation: OpenConversation): Promise<void> {
  const { operatorId } = agentOf(conversation.getState());
  const { assignee, firstResponseTime } = conversation.get().conversationDetails;
  const isNobodys =
    assignee === UNASSIGNED_ASSIGNEE.id || Assignees.isItAssignedToTeamCurrently({ assignee });
  if (isNobodys || (!firstResponseTime && assignee !== operatorId)) {
    await setConversationAssignee(conversation, operatorId);
  }
}

async function timeFirstResponse(conversation: OpenConversation, time: number): Promise<void> {
  if (conversation.get().conversationDetails.firstResponseTime) return;
  await Conversation.updateConversationFirstResponseTime({ id: conversation.id, time });
  showChange(conversation, { firstResponseTime: time });
}
