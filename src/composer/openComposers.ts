import type { Composer } from "./composer";

const open = new Set<Composer>();

/** Gives what ends it. */
export function noteOpen(composer: Composer): () => void {
  open.add(composer);
  return () => void open.delete(composer);
}

/** Whether a text that is handed to the conversation's composer arrives there. */
export const hasOpenComposer = (conversationId: string): boolean =>
  [...open].some(({ host }) => host.conversationDetails.id === conversationId);
