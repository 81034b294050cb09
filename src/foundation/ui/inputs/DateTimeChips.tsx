/*
 * Shows one `Date` as two chips and edits it through one picker at a time. A press stores the
 * part's mode, which mounts the picker; its answer unmounts it and passes the new time to the
 * owner, who holds the value.
 */
import { useState } from "react";
import { StyleSheet } from "react-native";
import { DateTimePicker, type DateTimePickerProps } from "@/platform/dateTimePicker";
import { formatTime } from "../../dates";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";

interface DateTimeChipsProps {
  value: Date;
  onChange: (time: Date) => void;
}

/** A dialog gives the value back with its own part changed. */
const parts = [
  { mode: "date", format: "DD MMM", label: "Day" },
  { mode: "time", format: "hh:mm A", label: "Time" },
] as const;

/** The day and the time side by side; each opens the system's dialog. For all but iOS. */
export function DateTimeChips({ value, onChange }: DateTimeChipsProps) {
  // The mode of the open dialog, or undefined while none is shown.
  const [open, setOpen] = useState<DateTimePickerProps["mode"]>();
  return (
    <>
      {parts.map((part) => (
        <Tappable
          key={part.mode}
          accessibilityLabel={`${part.label}: ${formatTime(value, part.format)}`}
          onPress={() => setOpen(part.mode)}
          style={styles.chip}
        >
          <Text weight={500}>{formatTime(value, part.format)}</Text>
        </Tappable>
      ))}
      {open && (
        <DateTimePicker
          value={value}
          mode={open}
          is24Hour={false}
          display="default"
          onChange={(_, time) => {
            // Cleared first and for every answer, also a dismissal; otherwise the picker would
            // stay mounted and the dialog could come up again at a later render.
            setOpen(undefined);
            // Without a time there is nothing to change, and the owner keeps its value.
            if (time) onChange(time);
          }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: touchTarget,
    justifyContent: "center",
    paddingHorizontal: spacing.md,
    borderRadius: radii.md,
    backgroundColor: colors.surface,
  },
});
