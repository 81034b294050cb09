import { type ReactNode, useRef } from "react";
import { ScrollView, type ScrollViewInstance } from "react-native";

const NEAR = 24;

interface GrowingScrollerProps {
  maxHeight: number;
  /** Its content is being written: the newest line stays in view until the agent scrolls away. */
  isGrowing: boolean;
  children: ReactNode;
}

export function GrowingScroller({ maxHeight, isGrowing, children }: GrowingScrollerProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const follows = useRef(true);
  const wasGrowing = useRef(false);
  return (
    <ScrollView
      ref={scroller}
      style={{ flexGrow: 0, flexShrink: 1, maxHeight }}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={50}
      onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        const left = contentSize.height - layoutMeasurement.height - contentOffset.y;
        follows.current = left < NEAR;
      }}
      onContentSizeChange={() => {
        // The buttons, which come when all is written, belong to it.
        if ((isGrowing || wasGrowing.current) && follows.current)
          scroller.current?.scrollToEnd({ animated: false });
        wasGrowing.current = isGrowing;
      }}
    >
      {children}
    </ScrollView>
  );
}
