import { useState } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { formatTime } from "@/foundation/dates";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { DateTimePicker, type DateTimePickerProps } from "@/platform/dateTimePicker";

interface SnoozeTimeRowProps {
  value: Date;
  onChange: (time: Date) => void;
}

/** iOS has one control for the day and the time; Android picks each in a dialog. */
export function SnoozeTimeRow(props: SnoozeTimeRowProps) {
  return Platform.OS === "ios" ? <Wheels {...props} /> : <Chips {...props} />;
}

function Wheels({ value, onChange }: SnoozeTimeRowProps) {
  return (
    <>
      <View style={styles.row}>
        <Text size="md">Snooze Till:</Text>
      </View>
      <View style={styles.wheels}>
        <DateTimePicker
          value={value}
          mode="datetime"
          is24Hour={false}
          display="spinner"
          onChange={(_, time) => time && onChange(time)}
        />
      </View>
    </>
  );
}

/** A dialog gives the value back with its own part changed. */
const parts = [
  { mode: "date", format: "DD MMM", label: "Day" },
  { mode: "time", format: "hh:mm A", label: "Time" },
] as const;

function Chips({ value, onChange }: SnoozeTimeRowProps) {
  const [open, setOpen] = useState<DateTimePickerProps["mode"]>();
  return (
    <View style={styles.row}>
      <Text size="md">Snooze Till:</Text>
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
            setOpen(undefined);
            if (time) onChange(time);
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
  },
  wheels: { alignItems: "center" },
  chip: {
    minHeight: touchTarget,
    justifyContent: "center",
    paddingHorizontal: spacing.md,
    borderRadius: radii.md,
    backgroundColor: colors.surface,
  },
});
