import { createAction } from "@reduxjs/toolkit";
import { STATUS_TYPE_OPEN_VALUE } from "@/foundation/constants";
import { returnName } from "@/foundation/people";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { Conversation } from "@/services/models/conversation";
import { fetchConversationsOf } from "@/services/models/inboxConversation";
import { Message } from "@/services/models/message";
import { customerChanged } from "../editor/drafts";
import { ownerOf } from "../editor/owner";
import { unsentByConversation } from "../editor/unsent";
import { type LiveEvent, relayEvent } from "../live/liveEvents";
import { agentOf } from "../session/agent";
import type { AppDispatch, RootState, Thunk } from "../store";

/**
 * A conversation has become part of another one. Whoever keeps something that the agent has written
 * there, under way, failed or not yet sent, keeps it for the other one from now on.
 */
export const conversationMoved = createAction<{ owner: string; from: string; to: string }>(
  "conversations/conversationMoved",
);

/** The service no longer has it, and nobody knows where its messages are. */
export const conversationLost = createAction<string>("conversations/conversationLost");

export interface Successors {
  /** What conversations have become part of since the app was started; the empty text where nobody knows. */
  successors: Record<string, string>;
}

/** The conversation in which that of an id goes on: mostly itself. */
export const idNow = ({ successors }: Successors, id: string): string => successors[id] || id;

/** By whom a conversation is found again that has become part of another one. */
export interface Customer {
  id?: string;
  /** By which the news that a visitor has signed in names them. */
  cookieId?: string;
  type?: string;
  name: string;
  /** The time of their last message there, which stands in the other conversation too. */
  hasWrittenAt?: number;
}

export const customerOf = ({
  creator,
  cookieId,
  lastUserMessageTime,
}: Partial<ConversationRecord>): Customer => ({
  id: creator?.id || cookieId,
  type: creator?.type,
  name: returnName(creator).trim() || "the customer",
  ...(cookieId && { cookieId: String(cookieId) }),
  ...(lastUserMessageTime && { hasWrittenAt: Number(lastUserMessageTime) }),
});

const mergingHere = new Set<string>();

/** Whether this app makes it part of another one now. It knows the result itself: the live event is for others. */
export const isMergingHere = (id: string): boolean => mergingHere.has(id);

/** Whether there is anything to be taken along, or a screen that must not stay. */
function concerns(state: RootState, id: string): boolean {
  return (
    state.editor.customers[id]?.owner === ownerOf(state) || unsentByConversation(state).has(id)
  );
}

/** The live event names only what has gone. Where nobody can be asked, a later look tells. */
const followMerged =
  (gone: string[]): Thunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const owner = ownerOf(getState());
    const follow = async (from: string) => {
      const to = await findSuccessor(from, getState().editor.customers[from]);
      if (ownerOf(getState()) !== owner) return;
      dispatch(to ? conversationMoved({ owner, from, to }) : conversationLost(from));
    };
    const { successors } = getState().conversations;
    const left = gone.filter(
      (id) => !successors[id] && !isMergingHere(id) && concerns(getState(), id),
    );
    return Promise.allSettled(left.map(follow));
  };

/** Each one costs a request. */
const HISTORIES_READ = 5;

/**
 * What a conversation has become part of holds its messages. It may have been closed since, and the customer
 * have begun another one. Where no history tells, it is the one that was changed last.
 */
export async function findSuccessor(
  from: string,
  customer?: Customer,
): Promise<string | undefined> {
  if (!customer?.id) return undefined;
  let latest: string | undefined;
  const seen = new Set([from]);
  for (const status of [STATUS_TYPE_OPEN_VALUE, "ALL"]) {
    const page = await fetchConversationsOf(customer, 0, undefined, status);
    const others = (page?.conversation ?? [])
      .filter(({ id }) => !seen.has(id))
      .sort((one, other) => Number(other.updatedAt) - Number(one.updatedAt));
    latest ??= others[0]?.id;
    if (latest && !customer.hasWrittenAt) return latest;
    for (const { id } of others.slice(0, HISTORIES_READ)) {
      seen.add(id);
      const history = await Message.getMessages({ conversationId: id });
      if (history.some(({ createdAt }) => Number(createdAt) === customer.hasWrittenAt)) return id;
    }
  }
  return latest;
}

