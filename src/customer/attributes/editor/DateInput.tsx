/*
 * Lets the agent pick a day for a date attribute. The picked Date is kept here for display, and
 * only its stored form is passed on as the edit's new value; saving is left to the dialog around
 * it.
 */
import dayjs from "dayjs";
import { useState } from "react";
import { Platform, StyleSheet } from "react-native";
import { storedDay } from "@/foundation/dates";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { DateTimePicker } from "@/platform/dateTimePicker";
import { readStartDate } from "./typedValues";
import type { AttributeEdit } from "./useNewValue";

/** A calendar in the dialog on iOS; elsewhere the system's own dialog, behind the date. */
export function DateInput({ selectedProperty, setNewValue }: AttributeEdit) {
  // Given as a function so that the start value is read once, on the first render; later renders
  // keep what was picked.
  const [date, setDate] = useState(() => readStartDate(selectedProperty.originalValue));
  const [isOpen, setIsOpen] = useState(false);
  const onChange = (_: unknown, picked?: Date) => {
    // Closes first, whatever the outcome, so the system's dialog is unmounted even when no date
    // was chosen. In that case the old date stands and no new value is set.
    setIsOpen(false);
    if (!picked) return;
    setDate(picked);
    setNewValue(storedDay(picked));
  };
  // The inline calendar is always in view, so isOpen matters only on the path below.
  if (Platform.OS === "ios") {
    return (
      <DateTimePicker
        value={date}
        mode="date"
        display="inline"
        onChange={onChange}
        style={styles.calendar}
      />
    );
  }
  const shown = dayjs(date).format("DD MMM YYYY");
  return (
    <>
      <Tappable
        accessibilityLabel={`${selectedProperty.displayName}: ${shown}`}
        onPress={() => setIsOpen(true)}
        style={styles.date}
      >
        <Text color={colors.accent}>{shown}</Text>
      </Tappable>
      {isOpen && <DateTimePicker value={date} mode="date" onChange={onChange} />}
    </>
  );
}

const styles = StyleSheet.create({
  calendar: { height: 300 },
  date: {
    minHeight: touchTarget,
    justifyContent: "center",
    alignSelf: "flex-start",
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderColor: colors.accent,
    borderRadius: radii.sm,
  },
});
