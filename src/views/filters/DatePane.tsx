/*
 * Edits a date condition through an operator and the one or two instants it may need. The pane
 * keeps no copy of either: it reads them from its props on each render, and a choice goes up
 * through onSee and onChange to come back as new props. The operator is picked in a bottom sheet,
 * and the table of operators decides how many date fields follow.
 */
import { useState } from "react";
import { Platform, ScrollView, StyleSheet, View } from "react-native";
import type { FilterCondition } from "@/foundation/records/view";
import { colors, spacing } from "@/foundation/theme/tokens";
import { DateTimeChips } from "@/foundation/ui/inputs/DateTimeChips";
import { PressableInput } from "@/foundation/ui/inputs/PressableInput";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { SheetTitle } from "@/foundation/ui/overlays/SheetTitle";
import { Text } from "@/foundation/ui/Text";
import { DateTimePicker } from "@/platform/dateTimePicker";
import {
  dateOperators,
  type Instants,
  instantsOf,
  readDateRange,
  withDateRange,
} from "./dateCondition";

interface DatePaneProps {
  condition: FilterCondition;
  onChange: (condition: FilterCondition) => void;
  /** What the fields have shown last: a span like "Today" holds none. */
  seen: Instants;
  onSee: (instants: Instants) => void;
}

/** Chooses a span of time: one that moves with the calendar, or one from or to an instant. */
export function DatePane({ condition, onChange, seen, onSee }: DatePaneProps) {
  // Undefined where the condition holds no range that can be read: then no operator is marked and
  // no field is drawn.
  const operator = readDateRange(condition)?.operator;
  const choice = dateOperators.find(({ value }) => value === operator);
  const [first, second] = instantsOf(condition, seen);
  // The instants are reported even when only the operator changes. Going from a range to a span
  // like "Today" and back can thus start from the same two times.
  const choose = (next: string, instants: Instants) => {
    onSee(instants);
    onChange(withDateRange(condition, next, instants));
  };
  // Each setter passes the other instant on unchanged. The fields are drawn only once an operator
  // is found, so the empty fallback is not reached through them.
  const setFirst = (time: number) => choose(operator ?? "", [time, second]);
  const setSecond = (time: number) => choose(operator ?? "", [first, time]);
  return (
    <ScrollView contentContainerStyle={styles.pane}>
      <OperatorSelect chosen={choice?.value} onChoose={(next) => choose(next, [first, second])} />
      {choice?.instants === 1 && <DateTimeField value={first} onChange={setFirst} />}
      {choice?.instants === 2 && (
        <>
          <DateTimeField label="From" value={first} onChange={setFirst} />
          <DateTimeField label="To" value={second} onChange={setSecond} />
        </>
      )}
    </ScrollView>
  );
}

/**
 * Taken from the table, so the type follows its entries.
 */
type Operator = (typeof dateOperators)[number]["value"];

interface OperatorSelectProps {
  /**
   * Absent until an operator is known; the input then gets an empty text.
   */
  chosen?: Operator;
  onChoose: (operator: Operator) => void;
}

function OperatorSelect({ chosen, onChoose }: OperatorSelectProps) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <PressableInput
        placeholder="Select value"
        value={dateOperators.find(({ value }) => value === chosen)?.label ?? ""}
        onPress={() => setIsOpen(true)}
      />
      <BottomSheet
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        label="Select value"
        backgroundColor={colors.background}
      >
        <SheetTitle text="Select value" />
        <View style={styles.operators}>
          <RadioGroup
            label="Select value"
            options={dateOperators}
            value={chosen}
            onChange={(operator) => {
              // One tap both chooses and closes: the sheet has no button to confirm.
              setIsOpen(false);
              onChoose(operator);
            }}
          />
        </View>
      </BottomSheet>
    </>
  );
}

interface DateTimeFieldProps {
  label?: string;
  /** Milliseconds. */
  value: number;
  onChange: (time: number) => void;
}

function DateTimeField({ label, value, onChange }: DateTimeFieldProps) {
  // The inputs work with a Date and the pane with milliseconds, so the value is converted here and
  // back in each handler. The iOS picker may report a change without a date, which is ignored.
  const date = new Date(value);
  return (
    <View role="group" aria-label={label} style={styles.field}>
      {label && <Text weight={500}>{label}</Text>}
      <View style={styles.time}>
        {Platform.OS === "ios" ? (
          <DateTimePicker
            value={date}
            mode="datetime"
            is24Hour={false}
            display="default"
            onChange={(_, time) => time && onChange(time.getTime())}
          />
        ) : (
          <DateTimeChips value={date} onChange={(time) => onChange(time.getTime())} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pane: { gap: spacing.lg, padding: spacing.md },
  operators: { paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  field: { gap: spacing.xs },
  time: { flexDirection: "row", flexWrap: "wrap", gap: spacing.sm },
});
