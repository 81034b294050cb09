import { type ReactNode, useRef } from "react";
import { ScrollView, type ScrollViewInstance } from "react-native";

interface GrowingScrollerProps {
  maxHeight: number;
  /** Its content is being written. */
  isGrowing: boolean;
  children: ReactNode;
}

/** Keeps the newest line in view, and at last the buttons below it, until the agent scrolls. */
export function GrowingScroller({ maxHeight, isGrowing, children }: GrowingScrollerProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const wasGrowing = useRef(false);
  const follows = useRef(false);
  return (
    <ScrollView
      ref={scroller}
      style={{ flexGrow: 0, flexShrink: 1, maxHeight }}
      keyboardShouldPersistTaps="handled"
      onScrollBeginDrag={() => {
        follows.current = false;
      }}
      onContentSizeChange={() => {
        if (isGrowing && !wasGrowing.current) follows.current = true;
        wasGrowing.current = isGrowing;
        if (follows.current) scroller.current?.scrollToEnd({ animated: false });
      }}
    >
      {children}
    </ScrollView>
  );
}
