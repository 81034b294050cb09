import dayjs from "dayjs";
import { useState } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { DateTimePicker, type DateTimePickerProps } from "@/platform/dateTimePicker";

interface SnoozeTimeRowProps {
  value: Date;
  onChange: (time: Date) => void;
}

/** Android picks the day and the time in a dialog each; iOS has one control for both. */
const parts = [
  { mode: "date", format: "DD MMM", label: "Day" },
  { mode: "time", format: "hh:mm A", label: "Time" },
] as const;

export function SnoozeTimeRow({ value, onChange }: SnoozeTimeRowProps) {
  const [open, setOpen] = useState<DateTimePickerProps["mode"]>();
  const mode = Platform.OS === "ios" ? "datetime" : open;
  return (
    <View style={styles.row}>
      <Text size="md">Snooze Till: </Text>
      {Platform.OS !== "ios" &&
        parts.map((part) => (
          <Tappable
            key={part.mode}
            accessibilityLabel={`${part.label}: ${dayjs(value).format(part.format)}`}
            onPress={() => setOpen(part.mode)}
            style={styles.chip}
          >
            <Text weight={500}>{dayjs(value).format(part.format)}</Text>
          </Tappable>
        ))}
      {mode && (
        <DateTimePicker
          value={value}
          mode={mode}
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
  chip: {
    minHeight: touchTarget,
    justifyContent: "center",
    paddingHorizontal: spacing.md,
    borderRadius: radii.md,
    backgroundColor: colors.surface,
  },
});
