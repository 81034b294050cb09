import NativePicker from "@react-native-community/datetimepicker";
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
export function DateTimePicker(props: DateTimePickerProps) {
  return <NativePicker {...props} />;
}
