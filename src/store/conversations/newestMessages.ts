import type { MessagesPage } from "@/foundation/records/message";
import { requestHistoryPage } from "@/services/models/messageHistory";
import { hearEvents } from "../live/liveEvents";

/** The conversation that is about to open, until something happens there. */
let quiet: { id: string } | undefined;

hearEvents(({ eventData }) => {
  const { conversationId, id } = (eventData ?? {}) as { conversationId?: string; id?: string };
  if (quiet && quiet.id === (conversationId ?? id)) quiet = undefined;
});

/**
 * Asks for the newest messages of a conversation whose screen is still to be drawn. What this gives is
 * for that screen. It asks again if the page may lack something that nobody was there to hear: what the
 * customer has just added, or the draft that the agent has left there a moment ago.
 */
export function askForNewestMessages(id: string): () => Promise<MessagesPage> {
  const opening = { id };
  quiet = opening;
  const page = requestHistoryPage(id);
  // Its failure is the screen's to tell.
  page.catch(() => {});
  return () => (quiet === opening ? page : requestHistoryPage(id));
}
