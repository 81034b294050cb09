/*
 * Finds, sorts, pages and counts conversations for the list and its views. The requests share
 * find, which checks the filters and the agent's permission and leaves the matching to
 * findConversations. The list then narrows by status, sorts and cuts out a page, while the counts
 * go through countOpen or are grouped by status. Nothing is stored here, so each request works it
 * out anew.
 */
import type { ConversationRecord } from "../../src/foundation/records/conversation";
import type { FilterCondition } from "../../src/foundation/records/view";
import { done, Problem } from "../answers.ts";
import { findConversations } from "../filters.ts";
import { type Body, type Call, checkFields, type Row } from "../rows.ts";

const PAGE = 10;
const SORT_KEYS = ["lastMessageTime", "updatedAt", "lastUserMessageTime", "priority"] as const;

/** The conversation list and the numbers beside views and tabs. */
export const conversationRows: Row[] = [
  {
    method: "POST",
    path: "helpdesk-agent/views/conversations",
    body: ["filters"],
    answer(call) {
      const query = call.body.filters as Body;
      checkFields("conversation query", query, [
        ...["status", "sortKey", "sortOrder", "assignee", "count", "moreFilters", "otherFilters"],
        ...["searchQuery", "searchType", "statusViewFilter", "permissionFilters", "size?"],
        "isSearchbarOpen",
      ]);
      // An empty status lets conversations of any status through.
      const status = query.statusViewFilter;
      const found = find(call, query.otherFilters, query.permissionFilters).filter(
        (conversation) => !status || conversation.status === status,
      );
      // "count" is how many conversations to skip. With 10 and no size, the slice runs from 10 up
      // to 20, and past the end it is simply shorter or empty.
      const from = Number(query.count);
      // Sorting has to come before the cut, or the pages would not follow on from each other.
      return sort(found, query).slice(from, from + Number(query.size ?? PAGE));
    },
  },
  {
    method: "POST",
    path: "helpdesk-agent/views/counts",
    body: ["filters", "permissionFilters"],
    answer: (call) => ({ count: countOpen(call, call.body.filters) }),
  },
  {
    method: "POST",
    path: "helpdesk-agent/views/counts/byStatus",
    body: ["filters", "status", "permissionFilters"],
    answer(call) {
      const found = find(call, call.body.filters, call.body.permissionFilters);
      // A conversation without a status falls under the key "". A status that no conversation has
      // gets no bucket, not a zero.
      const buckets = Object.entries(Object.groupBy(found, ({ status = "" }) => status));
      return { buckets: buckets.map(([key, list = []]) => ({ key, doc_count: list.length })) };
    },
  },
  {
    method: "POST",
    path: "helpdesk-agent/multiple-views/counts",
    body: ["viewsList", "permissionFilters"],
    answer(call) {
      const views = call.body.viewsList as { id: string; filters: unknown }[];
      // The views are counted one by one under the same permissionFilters, and the answer is keyed
      // by view id.
      return done(
        Object.fromEntries(views.map((view) => [view.id, countOpen(call, view.filters)])),
      );
    },
  },
];

function find({ workspace, agent, state }: Call, conditions: unknown, permission: unknown) {
  if (!Array.isArray(conditions)) throw new Problem("The filters are not a list");
  const { agentIds } = permission as Body;
  // agentIds may be a single id or a list, and wrapping it and flattening makes both a list.
  if (![agentIds].flat().includes(agent.id)) {
    throw new Problem("permissionFilters do not name the signed-in agent");
  }
  return findConversations(workspace, agent, conditions as FilterCondition[], state.clock.now());
}

/** Views count what is open, unless they ask for another status themselves. */
function countOpen(call: Call, filters: unknown): number {
  // Runs first because it rejects filters that are not a list, which the cast below relies on.
  // With three open conversations and two others found, the count is 3, or 5 if a filter names the
  // status.
  const found = find(call, filters, call.body.permissionFilters);
  const asksForStatus = (filters as FilterCondition[]).some(
    ({ property }) => property === "status",
  );
  return found.filter(({ status }) => asksForStatus || status === "OPEN").length;
}

/**
 * Returns a new array. An unknown sort key is a Problem, and an order other than "asc" means
 * descending.
 */
function sort(found: ConversationRecord[], { sortKey, sortOrder }: Body): ConversationRecord[] {
  const key = SORT_KEYS.find((one) => one === sortKey);
  if (!key) throw new Problem(`Conversations are not sorted by "${sortKey}"`);
  const direction = sortOrder === "asc" ? 1 : -1;
  return found.toSorted(
    (a, b) => direction * compare(a[key], b[key]) || compare(b.lastMessageTime, a.lastMessageTime),
  );
}

/**
 * A missing value counts as "", which sorts before other text and before positive numbers. It
 * therefore comes first when ascending and last when descending.
 */
const compare = (a: string | number = "", b: string | number = "") => (a < b ? -1 : a > b ? 1 : 0);
