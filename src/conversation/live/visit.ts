import { onOrdersChanged } from "@/commerce/order/orderTasks";
import { shouldEmitAgentActivityEvents } from "@/foundation/internalWorkspaces";
import type { MessagesPage } from "@/foundation/records/message";
import { askAfter, customerOf } from "@/store/conversations/merging";
import { conversationOpened } from "@/store/editor/drafts";
import { ownerOf } from "@/store/editor/owner";
import { Socket } from "@/store/live/socket";
import { SocketEvents } from "@/store/live/socketEvents";
import { resetEditorState } from "@/store/screens/editorStatesSlice";
import { repeatFailedLoads } from "@/store/startup/startup";
import { conversationInFront } from "../onScreen";
import type { OpenConversation } from "../openConversation";
import { createDrafts } from "../reply/useCreateDrafts";
import { watchForFailures } from "../sending/failedMessages";
import { catchUpAfterReconnect } from "./catchUp";
import { fetchMessages } from "./history";
import { followQueues } from "./itemStatus";
import { loadLastOrder, refreshOrder, refreshProperties, refreshRecord } from "./properties";

/** Matches no conversation; the other agents' apps know it so. */
const NO_CONVERSATION = "no-conversationv-viewing";

const LATE_MS = 700;

/**
 * Loads a conversation and keeps it current, given the way to listen to the store. `hearLate` is told
 * when the customer has written during an outage. Gives what ends the visit; calling that again does
 * nothing.
 */
export function beginVisit(
  conversation: OpenConversation,
  subscribe: (listener: () => void) => () => void,
  firstPage?: () => Promise<MessagesPage>,
  hearLate = () => {},
): () => void {
  conversation.isOnScreen = true;
  conversation.dispatch(resetEditorState());
  const { id, dispatch, get, getState } = conversation;
  // Names, tags and forms that the start could not load. A service that is away is not asked for more.
  if (Socket.socket?.connected) void dispatch(repeatFailedLoads());
  const customer = customerOf(get().conversationDetails);
  dispatch(conversationOpened({ owner: ownerOf(getState()), id, customer }));
  fetchMessages(conversation, firstPage?.());
  tellViewing(conversation, conversation.id);
  watchForFailures(conversation, subscribe);
  const ends = [
    subscribe(followQueues(conversation)),
    subscribe(followReconnects(conversation, hearLate)),
    onOrdersChanged(() => refreshOrder(conversation)),
    afterFirstMessages(conversation, () => {
      conversation.set({ isSettled: true });
      refreshRecord(conversation);
      refreshProperties(conversation);
      loadLastOrder(conversation).catch(() => {});
      conversation.knowledgeBase.load();
      // Where the answer to a draft got lost, its text stands in the timeline and in the composer.
      void conversation.dispatch(createDrafts);
    }),
  ];

  return () => {
    if (!conversation.isOnScreen) return;
    conversation.isOnScreen = false;
    for (const end of ends) end();
    conversation.dispatch(resetEditorState());
    // One that this has covered is in sight again.
    tellViewing(conversation, conversationInFront()?.id ?? NO_CONVERSATION);
  };
}

/** Goes on once the first page has had its frame, or is late. Gives what calls that off. */
function afterFirstMessages(conversation: OpenConversation, goOn: () => void): () => void {
  const stop = () => {
    unsubscribe();
    clearTimeout(timer);
  };
  const end = () => {
    stop();
    // A timer alone may come before the frame.
    requestAnimationFrame(() => setTimeout(() => conversation.isOnScreen && goOn()));
  };
  const unsubscribe = conversation.subscribe(() => conversation.get().loadingMessages || end());
  const timer = setTimeout(end, LATE_MS);
  return stop;
}

/** A connection that comes and goes asks in quick succession: one catching up at a time, and one after the last. */
function followReconnects(conversation: OpenConversation, hearLate: () => void): () => void {
  const asked = () => {
    const { triggertRefresh, frontRefresh } = conversation.getState().system;
    return triggertRefresh + frontRefresh;
  };
  let answered = asked();
  let isRunning = false;
  return async () => {
    if (isRunning) return;
    isRunning = true;
    while (conversation.isOnScreen && answered !== asked()) {
      answered = asked();
      try {
        if (await catchUpAfterReconnect(conversation)) hearLate();
        refreshRecord(conversation);
        refreshProperties(conversation);
        if (conversation.get().isSettled) conversation.knowledgeBase.load();
        void conversation.dispatch(createDrafts);
        if (conversation.isOnScreen) tellViewing(conversation, conversation.id);
      } catch {
        // The connection asks again when it is back. If it is, the conversation may be there no more.
        if (Socket.socket?.connected)
          await conversation.dispatch(askAfter(conversation.id)).catch(() => {});
      }
    }
    isRunning = false;
  };
}

function tellViewing({ getState }: OpenConversation, conversationId: string): void {
  const { token } = getState().auth;
  if (token && shouldEmitAgentActivityEvents(token.tenantId, token.operatorRole)) {
    Socket.emit(SocketEvents.OPERATOR_VIEWING, { conversationId });
  }
}
