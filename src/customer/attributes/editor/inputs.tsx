/*
 * Renders the inputs of the attribute editor, one for each way of entering a value. Each is
 * controlled by the edit it is given: it shows newValue and hands changes back through
 * setNewValue, or setOptions for several choices. None of them saves anything. NumberInput alone
 * keeps state of its own, as its text and its number can differ.
 */
import { useState } from "react";
import { StyleSheet } from "react-native";
import { readYesOrNo } from "@/foundation/attributes/attributeValue";
import { colors, spacing } from "@/foundation/theme/tokens";
import { asTyped, typedNumber, withPoint } from "@/foundation/typedNumber";
import { MultiSelectList } from "@/foundation/ui/inputs/MultiSelectList";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { TextInputCommon } from "@/foundation/ui/inputs/TextInputCommon";
import { Text } from "@/foundation/ui/Text";
import { readChosen } from "./typedValues";
import type { AttributeEdit } from "./useNewValue";

export const TextInput = ({ selectedProperty, newValue, setNewValue }: AttributeEdit) => (
  <TextInputCommon
    value={String(newValue ?? "")}
    onChangeText={setNewValue}
    multiline={selectedProperty.type === "multiline"}
    maxHeight={240}
    autoFocus
    accessibilityLabel={selectedProperty.displayName}
  />
);

/**
 * The text is seeded from newValue once, at mounting. A newValue that changes later from outside
 * does not reach the field.
 */
export function NumberInput({ selectedProperty, newValue, setNewValue }: AttributeEdit) {
  // The number alone would lose the "." of a half-typed "1.5".
  const [text, setText] = useState(() => asTyped(String(newValue ?? "")));
  const onChangeText = (typed: string) => {
    const number = typedNumber(typed);
    // What is stored may be no number, such as "12 kg": it can be taken away letter by letter.
    if (number === undefined && typed.length >= text.length) return;
    // With "12 kg" stored, "12 kgs" was refused above, while "12 k" is shorter and gets here: the
    // text is shown, and undefined counts as nothing entered.
    setText(number ?? typed);
    // A "-" alone is none yet.
    setNewValue(number === undefined ? undefined : Number(withPoint(number)) || 0);
  };
  return (
    <>
      <TextInputCommon
        value={text}
        onChangeText={onChangeText}
        keyboardType="decimal-pad"
        autoFocus
        accessibilityLabel={selectedProperty.displayName}
      />
      <Text size={11} color={colors.textMuted} style={styles.hint}>
        *Enter only number
      </Text>
    </>
  );
}

const YES_OR_NO = ["Yes", "No"].map((value) => ({ value, label: value }));

export function YesOrNoInput({ newValue, setNewValue }: AttributeEdit) {
  return (
    <RadioGroup
      label="Select option"
      isRow
      options={YES_OR_NO}
      value={String(readYesOrNo(newValue) || "Yes")}
      onChange={setNewValue}
    />
  );
}

export function MultiSelectInput({ selectedProperty, newValue, setOptions }: AttributeEdit) {
  const options = selectedProperty.dropdownListOption ?? [];
  // Takes setOptions, not setNewValue: it also records how each option stood before the agent's
  // touch, which submitting needs for merging in a colleague's choices.
  return (
    <MultiSelectList
      selectedItems={readChosen(newValue)}
      setSelectedItems={setOptions}
      allInputList={options.map((value) => ({ value, label: value }))}
    />
  );
}

const styles = StyleSheet.create({
  hint: { marginTop: spacing.xs },
});
