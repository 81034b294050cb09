import { type ReactNode, useRef } from "react";
import {
  Platform,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  TextInput,
  View,
} from "react-native";

/** Stays free below the field, for its error line and what follows. */
const MARGIN = 100;

/**
 * Scrolls a form in a sheet. The keyboard makes the sheet lower, and may cover the field that it came
 * for: that is scrolled into view.
 */
export function FormScroller({ children }: { children: ReactNode }) {
  const scroller = useRef<ScrollViewInstance>(null);
  const content = useRef<React.ComponentRef<typeof View>>(null);
  const place = useRef({ top: 0, height: 0 });

  const showField = () => {
    // A browser does it by itself.
    const field = Platform.OS === "web" ? undefined : TextInput.State.currentlyFocusedInput();
    if (!field || !content.current) return;
    field.measureLayout(content.current, (_left, fieldTop, _width, fieldHeight) => {
      const { top, height } = place.current;
      const lowest = Math.min(fieldTop, fieldTop + fieldHeight + MARGIN - height);
      if (lowest > top) scroller.current?.scrollTo({ y: lowest });
    });
  };
  return (
    <ScrollView
      ref={scroller}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="none"
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        place.current.top = nativeEvent.contentOffset.y;
      }}
      onLayout={({ nativeEvent }) => {
        place.current.height = nativeEvent.layout.height;
        showField();
      }}
      style={styles.scroller}
    >
      <View ref={content} onFocus={showField}>
        {children}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ scroller: { flexGrow: 0, flexShrink: 1 } });
