import { CONVERSATION_FETCH_ERROR, type InboxTab, type SortingType } from "@/foundation/constants";
import { createTurns } from "@/foundation/newestRequest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { FilterCondition } from "@/foundation/records/view";
import { takeNewer } from "@/foundation/takeNewer";
import { renderToast } from "@/foundation/toasts";
import { keepUnchanged } from "@/store/keepUnchanged";
import type { ConversationMap, Conversations } from "../conversationMap";
import { inboxQuery } from "../listQuery";
import { placeIn } from "../live/listMembership";
import { PAGE_SIZE, requestPage, takeFirstPage } from "./firstPage";
import { type Edge, edgeAfter } from "./rows";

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
  /** No page has come yet. */
  isUnread?: boolean;
  /** Missing where nothing is known to follow on the rows. */
  edge?: Edge;
}

/**
 * How far the service's list has been read. The number of rows does not tell: live events add some that
 * stand further down in that list, or not in it at all.
 */
interface Place {
  count: number;
  /** What has been read without a gap, by id: the rank that each had then. */
  ranks: Map<string, string>;
  edge?: Edge;
  /** The service has no more. */
  isWhole: boolean;
}

interface Reading {
  page: ConversationRecord[];
  /** The service has no more. */
  isShort: boolean;
}

const startOfList = (): Place => ({ count: 0, ranks: new Map(), isWhole: false });

/** Loads the pages of one list into the map, one after the other. */
export function createPager(map: ConversationMap, show: (paging: Paging) => void) {
  let scope: Scope | undefined;
  let paging: Paging = { isLoading: false, hasFailed: false };
  /** After this many rows the service had nothing more. */
  let end: number | undefined;
  let place = startOfList();
  const beginRefresh = createTurns();

  function note(next: Omit<Paging, "edge">): void {
    const edge = place.isWhole ? undefined : place.edge;
    paging = { ...next, isUnread: place.count === 0, edge };
  }

  function tell(next: Omit<Paging, "edge">): void {
    note(next);
    // In one drawing with the rows, of which the map tells in the next frame.
    requestAnimationFrame(() => show(paging));
  }

  /**
   * Conversations leave the service's list at any time, some without a live event, and all behind them
   * move up. So a page begins within what has been read, and counts only if it does. Gives nothing once
   * nobody wants it any more.
   */
  async function readAfter(
    from: Place,
    length: number,
    asked: Scope,
    isWanted: () => boolean,
  ): Promise<Reading | undefined> {
    for (let overlap = 1; ; overlap *= 4) {
      const count = Math.max(0, from.count - overlap);
      const size = Math.min(LARGEST_PAGE, length + from.count - count);
      const page = await requestPage(queryOf(asked, count, size));
      if (asked !== scope || !isWanted()) return undefined;
      if (count === 0 || page.some((one) => from.ranks.get(one.id) === rankOf(one))) {
        advance(from, asked, count, page, size);
        return { page, isShort: from.isWhole };
      }
    }
  }

  async function readOn(asked: Scope): Promise<Reading> {
    const from = place;
    const reading = await readAfter(from, PAGE_SIZE, asked, () => place === from);
    if (reading) return reading;
    // A refresh has come between.
    return asked === scope ? readOn(asked) : { page: [], isShort: true };
  }

  /** A page of known conversations would leave the list standing. False where no more are to come. */
  async function readToNews(asked: Scope): Promise<boolean> {
    const passed = new Set<string>();
    for (;;) {
      const before = { ...map.get() };
      const { page, isShort } = await readOn(asked);
      if (addPage(map, before, page, asked)) return true;
      // The second is a service that gives one page whatever it is asked.
      if (isShort || page.every(({ id }) => passed.has(id))) return false;
      for (const { id } of page) passed.add(id);
    }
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
    if (asked === scope) tell({ isLoading: false, hasFailed });
  }

  return {
    /** Starts anew with the first page of another scope; without one, nothing is loaded any more. */
    async open(next: Scope | undefined) {
      scope = next;
      end = undefined;
      place = startOfList();
      if (next) flushConversationsForStatus(map, next);
      const page = next && takeFirstPage(queryOf(next, 0, PAGE_SIZE));
      if (page) {
        advance(place, next, 0, page, PAGE_SIZE);
        addPage(map, map.get(), page, next);
        // At once: the screen's first frame has the rows in it.
        note({ isLoading: false, hasFailed: false });
        show(paging);
        return;
      }
      // The agent waits for this list, and not for what the service still owes the one before.
      tell({ isLoading: false, hasFailed: false });
      await load(0);
    },
    async loadMore(rows: number) {
      if (rows !== end) await load(rows);
    },
    /**
     * Gets the rows anew without taking them away meanwhile. All of them, however many: the phone does
     * this whenever the agent comes back to the app, maybe to a row far down or to a selection.
     */
    async refresh(rows: number) {
      if (!scope) return;
      const asked = scope;
      const isNewest = beginRefresh();
      const before = { ...map.get() };
      const records = new Map<string, ConversationRecord>();
      const next = startOfList();
      let wanted = rows;
      for (let isOver = false; !isOver; ) {
        const { size } = records;
        const length = Math.max(PAGE_SIZE, wanted - size);
        const reading = await readAfter(next, length, asked, isNewest).catch((failure) => {
          // The rows behind those that have come stay as they are.
          const known = Object.entries(before).filter(([id]) => records.has(id));
          if (asked === scope && isNewest())
            replaceConversations(map, Object.fromEntries(known), [...records.values()], asked);
          throw failure;
        });
        if (!reading) return;
        for (const one of reading.page) records.set(one.id, one);
        // Those that have come in have moved the others down.
        const first = [...records.keys()].slice(0, rows);
        wanted = rows + first.filter((id) => !(id in before)).length;
        isOver = reading.isShort || records.size >= wanted || records.size === size;
      }
      end = undefined;
      replaceConversations(map, before, [...records.values()], asked);
      place = next;
      tell({ ...paging, hasFailed: false });
    },
  };
}

