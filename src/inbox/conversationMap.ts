import { createNextState } from "@reduxjs/toolkit";
import { useState } from "react";
import type { UpdateConversations } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";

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
  /** The latest, also right after a change and between two drawings. */
  get(): Conversations;
  /** Changes it in place; conversations that are not touched keep their identity. */
  update: UpdateConversations;
  /** For `useSyncExternalStore`. */
  subscribe(listener: () => void): () => void;
}

export function createConversationMap(): ConversationMap {
  let conversations: Conversations = {};
  const listeners = new Set<() => void>();
  return {
    get: () => conversations,
    update(change) {
      const next = createNextState(conversations, (draft) => change(draft));
      if (next === conversations) return;
      conversations = next;
      for (const listener of listeners) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

/** The map lives as long as the screen that makes it. */
export function useConversationMap(): ConversationMap {
  return useState(createConversationMap)[0];
}

/** Stores a whole record; whatever stood under its id goes. */
export function addConversation(map: ConversationMap, record?: ConversationRecord | null): void {
  if (!record?.id) return;
  map.update((conversations) => {
    conversations[record.id] = record;
  });
}
