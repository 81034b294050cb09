import type { AuthToken } from "@/foundation/records/session";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { changeCookieOnlineStatus } from "../catalogue/catalogue";
import { askAfterUnsent } from "../conversations/merging";
import { refreshData } from "../session/systemSlice";
import { loadMissed } from "../startup/startup";
import type { AppDispatch, AppStore } from "../store";
import type { LiveEventData } from "./liveEventData";
import { type LiveEvent, relayEvent } from "./liveEvents";
import { handleTypingStatus, handleViewingStatus, updateTypingEvent } from "./presence";
import { Socket } from "./socket";
import { SocketEvents } from "./socketEvents";

const RELAYED: (keyof LiveEventData)[] = [
  SocketEvents.CONVERSATION_NEW_MESSAGE_ADDED,
  SocketEvents.DRAFT_MESSAGE_EVENT,
  SocketEvents.CONVERSATION_STATUS_UPDATED,
  SocketEvents.CONVERSATION_PRIORITY_UPDATED,
  SocketEvents.CONVERSATION_ASSIGNEE_UPDATED,
  SocketEvents.CONVERSATION_TAG_ACTION,
  SocketEvents.PRIVATE_NOTE_ADDED,
  SocketEvents.CONVERSATION_SNOOZE_EVENT,
  SocketEvents.UPDATE_LEAD,
  SocketEvents.MESSAGE_REACTION_UPDATED,
  SocketEvents.VIEWS_COUNT_CHANGED,
  SocketEvents.NEW_CONVERSATION_STARTED,
  SocketEvents.CONVERSATIONS_PROPS_UPDATED,
  SocketEvents.CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID,
  SocketEvents.CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID,
  SocketEvents.CONVERSATIONS_ARCHIVED_UPDATE,
  SocketEvents.USER_UNREAD_MESSAGES_COUNT_CONVERSATION,
  SocketEvents.CONVERSATIONS_TRANSFERRED,
  SocketEvents.CONVERSATION_BULK_TAGS_UPDATE,
  SocketEvents.CONVERSATION_TAGS_UPDATED,
  SocketEvents.AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION,
  SocketEvents.AGENT_PROPERTIES_UPDATED,
  SocketEvents.CONVERSATIONS_MERGED,
];

/** What goes into a slice of its own. */
const PRESENCE = {
  [SocketEvents.COOKIE_STATUS_CHANGED]: changeCookieOnlineStatus,
  [SocketEvents.OPERATOR_VIEWING]: handleViewingStatus,
  [SocketEvents.OPERATOR_TYPING]: handleTypingStatus,
  [SocketEvents.CUSTOMER_TYPING]: updateTypingEvent,
};

/** While the connection stays away, the lists load again so often, and not with each attempt. */
const AWAY_REFRESH_MS = 30_000;

/** Between two times that what was missed is loaded: longer with each, for as long as the connection comes and goes. */
const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;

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
  let isPausing = false;
  let pause = FIRST_PAUSE_MS;
  // Only while it stands does nothing more get lost: what was loaded before may lack the last events.
  const catchUp = () => {
    if (!mayLackEvents || isPausing || !connection?.connected) return;
    mayLackEvents = false;
    isPausing = true;
    setTimeout(() => {
      isPausing = false;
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
  });

  for (const eventType of RELAYED) {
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
