import type { RefObject } from "react";
import { type HostInstance, View, type ViewProps } from "react-native";

export interface SizedViewProps extends Pick<ViewProps, "style" | "children"> {
  ref: RefObject<HostInstance | null>;
  /** Told the first size and every change of it, but not the view's place. */
  onLayout: (event: { nativeEvent: { layout: { width: number; height: number } } }) => void;
}

export function SizedView(props: SizedViewProps) {
  return <View {...props} />;
}
