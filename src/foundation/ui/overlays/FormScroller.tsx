import { createContext, type ReactNode, use, useRef } from "react";
import {
  Platform,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  TextInput,
  View,
  type ViewInstance,
} from "react-native";

/** Stays free below the field, for its error line and what follows. */
const MARGIN = 100;

const ShowInForm = createContext<(field: ViewInstance | null) => void>(() => {});

/**
 * For a field that is a page of its own, whose focus the platform does not tell: call it with the
 * field's place as that takes the focus, and with null as it loses it.
 */
export const useShowInForm = () => use(ShowInForm);

/**
 * Scrolls a form. The keyboard makes the sheet lower, and may cover the field that it came
 * for: that is scrolled into view.
 */
export function FormScroller({ children }: { children: ReactNode }) {
  const scroller = useRef<ScrollViewInstance>(null);
  const content = useRef<React.ComponentRef<typeof View>>(null);
  const place = useRef({ top: 0, height: 0 });
  const page = useRef<ViewInstance>(null);

  const showField = () => {
    // A browser does it by itself.
    const field =
      Platform.OS === "web" ? undefined : (TextInput.State.currentlyFocusedInput() ?? page.current);
    if (!field || !content.current) return;
    field.measureLayout(content.current, (_left, fieldTop, _width, fieldHeight) => {
      const { top, height } = place.current;
      const lowest = Math.min(fieldTop, fieldTop + fieldHeight + MARGIN - height);
      if (lowest > top) scroller.current?.scrollTo({ y: lowest });
    });
  };
  const showPage = (field: ViewInstance | null) => {
    page.current = field;
    showField();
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
        <ShowInForm value={showPage}>{children}</ShowInForm>
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ scroller: { flexGrow: 0, flexShrink: 1 } });
