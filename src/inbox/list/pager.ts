import { CONVERSATION_FETCH_ERROR, type InboxTab, type SortingType } from "@/foundation/constants";
import { createTurns } from "@/foundation/newestRequest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { FilterCondition } from "@/foundation/records/view";
import { renderToast } from "@/foundation/toasts";
import { getConversationService } from "@/services/session/session";
import { keepUnchanged } from "@/store/keepUnchanged";
import type { ConversationMap } from "../conversationMap";
import { inboxQuery } from "../listQuery";

const PAGE_SIZE = 10;
const LARGEST_REFRESH = 50;

/** What the agent looks at. Pages that were asked for another scope bring nothing. */
export interface Scope {
  status: string;
  tab: InboxTab;
  filters: FilterCondition[];
  sortBy: SortingType;
}

export interface Paging {
  isLoading: boolean;
  /** The last page did not come. */
  hasFailed: boolean;
}

/** Loads the pages of one list into the map, one after the other. */
export function createPager(map: ConversationMap, show: (paging: Paging) => void) {
  let scope: Scope | undefined;
  let paging: Paging = { isLoading: false, hasFailed: false };
  /** After this many rows the service had nothing more. */
  let end: number | undefined;
  const beginRefresh = createTurns();

  function tell(next: Paging): void {
    paging = next;
    // In one drawing with the rows, of which the map tells in the next frame.
    requestAnimationFrame(() => show(paging));
  }

  async function load(count: number): Promise<void> {
    if (!scope || paging.isLoading) return;
    const asked = scope;
    tell({ isLoading: true, hasFailed: false });
    if (count === 0) flushConversationsForStatus(map, asked.status);

    let hasFailed = false;
    try {
      const page = await request(asked, count, PAGE_SIZE);
      if (asked === scope) {
        addPage(map, page);
        if (!page.length) end = count;
      }
    } catch {
      hasFailed = asked === scope;
      if (hasFailed) renderToast(CONVERSATION_FETCH_ERROR);
    }
    tell({ isLoading: false, hasFailed });
    if (asked !== scope) await load(0);
  }

  return {
    /** Starts anew with the first page of another scope; without one, nothing is loaded any more. */
    async open(next: Scope | undefined) {
      scope = next;
      end = undefined;
      await load(0);
    },
    async loadMore(rows: number) {
      if (rows !== end) await load(rows);
    },
    /** Gets the rows anew without taking them away meanwhile. */
    async refresh(rows: number) {
      if (!scope) return;
      const asked = scope;
      const isNewest = beginRefresh();
      const known = Object.keys(map.get());
      const size = Math.min(LARGEST_REFRESH, Math.max(PAGE_SIZE, rows));
      const page = await request(asked, 0, size);
      if (asked !== scope || !isNewest()) return;
      end = undefined;
      replaceConversations(map, known, page);
      tell({ ...paging, hasFailed: false });
    },
  };
}

async function request(scope: Scope, count: number, size: number): Promise<ConversationRecord[]> {
  return (await getConversationService(inboxQuery({ ...scope, count, size }))) || [];
}

/** What the map has already is newer than the page: live events keep it up to date. */
function addPage(map: ConversationMap, page: ConversationRecord[]): void {
  map.update((conversations) => {
    for (const record of page) if (!(record.id in conversations)) conversations[record.id] = record;
  });
}

/** Only what was `known` when the page was asked for can be gone; the rest has come since. */
function replaceConversations(
  map: ConversationMap,
  known: string[],
  page: ConversationRecord[],
): void {
  if (!page.length) return;
  const records = page.map((record) => keepUnchanged(map.get()[record.id], record));
  map.update((conversations) => {
    for (const id of known) delete conversations[id];
    for (const record of records) conversations[record.id] = record;
  });
}

function flushConversationsForStatus(map: ConversationMap, status: string): void {
  const old = Object.values(map.get()).filter((conversation) => conversation.status === status);
  map.update((conversations) => {
    for (const { id } of old) delete conversations[id];
  });
}
