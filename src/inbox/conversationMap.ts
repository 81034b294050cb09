import { current, isDraft } from "@reduxjs/toolkit";
import { createDraft, finishDraft } from "immer";
import { useState } from "react";
import { readTime } from "@/foundation/dates";
import type { UpdateConversations } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { takeNewer } from "@/foundation/takeNewer";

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
  /** What a list says of a conversation, with what has changed in the last seconds. */
  latest: (listed: ConversationRecord) => InboxConversation;
  /** Tells once a frame, however many changes there were, which conversations they were about. */
  subscribe(listener: (changed: ReadonlySet<string>) => void): () => void;
}

interface Change {
  before: InboxConversation;
  now: InboxConversation;
}

/** The service's lists follow a change a little later. */
const LIST_LAG_MS = 5000;

export function createConversationMap(): ConversationMap {
  const conversations: Record<string, InboxConversation> = Object.create(null);
  const listeners = new Set<(changed: ReadonlySet<string>) => void>();
  let changed = new Set<string>();
  /** The changes of the last seconds, by conversation. */
  const recent = new Map<string, Change[]>();

  function noteChange(id: string, known: InboxConversation | undefined, now: InboxConversation) {
    const changes = recent.get(id) ?? [];
    const before = known ?? changes.at(-1)?.now;
    if (!before) return;
    recent.set(id, changes);
    changes.push({ before, now });
    setTimeout(() => {
      changes.shift();
      if (!changes.length) recent.delete(id);
    }, LIST_LAG_MS);
  }

  function tell() {
    const ids = changed;
    changed = new Set();
    for (const listener of listeners) listener(ids);
  }

  function note(id: string) {
    if (!listeners.size) return;
    if (!changed.size) requestAnimationFrame(tell);
    changed.add(id);
  }

  return {
    get: () => conversations,
    update(change) {
      const drafts = new Map<string, InboxConversation>();
      const editor = new Proxy(conversations, {
        get(_, id: string) {
          const conversation = conversations[id];
          if (!conversation) return undefined;
          const draft = drafts.get(id) ?? createDraft(conversation);
          drafts.set(id, draft);
          return draft;
        },
        set(_, id: string, record: InboxConversation) {
          const conversation = withoutDrafts(record);
          noteChange(id, conversations[id], conversation);
          conversations[id] = conversation;
          drafts.delete(id);
          note(id);
          return true;
        },
        deleteProperty(_, id: string) {
          if (id in conversations) note(id);
          drafts.delete(id);
          return delete conversations[id];
        },
      });
      change(editor);
      for (const [id, draft] of drafts) {
        const conversation = finishDraft(draft);
        if (conversation === conversations[id]) continue;
        noteChange(id, conversations[id], conversation);
        conversations[id] = conversation;
        note(id);
      }
    },
    latest: (listed) => (recent.get(listed.id) ?? []).reduce(withChange, listed),
    subscribe(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

/** Only what stands as it was before the change is older than that. */
function withChange(listed: InboxConversation, { before, now }: Change): InboxConversation {
  const timeOf = ({ lastUserMessageTime }: ConversationRecord) =>
    readTime(lastUserMessageTime ?? 0);
  // A customer who has written since may have brought it back.
  return timeOf(listed) > timeOf(before) ? listed : takeNewer(before, listed, now);
}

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
