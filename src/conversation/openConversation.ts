import type { RefObject } from "react";
import type { EditorHandle } from "@/composer/Editor";
import { KnowledgeBase } from "@/customer/knowledge/knowledgeBase";
import { ConversationOrder } from "@/customer/knowledge/linked/conversationOrder";
import { Assignees } from "@/foundation/assignees";
import { getBrandIdAndDetails } from "@/foundation/brands/brands";
import {
  CONVERSATION_TYPE_CONTACT_FORM,
  CONVERSATION_TYPE_MESSENGER_AND_EMAIL,
  MESSAGE_FROM_OPERATOR,
  TASK_BOT,
  YOTPO_PRIVATE_COMMENT,
} from "@/foundation/constants";
import type { UpdateConversations } from "@/foundation/navigation/routes";
import { createTurns } from "@/foundation/newestRequest";
import { createObservable, type Observable } from "@/foundation/observable";
import { returnName } from "@/foundation/people";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ChatItem, QuotedMessage, TimelineMessage } from "@/foundation/records/message";
import type { BrandRecord } from "@/foundation/records/workspace";
import { HISTORY_START, type HistoryPosition } from "@/services/models/messageHistory";
import { ownerOf } from "@/store/editor/owner";
import type { OrderReference } from "@/store/properties/creator";
import type { AppDispatch, RootState, StoreApi } from "@/store/store";
import { hasId } from "@/timeline/items";
import { messageFormatter } from "@/timeline/messageFormatter";
import { updateOrderInConversation } from "./changes/linkedOrder";
import { showTopic } from "./changes/topic";
import { conversationInFront, onScreen } from "./onScreen";

export interface ConversationState {
  conversationDetails: ConversationRecord;
  /** For the tokens of replies, where the customer's properties name no order. */
  lastShopifyOrder?: OrderReference;

  /** The newest first. */
  messages: ChatItem[];
  loadingMessages: boolean;
  /** The last request for a page has failed. */
  hasFailed: boolean;
  history: HistoryPosition;
  /** The first messages are drawn, or are late. Whatever would hold them up waits for this. */
  isSettled: boolean;
  /** Something has come in since the agent last saw the newest end. */
  newMessageIndicator: boolean;

  /** The message that the agent is answering. */
  replyObj?: QuotedMessage;
  /** The composer writes a private note. */
  isPrivate: boolean;
  currentChannel: string;
  /** The agent writes in the composer's editor. */
  isEditorFocused: boolean;
  /** The composer fills the screen. */
  isFull: boolean;
  /** The popover of the special keys. */
  isPopoverVisible: boolean;

  /** The picker that lies over the screen. */
  activeActionType?: "macro" | "tag" | "assign";
  /** "users" or "teams" leaves the others out of the assignee picker. */
  assignmentTypeModal?: string;

  closingConversation: boolean;
  isChangingPriority: boolean;
  isArchiving: boolean;
  /** A close was refused: the forms mark what is missing. */
  showError: boolean;
}

interface Surroundings extends StoreApi {
  /** Changes the list that has opened the conversation. */
  setconversationData?: UpdateConversations;
}

/** The screens that show a conversation now, the newest last. */
export const screensOf = (conversationId: string): OpenConversation[] =>
  [...onScreen].filter(({ id }) => id === conversationId);

/**
 * The conversation on screen. Timeline, sending, changes and live events all read and change this one
 * state, so none works on a stale copy. What is under way may go on after the screen has closed.
 */
export class OpenConversation {
  readonly id: string;
  readonly dispatch: AppDispatch;
  readonly getState: () => RootState;
  readonly setconversationData?: UpdateConversations;

  // Apart from the state: the chat is not drawn again when they change.
  readonly order: ConversationOrder;
  readonly knowledgeBase: KnowledgeBase;

  /** Where the agent answers it, while that is drawn. */
  readonly composer: RefObject<EditorHandle | null> = { current: null };

  readonly recordTurns = createTurns();

  /** In whose session it was opened. */
  private readonly owner: string;

  private readonly state: Observable<ConversationState>;

  constructor(conversationDetails: ConversationRecord, surroundings: Surroundings) {
    this.id = conversationDetails.id;
    this.dispatch = surroundings.dispatch;
    this.getState = surroundings.getState;
    this.setconversationData = surroundings.setconversationData;
    this.owner = ownerOf(this.getState());
    const record = () => this.get().conversationDetails;
    this.order = new ConversationOrder({
      conversationDetails: record,
      brandDetails: this.brandDetails,
      saveOrder: (orderData) => updateOrderInConversation(this.id, orderData),
    });
    this.knowledgeBase = new KnowledgeBase({
      dispatch: this.dispatch,
      getState: this.getState,
      conversationDetails: record,
      order: this.order,
      showTopic: (topic) => showTopic(this, topic),
    });
    this.state = createObservable<ConversationState>({
      conversationDetails,
      messages: [],
      loadingMessages: false,
      hasFailed: false,
      history: HISTORY_START,
      isSettled: false,
      newMessageIndicator: false,
      isPrivate: false,
      currentChannel: firstChannel(conversationDetails),
      isEditorFocused: false,
      isFull: false,
      isPopoverVisible: false,
      closingConversation: false,
      isChangingPriority: false,
      isArchiving: false,
      showError: false,
    });
  }

