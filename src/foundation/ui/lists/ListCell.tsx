import type { ComponentProps } from "react";
import { type LayoutChangeEvent, View } from "react-native";

/**
 * The cell of a `FlashList` whose rows may leave at any time. A size is reported a moment after it was
 * taken, and the list throws if it has become too short for the row's place meanwhile.
 */
export function ListCell({ ref, style, onLayout, children }: ComponentProps<typeof View>) {
  const report = (event: LayoutChangeEvent) => {
    try {
      if (onLayout) onLayout(event);
    } catch {
      // The list measures its rows anew after every change.
    }
  };
  return (
    <View ref={ref} style={style} onLayout={report}>
      {children}
    </View>
  );
}
