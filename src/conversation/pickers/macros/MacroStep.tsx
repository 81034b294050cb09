/*
 * Draws the two parts of a step in a sequence: the controls for its delay, and the card with its
 * message. Neither keeps state; an edit goes up as a whole new Delay, and the parent passes it
 * back down.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { TextField } from "@/foundation/ui/inputs/TextField";
import { Text } from "@/foundation/ui/Text";
import { tones } from "@/timeline/bubbles/tones";
import { MessageHtml } from "@/timeline/html/MessageHtml";
import { DELAY_UNITS, type Delay } from "./sequence";

interface StepDelayProps {
  /** Counted from 1. */
  step: number;
  /**
   * The number stays text and is not checked here, so a field that the agent has emptied stays
   * empty while the new number is typed.
   */
  delay: Delay;
  setDelay: (delay: Delay) => void;
  /**
   * True on focus and false on blur; the parent uses it to scroll this step into view when the
   * keyboard takes room.
   */
  setIsTyping: (isTyping: boolean) => void;
}

/** Stands above each step but the first. */
export function StepDelay({ step, delay, setDelay, setIsTyping }: StepDelayProps) {
  // The field and the unit each spread the current delay and replace one part, so changing "3"
  // days to weeks keeps the "3".
  return (
    <View>
      <View style={styles.line}>
        <Text weight={600}>{step}. If no reply in</Text>
        <View style={styles.field}>
          <TextField
            accessibilityLabel={`Delay of step ${step}`}
            value={delay.value}
            onChangeText={(value) => setDelay({ ...delay, value })}
            onFocus={() => setIsTyping(true)}
            onBlur={() => setIsTyping(false)}
            inputMode="numeric"
            selectTextOnFocus
            style={styles.number}
          />
        </View>
      </View>
      <RadioGroup
        isRow
        label={`Unit of step ${step}`}
        options={DELAY_UNITS}
        value={delay.unit}
        onChange={(unit) => setDelay({ ...delay, unit })}
      />
      <Text color={colors.textMuted}>Send this message</Text>
    </View>
  );
}

/**
 * Takes HTML whose tokens the caller has dealt with already. A note differs by its colours alone,
 * and its style stands last in the array because later entries override earlier ones.
 */
export function StepCard({ html, isNote }: { html: string; isNote: boolean }) {
  return (
    <View testID="macro-step" style={[styles.card, isNote && styles.note]}>
      <MessageHtml html={html} form="preview" whenCut={<Text>…</Text>} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: "row", alignItems: "center", gap: spacing.md },
  field: { width: 64 },
  number: { textAlign: "center", paddingHorizontal: spacing.xs },
  card: {
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  note: { borderColor: tones.note.line, backgroundColor: tones.note.fill },
});
