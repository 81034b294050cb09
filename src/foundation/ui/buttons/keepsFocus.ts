import type { ViewProps } from "react-native";

/** Spread on a view whose presses must leave the caret where it is. A phone does so by itself. */
export const keepsFocus: ViewProps = {};