const queryOf = (scope: Scope, count: number, size: number) =>
  inboxQuery({ ...scope, count, size });

/** While these stay, a conversation keeps its place among the others, in every order. */
function rankOf(conversation: ConversationRecord): string {
  const { lastMessageTime, lastUserMessageTime, priority, updatedAt } = conversation;
  return [lastMessageTime, lastUserMessageTime, priority, updatedAt].join();
}

function advance(
  place: Place,
  { sortBy }: Scope,
  count: number,
  page: ConversationRecord[],
  size: number,
): void {
  place.count = count + page.length;
  place.isWhole = page.length < size;
  place.edge = edgeAfter(place.edge, page, sortBy);
  for (const one of page) place.ranks.set(one.id, rankOf(one));
}

/**
 * What the list has already is newer than the page: live events keep it up to date. What the map has for
 * other lists gives way, unless it has changed since the page was asked for. Gives how many rows are new.
 */
function addPage(
  map: ConversationMap,
  before: Conversations,
  page: ConversationRecord[],
  scope: Scope,
): number {
  const isListed = placeIn(scope);
  const added = map.latest(page).filter((record) => {
    const known = map.get()[record.id];
    return !known || (known === before[record.id] && !isListed(known));
  });
  map.updateFromLists((conversations) => {
    for (const record of added) conversations[record.id] = record;
  });
  return added.filter(isListed).length;
}

/**
 * Puts a page in the place of what was there `before` it was asked for. What has come, changed or gone
 * since may be newer than the page, and stays so.
 */
function replaceConversations(
  map: ConversationMap,
  before: Conversations,
  page: ConversationRecord[],
  scope: Scope,
): void {
  const isListed = placeIn(scope);
  const now = { ...map.get() };
  const records = map.latest(page).map((record) => keepUnchanged(before[record.id], record));
  map.updateFromLists((conversations) => {
    for (const id in before)
      if (now[id] === before[id] && !map.isNewTo(isListed, id)) delete conversations[id];
    for (const record of records) {
      const { id } = record;
      if (now[id] === before[id]) conversations[id] = record;
      else if (now[id]) conversations[id] = takeNewer(before[id], now[id], record);
    }
  });
}

function flushConversationsForStatus(map: ConversationMap, scope: Scope): void {
  const isListed = placeIn(scope);
  const old = Object.values(map.get()).filter(
    ({ id, status }) => status === scope.status && !map.isNewTo(isListed, id),
  );
  map.updateFromLists((conversations) => {
    for (const { id } of old) delete conversations[id];
  });
}
