/*
 * Keeps in three slices which colleagues view a conversation, which of them type in it, and the
 * latest typing event of a customer. Agents' events enter through two thunks that drop the
 * signed-in agent's own. A change of viewing also goes through the typing thunk, to end the typing
 * in the conversation left behind. Typing that is not renewed is ended by timers kept beside the
 * store. A new session empties the slices, and a timer that outlasts it finds nobody to remove.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { beginsSession } from "../screens/newSession";
import type { RootState, Thunk } from "../store";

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

/**
 * Changes the draft in place, so it belongs inside a reducer. The same news may come again, hence
 * the check against doubles.
 */
function add(operators: OperatorsByConversation, conversationId: string, id: string) {
  operators[conversationId] ??= [];
  const list = operators[conversationId];
  if (!list.includes(id)) list.push(id);
}

/**
 * Leaves an empty list behind, and does nothing where the conversation or the agent is not listed.
 */
function remove(operators: OperatorsByConversation, conversationId: string, id: string) {
  const list = operators[conversationId];
  if (list?.includes(id)) list.splice(list.indexOf(id), 1);
}

const nobodyViews = {
  /** The other agents who have a conversation open. */
  conversations: {} as OperatorsByConversation,
  /** Where each of them is. */
  operatorConversationViewingMapper: {} as Record<string, string>,
};

// To the next agent on this phone, the others are not the same.
const operatorViewing = createSlice({
  name: "operatorViewing",
  initialState: nobodyViews,
  reducers: {
    updateViewingOperators(state, { payload }: PayloadAction<ViewingEvent>) {
      const { conversations, operatorConversationViewingMapper: places } = state;
      const { operatorId, currentConversationId, previousConversationId } = payload;
      // The kept place goes before the one the event names, which may be absent. An agent who is
      // nowhere is kept as "", and then the event's value is used.
      const previous = places[operatorId] || previousConversationId;
      const current = currentConversationId ?? "";
      places[operatorId] = current;
      // Without the comparison, repeated news of one conversation would take the agent out and put
      // them back at the end: "ben,mia" would become "mia,ben".
      if (previous && previous !== current) remove(conversations, previous, operatorId);
      if (current) add(conversations, current, operatorId);
    },
  },
  extraReducers: (builder) => void builder.addMatcher(beginsSession, () => nobodyViews),
});

const nobodyTypes = { typingOperators: {} as OperatorsByConversation };

const operatorTyping = createSlice({
  name: "operatorTyping",
  initialState: nobodyTypes,
  reducers: {
    updateTypingStatus({ typingOperators }, { payload }: PayloadAction<TypingEvent>) {
      const change = payload.isTyping ? add : remove;
      change(typingOperators, payload.conversationId, payload.operatorId);
    },
  },
  extraReducers: (builder) => void builder.addMatcher(beginsSession, () => nobodyTypes),
});

const noCustomerTypes = { currentEvent: null as CustomerTypingEvent | null };

const customerTyping = createSlice({
  name: "customerTyping",
  initialState: noCustomerTypes,
  reducers: {
    updateTypingEvent(state, { payload }: PayloadAction<CustomerTypingEvent>) {
      // Replaced as a whole: an event without text does not keep the text of the one before.
      state.currentEvent = payload;
    },
  },
  extraReducers: (builder) => void builder.addMatcher(beginsSession, () => noCustomerTypes),
});

export const { updateViewingOperators } = operatorViewing.actions;
export const { updateTypingStatus } = operatorTyping.actions;
export const { updateTypingEvent } = customerTyping.actions;
export const operatorViewingReducer = operatorViewing.reducer;
export const operatorTypingReducer = operatorTyping.reducer;
export const customerTypingReducer = customerTyping.reducer;

/** The service sends an agent's own events back too. */
function isOwn({ operatorId }: { operatorId: string }, { auth: { token } }: RootState): boolean {
  // With an empty token nobody is signed in, and no event counts as one's own.
  return token !== "" && token.operatorId === operatorId;
}

export const handleViewingStatus =
  (event: ViewingEvent): Thunk =>
  (dispatch, getState) => {
    if (isOwn(event, getState())) return;
    const { operatorId, currentConversationId, previousConversationId } = event;
    const { operatorConversationViewingMapper: places } = getState().operatorViewing;
    // Taken from the state before the next dispatch replaces the place, and by the same rule as in
    // the reducer. The two must agree, or typing would end in another conversation than viewing.
    const previous = places[operatorId] || previousConversationId;
    dispatch(updateViewingOperators(event));
    // Whoever leaves in the middle of a sentence no longer writes there.
    if (previous && previous !== currentConversationId)
      dispatch(handleTypingStatus({ conversationId: previous, operatorId, isTyping: false }));
  };

/** After this long without news an agent no longer counts as typing. */
const TYPING_TIMEOUT = 30_000;

const timers = new Map<string, ReturnType<typeof setTimeout>>();

export const handleTypingStatus =
  (event: TypingEvent): Thunk =>
  (dispatch, getState) => {
    if (isOwn(event, getState())) return;
    const { conversationId, operatorId, isTyping } = event;
    const key = `${conversationId}-${operatorId}`;
    // Any news ends the running wait: typing at 0 and again at 20 seconds lasts until 50, not 30.
    // Where no timer runs, this does nothing.
    clearTimeout(timers.get(key));
    timers.delete(key);
    dispatch(updateTypingStatus({ conversationId, operatorId, isTyping }));
    if (!isTyping) return;
    const stop = () => {
      // The key goes as the timer fires, so the map holds just the waits that are still running.
      timers.delete(key);
      dispatch(updateTypingStatus({ conversationId, operatorId, isTyping: false }));
    };
    timers.set(key, setTimeout(stop, TYPING_TIMEOUT));
  };