  /** From the beginning of a visit until the agent leaves. */
  get isOnScreen(): boolean {
    return onScreen.has(this);
  }

  set isOnScreen(isShown: boolean) {
    if (isShown) onScreen.add(this);
    else onScreen.delete(this);
  }

  /** No other conversation has been opened over it. */
  get isInFront(): boolean {
    return conversationInFront() === this;
  }

  /** In another workspace nobody knows it: what is still to be done to it must not be asked there. */
  get isInSession(): boolean {
    return ownerOf(this.getState()) === this.owner;
  }

  /** For handlers and requests. Components draw from `useObservable`. */
  get = (): ConversationState => this.state.get();

  set = (fields: Partial<ConversationState>): void => {
    const state = { ...this.get(), ...fields };
    // The answer to a note is a note: the customer must not get its quote.
    if (state.replyObj?.isPvnReply) state.isPrivate = true;
    this.state.set(state);
  };

  subscribe = (listener: () => void): (() => void) => this.state.subscribe(listener);

  setconversationDetails = (change: (latest: ConversationRecord) => ConversationRecord): void =>
    this.set({ conversationDetails: change(this.get().conversationDetails) });

  /** Sets fields of the record and leaves the others as they are by now. */
  patch = (fields: Partial<ConversationRecord>): void =>
    this.setconversationDetails((latest) => ({ ...latest, ...fields }));

  brandDetails = (): BrandRecord | undefined => {
    const { auth, channels } = this.getState();
    return getBrandIdAndDetails(this.get().conversationDetails, auth.config, channels).brandDetails;
  };

  getSenderName = (senderType?: string, senderId?: string): string => {
    if (senderId === MESSAGE_FROM_OPERATOR) return this.taskBotName();
    if (senderType === MESSAGE_FROM_OPERATOR) return Assignees.getAssigneeName(senderId) ?? "";
    return returnName(this.get().conversationDetails.creator);
  };

  /** The item of a message. An activity may be folded into the last of `existingList` instead. */
  toItem = (message: TimelineMessage, existingList?: ChatItem[]): ChatItem | undefined =>
    messageFormatter(message, {
      existingList,
      getSenderName: this.getSenderName,
      conversationDetails: this.get().conversationDetails,
      taskBotName: this.taskBotName(),
    });

  /** Puts a message at the newest end, unless the timeline holds it already. */
  addNewMessage = (message: TimelineMessage): void => {
    const { messages } = this.get();
    const item = !idsOf(messages).has(message.id) && this.toItem(message);
    if (item) this.set({ messages: [item, ...messages], newMessageIndicator: true });
  };

  /** `change` gives back the same item where it has nothing to change. */
  changeItems = (change: (item: ChatItem) => ChatItem): void => {
    const { messages } = this.get();
    const changed = messages.map(change);
    if (changed.some((item, place) => item !== messages[place])) this.set({ messages: changed });
  };

  changeItem = (id: ChatItem["_id"], change: (item: ChatItem) => ChatItem): void =>
    this.changeItems((item) => (hasId(item, id) ? change(item) : item));

  removeItem = (id: ChatItem["_id"]): void =>
    this.set({ messages: this.get().messages.filter((item) => !hasId(item, id)) });

  private taskBotName(): string {
    return this.brandDetails()?.taskbotProfile?.taskbotName || TASK_BOT;
  }
}

/** Every id that a timeline holds: also those inside folded rows, and the service's of own messages. */
export function idsOf(messages: ChatItem[]): Set<string> {
  const ids = new Set<string>();
  for (const { _id, otherDetails } of messages.flatMap((one) => [one, ...(one.children ?? [])])) {
    ids.add(String(_id));
    if (otherDetails?.idFromServer) ids.add(otherDetails.idFromServer);
  }
  return ids;
}

function firstChannel({ isItYotpo, type = "" }: ConversationRecord): string {
  if (isItYotpo) return YOTPO_PRIVATE_COMMENT;
  return type === CONVERSATION_TYPE_CONTACT_FORM ? CONVERSATION_TYPE_MESSENGER_AND_EMAIL : type;
}
