import { current, isDraft } from "@reduxjs/toolkit";
import { createDraft, finishDraft } from "immer";
import { useState } from "react";
import { readTime } from "@/foundation/dates";
import type { UpdateConversations } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { isSameValue, takeNewer } from "@/foundation/takeNewer";

/** A conversation of the inbox, with the marks that only this phone sets. */
export interface InboxConversation extends ConversationRecord {
  isClosingConversation?: boolean;
  isArchivingConversation?: boolean;
}

export type Conversations = Readonly<Record<string, InboxConversation>>;

/**
 * The inbox's conversations by id, of every status that its lists have loaded or that a live event has
 * announced. Lists, row and bulk actions, live events and the conversation screen all change this one.
 */
export interface ConversationMap {
  /**
   * The latest, also right after a change and between two drawings. It is one object for good, since
   * a copy of thousands at every event would be felt; each conversation in it is replaced by another
   * when it changes, so a component selects one: `useObservable(map, (all) => all[id])`.
   */
  get(): Conversations;
  /** Changes it in place; conversations that are not touched keep their identity. */
  update: UpdateConversations;
  /** The same for what the service's lists say: they follow a change a little later. */
  updateFromLists: UpdateConversations;
  /** A page of a list, with what `update` has changed in the last seconds. */
  latest: (page: ConversationRecord[]) => InboxConversation[];
  /** Whether `update` has brought a conversation into a list in the last seconds, which may not have it yet. */
  isNewTo: (isListed: (conversation: ConversationRecord) => boolean, id: string) => boolean;
  /**
   * Tells once a frame, however many changes there were, which conversations they were about, and whether
   * any came by `update`.
   */
  subscribe(listener: Listener): () => void;
}

type Listener = (changed: ReadonlySet<string>, isNews: boolean) => void;

/** Either is missing where the conversation was not known, or is there no more. */
interface Change {
  before?: InboxConversation;
  now?: InboxConversation;
}

/**
 * For so long the helpdesk's lists and counts may lack a change. For another service, close a few
 * conversations and ask for their list until they are gone: the longest time, and some more.
 */
export const LIST_LAG_MS = 5000;

export function createConversationMap(): ConversationMap {
  const conversations: Record<string, InboxConversation> = Object.create(null);
  const listeners = new Set<Listener>();
  let changed = new Set<string>();
  let isNews = false;
  /** The changes of the last seconds, by conversation. */
  const recent = new Map<string, Change[]>();

  function noteChange(id: string, now?: InboxConversation) {
    isNews = true;
    const changes = recent.get(id) ?? [];
    recent.set(id, changes);
    changes.push({ before: conversations[id] ?? changes.at(-1)?.now, now });
    setTimeout(() => {
      changes.shift();
      if (!changes.length) recent.delete(id);
    }, LIST_LAG_MS);
  }

  function tell() {
    const told = [changed, isNews] as const;
    changed = new Set();
    isNews = false;
    for (const listener of listeners) listener(...told);
  }

  function note(id: string) {
    if (!listeners.size) return;
    if (!changed.size) requestAnimationFrame(tell);
    changed.add(id);
  }

  function edit(change: Parameters<UpdateConversations>[0], noteNews: typeof noteChange) {
    const drafts = new Map<string, InboxConversation>();
    const put = (id: string, conversation: InboxConversation) => {
      noteNews(id, conversation);
      conversations[id] = conversation;
      note(id);
    };
    const editor = new Proxy(conversations, {
      get(_, id: string) {
        const conversation = conversations[id];
        if (!conversation) return undefined;
        const draft = drafts.get(id) ?? createDraft(conversation);
        drafts.set(id, draft);
        return draft;
      },
      set(_, id: string, record: InboxConversation) {
        put(id, withoutDrafts(record));
        drafts.delete(id);
        return true;
      },
      deleteProperty(_, id: string) {
        noteNews(id);
        if (id in conversations) note(id);
        drafts.delete(id);
        return delete conversations[id];
      },
    });
    change(editor);
    for (const [id, draft] of drafts) {
      const conversation = finishDraft(draft);
      const before = conversations[id];
      if (conversation !== before) put(id, withTimeOfChange(before, conversation));
    }
  }

  return {
    get: () => conversations,
    update: (change) => edit(change, noteChange),
    updateFromLists: (change) => edit(change, () => {}),
    latest: (page) =>
      page.flatMap((listed) => (recent.get(listed.id) ?? []).reduce(withChange, listed) ?? []),
    isNewTo: (isListed, id) =>
      (recent.get(id) ?? []).some(({ before }) => !before || !isListed(before)),
    subscribe(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

/** The helpdesk notes when one of these changes, and few events tell of that time. */
const DATED = ["status", "snoozedTill", "isArchived", "assignee", "priority", "tags"] as const;

/** With its old time, one that is opened again would stand far down among the last updated. */
function withTimeOfChange(
  before: InboxConversation | undefined,
  now: InboxConversation,
): InboxConversation {
  if (!before?.updatedAt || now.updatedAt !== before.updatedAt) return now;
  if (DATED.every((name) => isSameValue(before[name], now[name]))) return now;
  return { ...now, updatedAt: Math.max(readTime(before.updatedAt) || 0, Date.now()) };
}

function withChange(
  listed: InboxConversation | undefined,
  { before, now }: Change,
): InboxConversation | undefined {
  if (!listed || !now) return now;
  // Both are the service's own.
  if (!before) return isOlder("updatedAt", listed, now) ? { ...listed, ...now } : listed;
  // A customer who has written since may have brought it back.
  if (isOlder("lastUserMessageTime", before, listed)) return listed;
  // What is not as it was before the change is newer.
  return takeNewer(before, listed, now);
}

const isOlder = (
  name: "updatedAt" | "lastUserMessageTime",
  one: ConversationRecord,
  other: ConversationRecord,
) => readTime(one[name] ?? 0) < readTime(other[name] ?? 0);

/** A record that was made from a conversation still holds parts of its draft, which end with it. */
function withoutDrafts(record: InboxConversation): InboxConversation {
  if (isDraft(record)) return current(record);
  if (!Object.values(record).some(isDraft)) return record;
  const parts = Object.entries(record).map(([name, part]) => [
    name,
    isDraft(part) ? current(part) : part,
  ]);
  return Object.fromEntries(parts);
}

/** The map lives as long as the screen that makes it. */
export function useConversationMap(): ConversationMap {
  return useState(createConversationMap)[0];
}
