/*
 * Lists the fields of a form sent to the customer, each either as an answer with a check mark or
 * as a muted line saying what was asked for. FormMessage takes the fields from the message and
 * hands each to Field, which splits on whether there is a value. getValueComponent then shows the
 * value by its data type: a file as a link, a date formatted, anything else as it stands.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { attachmentURL } from "@/foundation/media";
import { openAddress } from "@/foundation/openAddress";
import type { FormValue } from "@/foundation/records/message";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble } from "../Bubble";
import { tones } from "../tones";
import { answeredFile, getFormattedDateValue, labelOf } from "./formValues";

/** A form that the customer was asked to fill in: the answers, and what was left open. */
export function FormMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  // Read before the early return, as hooks must run in the same order on every render. It follows
  // rotation and resizing: a window 390 wide gives the card a minimum width of 260.
  const { width } = useWindowDimensions();
  const fields = item.otherDetails?.mediaFormValue;
  if (!fields) return null;
  return (
    <Bubble item={item} tone={tones.paper} style={[styles.card, { minWidth: (width * 2) / 3 }]}>
      {fields.map((field, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a form may ask for one thing twice
        <Field key={place} field={field} onLongPress={onLongPressMessage} />
      ))}
    </Bubble>
  );
}

function Field({ field, onLongPress }: { field: FormValue; onLongPress: () => void }) {
  const { name, value, dataType } = field;
  // An empty string counts as unanswered, just like an absent value.
  if (!value) {
    return (
      <View style={styles.row}>
        <Text size={13} color={colors.textMuted} style={styles.words}>
          Asked for {labelOf(name)}
        </Text>
        <AppIcon name="information-circle-outline" size={18} color={colors.textMuted} />
      </View>
    );
  }
  return (
    <View style={styles.answer}>
      <Text size={12} weight={500} color={tones.paper.muted}>
        {labelOf(name)}
      </Text>
      <View style={styles.row}>
        <View style={styles.check}>
          <AppIcon name="checkmark-circle" size={18} color={colors.accent} />
        </View>
        {getValueComponent(value, dataType, onLongPress)}
      </View>
    </View>
  );
}

/**
 * Called as a plain function and not rendered as a component. It must not use hooks: Field reaches
 * it only when there is a value, so their order would change once an answer comes in.
 */
function getValueComponent(value: string, dataType: string | undefined, onLongPress: () => void) {
  if (dataType !== "file") {
    return (
      <Text size={15} style={styles.words}>
        {dataType === "date" ? getFormattedDateValue(value) : value}
      </Text>
    );
  }
  // A file's value is serialized and may not be readable. Without a name there would be nothing to
  // tap, so only the label and the check mark remain.
  const file = answeredFile(value);
  if (!file?.name) return null;
  return (
    <Tappable
      accessibilityRole="link"
      hitSlop={spacing.md}
      onPress={() => openAddress(attachmentURL(file.path))}
      onLongPress={onLongPress}
    >
      <Text size={15} color={colors.brand} style={styles.link}>
        {file.name}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderWidth: 1,
    borderColor: colors.divider,
  },
  answer: { gap: spacing.xxs },
  row: { flexDirection: "row", alignItems: "flex-start", gap: 6 },
  check: { paddingTop: 1 },
  // A browser would keep it as wide as its longest word, an address for instance.
  words: { flexShrink: 1, minWidth: 0 },
  link: { textDecorationLine: "underline" },
});
