// Apart from the conversation itself, which the inbox does not load.
import type { OpenConversation } from "./openConversation";

/** The conversations whose screen is open, the newest last. */
export const onScreen = new Set<OpenConversation>();

/** The one that the agent sees: it covers the others. */
export const conversationInFront = () => [...onScreen].at(-1);
