/*
 * Draws form fields under a heading, one for typed text and one for a choice from a list. Both are
 * controlled: the value comes from the parent and each change goes back through `onChange`, so a
 * new value shows only once the parent passes it down. The select keeps nothing but the open state
 * of its sheet.
 */
import { useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { PressableInput } from "@/foundation/ui/inputs/PressableInput";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { TextField, type TextFieldProps } from "@/foundation/ui/inputs/TextField";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { Heading } from "./kit";

interface InputWithHeadingProps
  extends Pick<TextFieldProps, "ref" | "returnKeyType" | "submitBehavior" | "onSubmitEditing"> {
  heading: string;
  value: string;
  onChange: (text: string) => void;
}

/**
 * The heading is also the accessibility label and the placeholder. What remains of the props is
 * spread after the defaults, while the style comes last and stays fixed.
 */
export function InputWithHeading({ heading, value, onChange, ...field }: InputWithHeadingProps) {
  return (
    <View style={styles.block}>
      <Heading value={heading} />
      <TextField
        accessibilityLabel={heading}
        placeholder={heading}
        value={value}
        onChangeText={onChange}
        autoCapitalize="words"
        // Names and streets are in no dictionary.
        autoCorrect={false}
        {...field}
        style={styles.input}
      />
    </View>
  );
}

interface DropDownWithHeadingProps<Value extends string> {
  heading: string;
  value: Value;
  /**
   * Values should be unique, since the first option with the value gives the label. Without a list
   * the sheet opens with no options.
   */
  list?: readonly { label: string; value: Value }[];
  onChange: (value: Value) => void;
}

const PLACEHOLDER = "Choose Option";

/** A select: its options lie in a sheet of their own, which closes after a choice. */
export function DropDownWithHeading<Value extends string>({
  heading,
  value,
  list = [],
  onChange,
}: DropDownWithHeadingProps<Value>) {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // Undefined for a value that no option has: the field then gets an empty text beside its
  // placeholder, and no option is marked in the sheet.
  const chosen = list.find((option) => option.value === value);
  return (
    <View style={styles.block}>
      <Heading value={heading} />
      <PressableInput
        value={chosen?.label ?? ""}
        placeholder={PLACEHOLDER}
        onPress={() => setIsOpen(true)}
      />
      <BottomSheet
        isOpen={isOpen}
        onClose={close}
        label={heading}
        backgroundColor={colors.background}
        hideHandle
      >
        <ActionsParentContainer
          heading={heading}
          onClose={close}
          backgroundColor={colors.background}
        >
          <ScrollView style={styles.options}>
            <RadioGroup
              label={heading}
              options={list}
              value={chosen?.value}
              onChange={(option) => {
                // The parent hears of the choice first; if its handler throws, the sheet stays
                // open.
                onChange(option);
                close();
              }}
            />
          </ScrollView>
        </ActionsParentContainer>
      </BottomSheet>
    </View>
  );
}

/**
 * The options take no more height than they need and shrink where the sheet is lower, so that a
 * long list scrolls.
 */
const styles = StyleSheet.create({
  block: { gap: spacing.xs },
  input: { fontSize: 12 },
  options: { flexGrow: 0, flexShrink: 1, paddingHorizontal: spacing.lg },
});
