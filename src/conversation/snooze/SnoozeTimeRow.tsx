/*
 * Lets the agent pick the end of a custom snooze with the control that suits the platform. The
 * parent owns the time: both forms show the value they are given and hand a new one to onChange,
 * and nothing is saved here.
 */
import { Platform, StyleSheet, View } from "react-native";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { DateTimeChips } from "@/foundation/ui/inputs/DateTimeChips";
import { Text } from "@/foundation/ui/Text";
import { DateTimePicker } from "@/platform/dateTimePicker";

interface SnoozeTimeRowProps {
  value: Date;
  onChange: (time: Date) => void;
}

/** iOS has one control for the day and the time; Android picks each in a dialog. */
export function SnoozeTimeRow(props: SnoozeTimeRowProps) {
  return Platform.OS === "ios" ? <Wheels {...props} /> : <Chips {...props} />;
}

/**
 * The picker can report an event without a time. That is skipped, so the parent always keeps a
 * real date.
 */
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

/**
 * Passes the props on whole, so DateTimeChips has to take the same value and onChange.
 */
function Chips(props: SnoozeTimeRowProps) {
  return (
    <View style={styles.row}>
      <Text size="md">Snooze Till:</Text>
      <DateTimeChips {...props} />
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
});
