import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import type { AppDispatch, RootState } from "../store";

interface ViewingEvent {
  operatorId: string;
  currentConversationId?: string | null;
  previousConversationId?: string | null;
}

interface TypingEvent {
  conversationId: string;
  operatorId: string;
  isTyping: boolean;
}

interface CustomerTypingEvent {
  conversationId?: string;
  /** What stands in the customer's message box. */
  text?: string;
}

type OperatorsByConversation = Record<string, string[]>;

function add(operators: OperatorsByConversation, conversationId: string, id: string) {
  operators[conversationId] ??= [];
  const list = operators[conversationId];
  if (!list.includes(id)) list.push(id);
}

function remove(operators: OperatorsByConversation, conversationId: string, id: string) {
  const list = operators[conversationId];
  if (list?.includes(id)) list.splice(list.indexOf(id), 1);
}

const operatorViewing = createSlice({
  name: "operatorViewing",
  initialState: {
    /** The other agents who have a conversation open. */
    conversations: {} as OperatorsByConversation,
    /** Where each of them is. */
    operatorConversationViewingMapper: {} as Record<string, string>,
  },
  reducers: {
    updateViewingOperators(state, { payload }: PayloadAction<ViewingEvent>) {
      const { conversations, operatorConversationViewingMapper: places } = state;
      const { operatorId, currentConversationId, previousConversationId } = payload;
      const previous = places[operatorId] || previousConversationId;
      const current = currentConversationId ?? "";
      places[operatorId] = current;
      if (previous && previous !== current) remove(conversations, previous, operatorId);
      if (current) add(conversations, current, operatorId);
    },
  },
});

const operatorTyping = createSlice({
  name: "operatorTyping",
  initialState: { typingOperators: {} as OperatorsByConversation },
  reducers: {
    updateTypingStatus({ typingOperators }, { payload }: PayloadAction<TypingEvent>) {
      const change = payload.isTyping ? add : remove;
      change(typingOperators, payload.conversationId, payload.operatorId);
    },
  },
});

const customerTyping = createSlice({
  name: "customerTyping",
  initialState: { currentEvent: null as CustomerTypingEvent | null },
  reducers: {
    updateTypingEvent(state, { payload }: PayloadAction<CustomerTypingEvent>) {
      state.currentEvent = payload;
    },
  },
});

export const { updateViewingOperators } = operatorViewing.actions;
export const { updateTypingStatus } = operatorTyping.actions;
export const { updateTypingEvent } = customerTyping.actions;
export const operatorViewingReducer = operatorViewing.reducer;
export const operatorTypingReducer = operatorTyping.reducer;
export const customerTypingReducer = customerTyping.reducer;

type GetState = () => RootState;

/** The service sends an agent's own events back too. */
function isOwn({ operatorId }: { operatorId: string }, getState: GetState): boolean {
  const { token } = getState().auth;
  return token !== "" && token.operatorId === operatorId;
}

export const handleViewingStatus =
  (event: ViewingEvent) => (dispatch: AppDispatch, getState: GetState) => {
    if (!isOwn(event, getState)) dispatch(updateViewingOperators(event));
  };

/** After this long without news an agent no longer counts as typing. */
const TYPING_TIMEOUT = 30_000;

const timers = new Map<string, ReturnType<typeof setTimeout>>();

export const handleTypingStatus =
  (event: TypingEvent) => (dispatch: AppDispatch, getState: GetState) => {
    if (isOwn(event, getState)) return;
    const { conversationId, operatorId, isTyping } = event;
    const key = `${conversationId}-${operatorId}`;
    clearTimeout(timers.get(key));
    timers.delete(key);
    dispatch(updateTypingStatus({ conversationId, operatorId, isTyping }));
    if (!isTyping) return;
    const stop = () => {
      timers.delete(key);
      dispatch(updateTypingStatus({ conversationId, operatorId, isTyping: false }));
    };
    timers.set(key, setTimeout(stop, TYPING_TIMEOUT));
  };
