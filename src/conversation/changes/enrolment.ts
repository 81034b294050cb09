import { base64 } from "@/foundation/base64";
import type { MacroRecord } from "@/foundation/records/macro";
import { Conversation } from "@/services/models/conversation";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";

/** Enrols the customer in the steps of a macro. Fails as its request does. */
export async function startMultiStepMacro(
  conversation: OpenConversation,
  macro: MacroRecord,
): Promise<void> {
  await Conversation.enrollSeq({
    conversationId: conversation.id,
    enrolledBy: agentOf(conversation.getState()).operatorId,
    sequenceData: base64.btoa(encodeURIComponent(JSON.stringify(macro))),
    newEncodingFormat: true,
  });
}

/** Takes the customer out of the steps that they are in. Fails as its request does. */
export async function unenroll(conversation: OpenConversation): Promise<void> {
  await Conversation.unEnrollSeq({
    unEnrolledBy: agentOf(conversation.getState()).operatorId,
    customerId: conversation.get().conversationDetails.creator?.id ?? "",
  });
  const { enrolledSeqId: _, ...creator } = conversation.get().conversationDetails.creator ?? {};
  conversation.patch({ creator });
}
