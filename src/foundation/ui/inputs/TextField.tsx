import { type ReactNode, type Ref, useState } from "react";
import {
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  View,
} from "react-native";
import { fontFace } from "../../theme/fontFace";
import { colors, fontSizes, radii, spacing, touchTarget } from "../../theme/tokens";
import { Text } from "../Text";
import { ErrorText } from "./ErrorText";

export interface TextFieldProps extends TextInputProps {
  ref?: Ref<TextInputInstance>;
  /** Stands above the field and names it for screen readers. */
  label?: string;
  errorMessage?: string;
  /** Marks the field without a line of text. */
  isInvalid?: boolean;
  left?: ReactNode;
  right?: ReactNode;
}

/** A bordered text input with an optional label, parts at its ends and an error line. */
export function TextField({
  label,
  errorMessage,
  isInvalid = Boolean(errorMessage),
  left,
  right,
  multiline,
  style,
  onFocus,
  onBlur,
  ...rest
}: TextFieldProps) {
  const [isFocused, setIsFocused] = useState(false);
  const borderColor = isFocused ? colors.accent : isInvalid ? colors.danger : colors.border;
  return (
    <View style={styles.block}>
      {label ? (
        <Text weight={500} style={styles.label}>
          {label}
        </Text>
      ) : null}
      <View style={[styles.frame, { borderColor }]}>
        {left}
        <TextInput
          accessibilityLabel={label}
          aria-invalid={isInvalid}
          placeholderTextColor={colors.placeholder}
          multiline={multiline}
          {...rest}
          onFocus={(event) => {
            setIsFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            onBlur?.(event);
          }}
          style={[styles.input, multiline && styles.multiline, style]}
        />
        {right}
      </View>
      <ErrorText text={errorMessage} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.xs, flexShrink: 1 },
  label: { marginBottom: spacing.xxs },
  frame: {
    flexDirection: "row",
    alignItems: "center",
    flexShrink: 1,
    // A button that appears within the border must not make it higher.
    minHeight: touchTarget + 2,
    borderWidth: 1,
    borderRadius: radii.sm,
    backgroundColor: colors.background,
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: touchTarget - 2,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    fontFamily: fontFace(),
    fontSize: fontSizes.sm,
    color: colors.text,
    // The browser draws its own ring unless the outline has a style.
    outlineStyle: "solid",
    outlineWidth: 0,
  },
  multiline: { minHeight: 88, textAlignVertical: "top" },
});
