import { useState } from "react";
import type { LayoutChangeEvent } from "react-native";

interface ComponentSize {
  width: number;
  height: number;
}

/** A view's size, absent until it is laid out, and the handler for its `onLayout`. */
export function useComponentSize() {
  const [size, setSize] = useState<ComponentSize>();
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    setSize({ width, height });
  };
  return [size, onLayout] as const;
}
