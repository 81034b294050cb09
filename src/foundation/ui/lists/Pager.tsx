import { type ReactNode, useEffect, useRef, useState } from "react";
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from "react-native";

interface PagerProps {
  /** That which is shown, or to be slid to. */
  page: number;
  onChange: (page: number) => void;
  children: ReactNode[];
}

/** Pages side by side, to swipe between. */
export function Pager({ page, onChange, children }: PagerProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  /** The page under the finger: it needs no sliding to. */
  const shown = useRef(page);
  /** On its way there by itself, the pager passes pages that nobody has turned to. */
  const isSliding = useRef(false);

  useEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    isSliding.current = true;
    scroller.current?.scrollTo({ x: page * width });
  }, [page, width]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the page is not the reason to jump
  useEffect(() => {
    scroller.current?.scrollTo({ x: page * width, animated: false });
  }, [width]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      bounces={false}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      onTouchStart={() => {
        isSliding.current = false;
      }}
      // Browsers do not say when a page has come to rest.
      onScroll={({ nativeEvent }) => {
        const next = Math.round(nativeEvent.contentOffset.x / (width || 1));
        if (next === shown.current) isSliding.current = false;
        if (next === shown.current || isSliding.current) return;
        shown.current = next;
        onChange(next);
      }}
      style={styles.pager}
    >
      {children.map((child, index) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: the pages never change places
          key={index}
          aria-hidden={index !== page}
          importantForAccessibility={index === page ? "auto" : "no-hide-descendants"}
          style={{ width, height }}
        >
          {child}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ pager: { flex: 1 } });
