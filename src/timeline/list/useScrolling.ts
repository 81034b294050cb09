import type { FlashListRef } from "@shopify/flash-list";
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import type { NativeScrollEvent, NativeSyntheticEvent } from "react-native";
import type { ChatItem } from "@/foundation/records/message";
import { hasId } from "../items";
import { type Entry, NEWEST_END_HEIGHT } from "./entries";

export interface Scrolled {
  /** The newest first. */
  messages: ChatItem[];
  /** Asks for the next older page. It does nothing while one loads, or when there is none. */
  fetchMessages: () => void;
  loadingMessages: boolean;
  /** The last page did not come: the next attempt is the agent's. */
  hasFailed: boolean;
  newMessageIndicator: boolean;
  setNewMessageIndicator: (isRaised: boolean) => void;
}

/** This near to the oldest row the next page is asked for. */
const NEAR = 80;
/** So long a quoted message is lit. */
export const SOUGHT_MS = 1600;

/** Where the timeline stands, what moves it, and when it asks for more. */
export function useScrolling({
  messages,
  fetchMessages,
  loadingMessages,
  hasFailed,
  newMessageIndicator,
  setNewMessageIndicator,
}: Scrolled) {
  const list = useRef<FlashListRef<Entry>>(null);
  const [atBottom, setAtBottom] = useState(true);
  /** The quoted message that the list has just gone to. */
  const [sought, setSought] = useState<ChatItem["_id"]>();

  const loadIfNear = () => {
    if (!loadingMessages && !hasFailed && isOldestNear(list.current)) fetchMessages();
  };
  // A page may bring nothing that is shown: then no new layout asks for the next.
  const afterPage = useEffectEvent(loadIfNear);
  useEffect(() => {
    if (!loadingMessages) afterPage();
  }, [loadingMessages]);

  useEffect(() => {
    if (newMessageIndicator && atBottom) setNewMessageIndicator(false);
  }, [newMessageIndicator, atBottom, setNewMessageIndicator]);

  const scrollToBottomOfList = () => {
    list.current?.scrollToIndex({ index: 0, animated: true });
    setNewMessageIndicator(false);
  };
  const newest = messages[0];
  const justWritten = newest?.isPending ? newest._id : undefined;
  const showOwn = useEffectEvent(() => atBottom || scrollToBottomOfList());
  useLayoutEffect(() => {
    if (justWritten) showOwn();
  }, [justWritten]);

  const scrollToMessageId = (id: string) => {
    const entries = list.current?.props.data ?? [];
    const index = entries.findIndex(
      (one) => typeof one !== "string" && hasId(one.currentMessage, id),
    );
    const entry = entries[index];
    if (typeof entry !== "object") return;
    list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.5 });
    setSought(entry.currentMessage._id);
  };
  useEffect(() => {
    if (sought === undefined) return;
    const timer = setTimeout(() => setSought(undefined), SOUGHT_MS);
    return () => clearTimeout(timer);
  }, [sought]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    setAtBottom(nativeEvent.contentOffset.y < NEWEST_END_HEIGHT);
    loadIfNear();
  };
  return { list, atBottom, sought, onScroll, loadIfNear, scrollToBottomOfList, scrollToMessageId };
}

/** Also where the rows do not fill the screen, or there are none yet. */
function isOldestNear(list: FlashListRef<Entry> | null): boolean {
  if (!list) return true;
  if (!list.getLayout(0)) return false;
  const seen = list.getAbsoluteLastScrollOffset() + list.getWindowSize().height;
  return list.getChildContainerDimensions().height - seen <= NEAR;
}
