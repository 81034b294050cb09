import type { ChatItem } from "@/foundation/records/message";

/**
 * What a row gives its bubble. A bubble keeps nothing about its message: the item holds it all, and the
 * list hands the same bubble another item as it scrolls.
 */
export interface BubbleProps {
  currentMessage: ChatItem;
  /** Changes the item in the timeline. */
  setCurrentMessage: (change: (latest: ChatItem) => ChatItem) => void;
  /** Takes the item out of the timeline. */
  removeCurrentMessage: () => void;
  /** Opens the message's actions; for parts of a bubble that take touches themselves. */
  onLongPressMessage: () => void;
  /** Yields whether the message is marked as deleted. */
  deleteMessage: () => Promise<boolean>;
}

/** A finger that rests on a bubble for so long opens its sheet. */
export const LONG_PRESS_MS = 300;
