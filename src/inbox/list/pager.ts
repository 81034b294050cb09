import { CONVERSATION_FETCH_ERROR, type InboxTab, type SortingType } from "@/foundation/constants";
import { createTurns } from "@/foundation/newestRequest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { FilterCondition } from "@/foundation/records/view";
import { renderToast } from "@/foundation/toasts";
import { getConversationService } from "@/services/session/session";
import { keepUnchanged } from "@/store/keepUnchanged";
import type { ConversationMap, Conversations, InboxConversation } from "../conversationMap";
import { inboxQuery } from "../listQuery";

const PAGE_SIZE = 10;
const LARGEST_PAGE = 50;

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

/**
 * How far the service's list has been read. The number of rows does not tell: live events add some that
 * stand further down in that list, or not in it at all.
 */
interface Place {
  count: number;
  /** The conversations as they were then. */
  seen: Conversations;
}

const START: Place = { count: 0, seen: {} };

/** Loads the pages of one list into the map, one after the other. */
export function createPager(map: ConversationMap, show: (paging: Paging) => void) {
  let scope: Scope | undefined;
  let paging: Paging = { isLoading: false, hasFailed: false };
  /** After this many rows the service had nothing more. */
  let end: number | undefined;
  let place = START;
  const beginRefresh = createTurns();

  function tell(next: Paging): void {
    paging = next;
    // In one drawing with the rows, of which the map tells in the next frame.
    requestAnimationFrame(() => show(paging));
  }

  /** Adds the next page. Reading some of the list twice does no harm; passing over any does. */
  async function readOn(asked: Scope) {
    const from = place;
    const seen = { ...map.get() };
    // Any change may have taken one out of what was read, and all behind it have moved up.
    const moved = countListed(from.seen, asked, (one) => seen[one.id] !== one);
    const back = Math.min(moved, from.count);
    const count = from.count - back;
    const page = await request(asked, count, Math.min(LARGEST_PAGE, PAGE_SIZE + back));
    if (asked !== scope) return undefined;

    // One that has gone meanwhile may have gone before the service counted: then this is read again.
    const hasShifted =
      count > 0 && countListed(seen, asked, (one) => hasLeft(one, map.get()[one.id])) > 0;
    const added = addPage(map, page);
    for (const { id } of page) seen[id] ??= map.get()[id] ?? { id };
    if (place === from) place = { count: hasShifted ? count : count + page.length, seen };
    return { count, first: page[0]?.id, added };
  }

  /** A page of known conversations would leave the list standing. False where no more are to come. */
  async function readToNews(asked: Scope): Promise<boolean> {
    let read = await readOn(asked);
    while (read?.first && !read.added) {
      const last = read;
      read = await readOn(asked);
      // The service gives one page whatever it is asked.
      if (read && read.first === last.first && read.count > last.count && !read.added) return false;
    }
    return Boolean(read?.added);
  }

  async function load(rows: number): Promise<void> {
    if (!scope || paging.isLoading) return;
    const asked = scope;
    tell({ isLoading: true, hasFailed: false });

    let hasFailed = false;
    try {
      const hasMore = await readToNews(asked);
      if (asked === scope && !hasMore) end = rows;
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
      place = START;
      if (next) flushConversationsForStatus(map, next.status);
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
      const before = { ...map.get() };
      const size = Math.min(LARGEST_PAGE, Math.max(PAGE_SIZE, rows));
      const page = await request(asked, 0, size);
      if (asked !== scope || !isNewest()) return;
      end = undefined;
      if (page.length)
        place = { count: page.length, seen: replaceConversations(map, before, page) };
      tell({ ...paging, hasFailed: false });
    },
  };
}

async function request(scope: Scope, count: number, size: number): Promise<ConversationRecord[]> {
  return (await getConversationService(inboxQuery({ ...scope, count, size }))) || [];
}

function countListed(
  conversations: Conversations,
  { status }: Scope,
  test: (one: InboxConversation) => boolean,
): number {
  return Object.values(conversations).filter((one) => one.status === status && test(one)).length;
}

const hasLeft = (before: InboxConversation, now?: InboxConversation) =>
  !now || now.status !== before.status || now.isArchived !== before.isArchived;

/** What the map has already is newer than the page: live events keep it up to date. Gives how many are new. */
function addPage(map: ConversationMap, page: ConversationRecord[]): number {
  const unknown = page.filter(({ id }) => !(id in map.get()));
  map.update((conversations) => {
    for (const record of unknown) conversations[record.id] = record;
  });
  return unknown.length;
}

/**
 * Puts a page in the place of what was there `before` it was asked for. What has come, changed or gone
 * since may be newer than the page, and stays so. Gives the page's own records.
 */
function replaceConversations(
  map: ConversationMap,
  before: Conversations,
  page: ConversationRecord[],
): Conversations {
  const now = { ...map.get() };
  const records = page.map((record) => keepUnchanged(before[record.id], record));
  map.update((conversations) => {
    for (const id in before) if (now[id] === before[id]) delete conversations[id];
    for (const record of records) {
      const { id } = record;
      if (now[id] === before[id]) conversations[id] = record;
      else if (now[id]) conversations[id] = { ...record, ...changedFields(before[id], now[id]) };
    }
  });
  return Object.fromEntries(records.map((record) => [record.id, record]));
}

function changedFields(before: object | undefined, now: object): Partial<InboxConversation> {
  const old = new Map(Object.entries(before ?? {}));
  return Object.fromEntries(Object.entries(now).filter(([name, value]) => value !== old.get(name)));
}

function flushConversationsForStatus(map: ConversationMap, status: string): void {
  const old = Object.values(map.get()).filter((conversation) => conversation.status === status);
  map.update((conversations) => {
    for (const { id } of old) delete conversations[id];
  });
}
