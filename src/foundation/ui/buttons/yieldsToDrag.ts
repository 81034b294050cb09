import type { PressableProps } from "react-native";

/** Spread on what has a long press, which a moving finger must call off. A phone does so by itself. */
export const yieldsToDrag: PressableProps = {};
