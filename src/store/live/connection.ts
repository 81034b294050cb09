import type { AuthToken } from "@/foundation/records/session";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { changeCookieOnlineStatus } from "../catalogue/catalogue";
import { askAfterUnsent } from "../conversations/merging";
import { refreshData, refreshFront } from "../session/systemSlice";
import { loadMissed } from "../startup/startup";
import type { AppDispatch, AppStore } from "../store";
import type { LiveEventData } from "./liveEventData";
import { type LiveEvent, relayEvent } from "./liveEvents";
import { handleTypingStatus, handleViewingStatus, updateTypingEvent } from "./presence";
import { Socket } from "./socket";
import { SocketEvents } from "./socketEvents";

/** A record, so that the compiler asks for each. */
const RELAYED: Record<keyof LiveEventData, true> = {
  [SocketEvents.CONVERSATION_NEW_MESSAGE_ADDED]: true,
  [SocketEvents.DRAFT_MESSAGE_EVENT]: true,
  [SocketEvents.CONVERSATION_STATUS_UPDATED]: true,
  [SocketEvents.CONVERSATION_PRIORITY_UPDATED]: true,
  [SocketEvents.CONVERSATION_ASSIGNEE_UPDATED]: true,
  [SocketEvents.CONVERSATION_TAG_ACTION]: true,
  [SocketEvents.PRIVATE_NOTE_ADDED]: true,
  [SocketEvents.CONVERSATION_SNOOZE_EVENT]: true,
  [SocketEvents.UPDATE_LEAD]: true,
  [SocketEvents.MESSAGE_REACTION_UPDATED]: true,
  [SocketEvents.VIEWS_COUNT_CHANGED]: true,
  [SocketEvents.NEW_CONVERSATION_STARTED]: true,
  [SocketEvents.CONVERSATIONS_PROPS_UPDATED]: true,
  [SocketEvents.CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID]: true,
  [SocketEvents.CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID]: true,
  [SocketEvents.CONVERSATIONS_ARCHIVED_UPDATE]: true,
  [SocketEvents.USER_UNREAD_MESSAGES_COUNT_CONVERSATION]: true,
  [SocketEvents.CONVERSATIONS_TRANSFERRED]: true,
  [SocketEvents.CONVERSATION_BULK_TAGS_UPDATE]: true,
  [SocketEvents.CONVERSATION_TAGS_UPDATED]: true,
  [SocketEvents.AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION]: true,
  [SocketEvents.AGENT_PROPERTIES_UPDATED]: true,
  [SocketEvents.CONVERSATIONS_MERGED]: true,
};

/** What goes into a slice of its own. */
const PRESENCE = {
  [SocketEvents.COOKIE_STATUS_CHANGED]: changeCookieOnlineStatus,
  [SocketEvents.OPERATOR_VIEWING]: handleViewingStatus,
  [SocketEvents.OPERATOR_TYPING]: handleTypingStatus,
  [SocketEvents.CUSTOMER_TYPING]: updateTypingEvent,
};

/** While the connection stays away, the lists load again so often, and not with each attempt. */
const AWAY_REFRESH_MS = 30_000;

/**
 * Between two times that all that was missed is loaded, where the service drops each connection at once:
 * longer with each. One that has stood for a while is caught up with at once.
 */
const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;
const STEADY_MS = 2000;

/** Keeps the live events coming while the agent is signed in: every new session token gets a new connection. */
export function keepLiveEvents({ getState, subscribe, dispatch }: AppStore): () => void {
  let session: AuthToken | "" = "";
  let disconnect = () => {};
  const follow = () => {
    const { token } = getState().auth;
    if (token === session) return;
    session = token;
    disconnect();
    disconnect = token ? connectLiveEvents(token, dispatch) : () => {};
  };
  follow();
  const stopFollowing = subscribe(follow);
  return () => {
    stopFollowing();
    disconnect();
  };
}

/** Brings the live events of an agent's workspace into the store; gives what ends it. */
export function connectLiveEvents(
  { operatorId, tenantId }: AuthToken,
  dispatch: AppDispatch,
): () => void {
  // A renewed session gets a connection of its own, and between the two nothing arrives.
  let mayLackEvents = Socket.operatorId === operatorId && Socket.tenantId === tenantId;
  disconnectLiveEvents();
  try {
    Socket.initialize({ operatorId, tenantId, awayMode: false });
  } catch (failure) {
    console.log("Live events: no connection", failure);
  }

  const connection = Socket.socket;
  let connectedAt = Date.now();
  let pausing: ReturnType<typeof setTimeout> | undefined;
  let pause = FIRST_PAUSE_MS;
  // Only while it stands does nothing more get lost: what was loaded before may lack the last events.
  const catchUp = () => {
    if (!mayLackEvents || !connection?.connected) return;
    if (pausing) {
      dispatch(refreshFront());
      return;
    }
    mayLackEvents = false;
    pausing = setTimeout(() => {
      pausing = undefined;
      pause = mayLackEvents ? Math.min(2 * pause, LONGEST_PAUSE_MS) : FIRST_PAUSE_MS;
      catchUp();
    }, pause);
    dispatch(refreshData());
    dispatch(loadMissed());
    dispatch(askAfterUnsent());
    retryFailedWidgets();
  };
  Socket.addListener("connect", () => {
    console.log("Live events: connected");
    connectedAt = Date.now();
    catchUp();
  });
  let refreshedAt = Date.now();
  Socket.addListener("reconnecting", () => {
    console.log("Live events: reconnecting");
    mayLackEvents = true;
    if (Date.now() - refreshedAt < AWAY_REFRESH_MS) return;
    refreshedAt = Date.now();
    dispatch(refreshData());
  });
  Socket.addListener("disconnect", () => {
    console.log("Live events: disconnected");
    refreshedAt = Date.now();
    if (refreshedAt - connectedAt < STEADY_MS) return;
    clearTimeout(pausing);
    pausing = undefined;
    pause = FIRST_PAUSE_MS;
  });

  for (const eventType of Object.keys(RELAYED)) {
    Socket.addListener(eventType, (eventData: LiveEvent["eventData"]) => {
      dispatch(relayEvent({ eventType, eventData } as LiveEvent));
    });
  }
  for (const [event, actionOf] of Object.entries(PRESENCE)) {
    Socket.addListener(event, (data: never) => {
      try {
        dispatch(actionOf(data));
      } catch (failure) {
        // An event that cannot be read is one event lost.
        console.error(failure);
      }
    });
  }
  return disconnectLiveEvents;
}

function disconnectLiveEvents(): void {
  Socket.removeAllListeners();
  if (Socket.socket) Socket.disconnectSocket();
}
