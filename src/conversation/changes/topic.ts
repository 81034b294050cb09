import type { ConversationTopic } from "@/customer/knowledge/knowledgeBase";
import { updateConversationProperty } from "@/store/properties/propertyCaches";
import type { OpenConversation } from "../openConversation";
import { showChange } from "./outcome";

/** Shows a topic that the service has accepted. Forms, and the check before a close, read it here. */
export function showTopic(conversation: OpenConversation, topic: ConversationTopic): void {
  const { id, dispatch } = conversation;
  showChange(conversation, topic);
  for (const [name, value] of Object.entries(topic)) {
    dispatch(updateConversationProperty({ id, name, value }));
  }
}
