import type { ConversationRecord } from "@/foundation/records/conversation";
import { getSession } from "@/foundation/storeAccess";
import { getConversationService } from "@/services/session/session";
import { Socket } from "@/store/live/socket";
import { refreshData } from "@/store/session/systemSlice";
import { noteFirstPage } from "@/store/startup/startup";
import type { AppStore } from "@/store/store";
import { determineActiveTabInitialValue, listOfTab } from "../header/statusTabs";
import { type ConversationListQuery, inboxQuery } from "../listQuery";

export const PAGE_SIZE = 10;

interface AheadOfTime {
  key: string;
  page: Promise<ConversationRecord[]>;
  /** The page, once it has come. */
  rows?: ConversationRecord[];
  /** False when a live event has come since, which may change any list: nobody was there to hear it. */
  isComplete: () => boolean;
  /** For when the list has it. */
  catchUp: () => void;
}

let ahead: AheadOfTime | undefined;

const keyOf = (query: ConversationListQuery) => {
  const { operatorId, tenantId } = getSession() || {};
  return JSON.stringify([operatorId, tenantId, query]);
};

/**
 * Asks for what the inbox will show first, while its screen is still to be drawn: a slow phone takes as
 * long for that as the service for its answer.
 */
export function askForFirstPage({ getState, dispatch }: AppStore): void {
  const { auth, startup, filters, webhookEvent } = getState();
  if (!auth.token || !auth.config || !startup.isAppLoaded) return;
  const { selectedView: view, selectedFilters, sortBy } = filters;
  const tab = determineActiveTabInitialValue(auth.currentUser.activeTabFilterType, view);
  const scope = { ...listOfTab(tab, view), filters: selectedFilters, sortBy };
  const query = inboxQuery({ ...scope, count: 0, size: PAGE_SIZE });
  const page = getConversationService(query);
  let isUnwatched = false;
  const asked: AheadOfTime = {
    key: keyOf(query),
    page,
    isComplete: () => getState().webhookEvent === webhookEvent,
    // An answer from before the connection may lack what was written until that stood.
    catchUp: () => isUnwatched && onceConnected(() => dispatch(refreshData())),
  };
  page.then(
    (rows) => {
      isUnwatched = !Socket.socket?.connected;
      noteFirstPage(rows);
      asked.rows = rows;
    },
    // Its failure is the list's to tell.
    () => {},
  );
  ahead = asked;
}

function onceConnected(act: () => void): void {
  // In a turn of its own, when the list has taken its rows.
  if (Socket.socket?.connected) setTimeout(act);
  else Socket.socket?.once("connect", act);
}

/** The page that was asked for ahead of time, if it is that and has come with rows: they need no wait. */
export function takeFirstPage(query: ConversationListQuery): ConversationRecord[] | undefined {
  if (!ahead?.rows?.length || ahead.key !== keyOf(query) || !ahead.isComplete()) return undefined;
  const { rows, catchUp } = ahead;
  ahead = undefined;
  catchUp();
  return rows;
}

/** A page of the service's list: the one that was asked for ahead of time, if it is that, or a new one. */
export async function requestPage(query: ConversationListQuery): Promise<ConversationRecord[]> {
  const asked = ahead;
  ahead = undefined;
  const isAhead = asked?.key === keyOf(query) && asked.isComplete();
  const page = await (isAhead ? asked.page : getConversationService(query));
  if (isAhead) asked.catchUp();
  // An answer without a list is no word that there is nothing.
  if (!Array.isArray(page)) throw new Error("The service sent no conversations");
  return page;
}
