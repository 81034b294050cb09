import NativePicker from "@react-native-community/datetimepicker";
import { useLayoutEffect, useRef, useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";

export interface DateTimePickerProps {
  value: Date;
  /** Android knows "date" and "time" only. */
  mode: "date" | "time" | "datetime";
  is24Hour?: boolean;
  /**
   * By default iOS opens a calendar of its own, which would lie behind an `Overlay`; wheels and an
   * "inline" calendar stay in place. Android has no inline one.
   */
  display?: "default" | "spinner" | "inline";
  /** For what stays in place. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** Without a date the picker was dismissed. */
  onChange: (event: { type: string }, date?: Date) => void;
}

/** Stands in the page on iOS; on Android it is a dialog for as long as it is drawn. */
export function DateTimePicker({ onChange, ...props }: DateTimePickerProps) {
  const latest = useRef(onChange);
  useLayoutEffect(() => {
    latest.current = onChange;
  });
  // Given another function, Android's open dialog would fall back to the date that it began with.
  const [listeners] = useState({
    onValueChange: (_: unknown, date: Date) => latest.current({ type: "set" }, date),
    onDismiss: () => latest.current({ type: "dismissed" }),
  });
  return <NativePicker {...props} {...listeners} />;
}
