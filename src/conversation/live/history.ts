import { CONVERSATION_MESSAGE_TYPE_ACTIVITY, MESSAGES_FETCH_ERROR } from "@/foundation/constants";
import { appendMessages, isAgentReply } from "@/foundation/messages";
import type {
  ChatItem,
  ConversationMessage,
  MessagesPage,
  TimelineMessage,
} from "@/foundation/records/message";
import { renderToast } from "@/foundation/toasts";
import { randomId } from "@/platform/randomId";
import { Message } from "@/services/models/message";
import {
  isSameActivity,
  requestHistoryPage,
  takeHistoryPage,
} from "@/services/models/messageHistory";
import { isSameMessage } from "@/store/conversations/sameMessage";
import { takeUnsentMessages } from "@/store/conversations/unsentMessages";
import { idsOf, type OpenConversation } from "../openConversation";
import { isOwnMessage, updateItemStatus } from "./itemStatus";
import { fetchSocialPostMessage, isFacebookOrInstagramMessage } from "./socialPost";

/** Loads the next older page, unless one is loading or the history has ended. */
export async function fetchMessages(
  conversation: OpenConversation,
  underWay?: Promise<MessagesPage>,
): Promise<void> {
  const { id, dispatch } = conversation;
  const { loadingMessages, history } = conversation.get();
  if (loadingMessages || history.isComplete) return;
  conversation.set({ loadingMessages: true, hasFailed: false });

  // Taken before the request: one that arrives meanwhile may be in neither the page nor the queue.
  const unsent = dispatch(takeUnsentMessages(id, []));
  try {
    addPage(conversation, await (underWay ?? requestHistoryPage(id, history)));
  } catch {
    conversation.set({ loadingMessages: false, hasFailed: true });
    if (conversation.isOnScreen) renderToast(MESSAGES_FETCH_ERROR);
  }
  showUnsent(conversation, unsent);
  if (conversation.get().history.isComplete) await addPost(conversation);
}

function addPage(conversation: OpenConversation, page: MessagesPage): void {
  recognize(conversation, page.messages ?? []);
  const { messages, history, conversationDetails } = conversation.get();
  const { added, position } = takeHistoryPage(history, page, idsOf(messages));
  const items: ChatItem[] = [];
  for (const message of added) {
    const item = conversation.toItem(message, items);
    if (item) items.push(item);
  }
  if (position.isComplete) {
    const oldest = items.at(-1) ?? messages.at(-1);
    items.push(...startItems(conversationDetails.type, oldest?.createdAt));
  }
  conversation.set({
    messages: appendMessages(messages, items, false),
    history: position,
    loadingMessages: false,
  });
}

/**
 * Agents' messages, the own and the colleagues', come under the id that their app gave them. Where the
 * history holds the same message, the item learns the service's id, and so it is not shown twice.
 */
export function recognize(conversation: OpenConversation, stored: ConversationMessage[]): void {
  conversation.dispatch(takeUnsentMessages(conversation.id, stored));
  updateItemStatus(conversation);

  const known = idsOf(conversation.get().messages);
  const strangers = stored.filter(({ id }) => !known.has(id));
  const learn = (item: ChatItem): ChatItem => {
    const message = item.otherDetails;
    if (!message || !hasComeLive(item)) return item;
    const same = stored.find(({ id }) => id === message.id) ?? takeSame(strangers, message);
    return same ? { ...item, otherDetails: { ...message, idFromServer: same.id } } : item;
  };
  conversation.changeItems((item) => {
    const known = learn(item);
    const children = item.children?.map(learn);
    const isChanged = children?.some((child, place) => child !== item.children?.[place]);
    return isChanged ? { ...known, children } : known;
  });
}

/** And has not been found in the history since. */
export const hasComeLive = ({ otherDetails: message }: ChatItem): boolean =>
  message?.isPending === false && !message.idFromServer;

function takeSame(strangers: ConversationMessage[], message: TimelineMessage) {
  const isSame =
    message.type === CONVERSATION_MESSAGE_TYPE_ACTIVITY ? isSameActivity : isSameMessage;
  const place = strangers.findIndex((one) => isSame(one, message));
  return place < 0 ? undefined : strangers.splice(place, 1)[0];
}

/** Takes out the replies that the service no longer has. */
export async function dropRecalled(conversation: OpenConversation): Promise<void> {
  // What arrives there after the question is missing in the answer too.
  const replies = conversation
    .get()
    .messages.filter(({ otherDetails }) => otherDetails && isAgentReply(otherDetails))
    .filter(({ isPending, status }) => !isPending && status !== "error");
  const stored = await Message.getMessages({ conversationId: conversation.id }).catch(() => null);
  if (!stored) return;
  recognize(conversation, stored);
  const ids = new Set(stored.map(({ id }) => id));
  const isStored = ({ _id, otherDetails }: ChatItem) =>
    [String(_id), otherDetails?.idFromServer ?? ""].some((id) => ids.has(id));
  const recalled = new Set(replies.map(({ _id }) => _id));
  conversation.set({
    messages: conversation
      .get()
      .messages.filter((item) => isStored(item) || !recalled.has(item._id)),
  });
}

/** What is on its way or has failed stands at the newest end, also after the agent was away. */
export function showUnsent(
  conversation: OpenConversation,
  unsent: Partial<TimelineMessage>[],
): void {
  const sent = conversation.getState().conversations.sentMessagesQueue[conversation.id];
  for (const { id = "", type = "", ...message } of unsent) {
    const isShown = idsOf(conversation.get().messages).has(sent?.[id]?.idFromServer ?? id);
    // The agent may have deleted it while the page was loading.
    if (!isShown && isOwnMessage(conversation, id))
      conversation.addNewMessage({ ...message, id, type, conversationId: conversation.id });
  }
  updateItemStatus(conversation);
}

/** The newest first, as everything in a timeline. */
function startItems(type: string | undefined, createdAt: Date | undefined): ChatItem[] {
  const start: ChatItem = {
    _id: randomId(),
    type: CONVERSATION_MESSAGE_TYPE_ACTIVITY,
    text: "This is the beginning of the conversation",
    createdAt,
    system: true,
    user: { _id: 0 },
  };
  if (!isFacebookOrInstagramMessage(type)) return [start];
  return [{ _id: 1, type: `${type}_header`, createdAt, user: { _id: 2 } }, start];
}

/** Comments that seem to be about nothing would mislead. */
const MISSING_POST: ChatItem = {
  _id: "missing post",
  type: CONVERSATION_MESSAGE_TYPE_ACTIVITY,
  text: "The post could not be loaded",
  system: true,
  user: { _id: 0 },
};

const isMissingPost = ({ _id }: ChatItem) => _id === MISSING_POST._id;

/** The post that a conversation is about stands above all else. The messages do not wait for it. */
async function addPost(conversation: OpenConversation): Promise<void> {
  const { conversationDetails } = conversation.get();
  const post = await fetchSocialPostMessage(conversationDetails).catch(() => MISSING_POST);
  const messages = conversation.get().messages.filter((item) => !isMissingPost(item));
  if (post) conversation.set({ messages: appendMessages(messages, post, false) });
}

/** For when the connection is back. */
export async function addMissingPost(conversation: OpenConversation): Promise<void> {
  if (conversation.get().messages.some(isMissingPost)) await addPost(conversation);
}