/** What the store itself makes of live events, whichever screens are open. */
export function hearOfMerges(dispatch: AppDispatch, { eventType, eventData }: LiveEvent): void {
  const changeCustomer = (ids: string[], creator?: CreatorRecord) =>
    creator && dispatch(customerChanged({ ids, customer: customerOf({ creator }) }));
  if (eventType === "CONVERSATIONS_MERGED")
    dispatch(followMerged(eventData.mergeableConversationIds ?? []));
  else if (eventType === "CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID")
    changeCustomer([String(eventData.cookieId)], eventData.newCreator);
  else if (eventType === "CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID")
    changeCustomer(eventData.personIds ?? [], eventData.newCreator);
}

/** A merge during an outage tells nobody. Whoever hears of merges hears it now, if there was one. */
export const askAfter =
  (id: string): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const owner = ownerOf(getState());
    // Another workspace has never had it.
    if (!concerns(getState(), id) || (await Conversation.getConversationById(id))) return;
    if (ownerOf(getState()) !== owner) return;
    const eventData = { mergeableConversationIds: [id] };
    dispatch(relayEvent({ eventType: "CONVERSATIONS_MERGED", eventData }));
  };

/** For the beginning of a session, and for when the connection is back. */
export const askAfterUnsent = (): Thunk<Promise<unknown>> => (dispatch, getState) =>
  Promise.allSettled(
    [...unsentByConversation(getState()).keys()].map((id) => dispatch(askAfter(id))),
  );

/**
 * Makes one conversation of several, and gives it as it is then: nothing where only that cannot be loaded.
 * A merge is sent once and cannot be taken back, so those that a colleague has closed meanwhile stay out.
 */
export const mergeConversations =
  (
    master: Pick<ConversationRecord, "id" | "creator" | "cookieId">,
    others: string[],
  ): Thunk<Promise<ConversationRecord | undefined>> =>
  async (dispatch, getState) => {
    const owner = ownerOf(getState());
    const { operatorId } = agentOf(getState());
    const page = await fetchConversationsOf(customerOf(master), 0, 1, "ALL");
    const open = page?.allConversationId ?? [];
    const taken = others.filter((id) => open.includes(id));
    const merged = taken.length ? taken : others;
    for (const id of merged) mergingHere.add(id);
    try {
      const result = await merge(master.id, open.includes(master.id) ? taken : [], operatorId)
        // Perhaps only the answer got lost, now or the last time: then no further try can succeed.
        .catch(async (failure) => {
          const found = await resultOf(master.id, merged);
          if (!found) throw failure;
          return found;
        });
      for (const from of merged) dispatch(conversationMoved({ owner, from, to: master.id }));
      return result;
    } catch (failure) {
      // A colleague may have been faster.
      for (const id of merged) dispatch(askAfter(id)).catch(() => {});
      throw failure;
    } finally {
      for (const id of merged) mergingHere.delete(id);
    }
  };

async function merge(
  masterConversationId: string,
  mergeableConversationIds: string[],
  operatorId: string,
): Promise<ConversationRecord | undefined> {
  if (!mergeableConversationIds.length) throw new Error("Nothing is left to be merged");
  const merged = await Conversation.mergeConversations({
    masterConversationId,
    mergeableConversationIds,
    operatorId,
  });
  if (!merged?.id) throw new Error("The service has merged nothing");
  return (await Conversation.getConversationById(merged.id).catch(() => null)) ?? undefined;
}

/** The conversation that stays, if the others have gone. */
async function resultOf(masterId: string, otherIds: string[]) {
  const find = (id: string) => Conversation.getConversationById(id);
  try {
    const [master, ...others] = await Promise.all([masterId, ...otherIds].map(find));
    return others.length && others.every((one) => !one) ? (master ?? undefined) : undefined;
  } catch {
    return undefined;
  }
}
