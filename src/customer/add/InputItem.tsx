/*
 * Wraps `TextField` with the defaults of this form, so that an error message is passed on only
 * while the value is invalid.
 */
import { TextField, type TextFieldProps } from "@/foundation/ui/inputs/TextField";

interface InputItemProps
  extends Pick<TextFieldProps, "label" | "autoFocus" | "keyboardType" | "autoCapitalize"> {
  value: string;
  onChangeText: (text: string) => void;
  placeholder?: string;
  isInvalid?: boolean;
  onBlur?: () => void;
  /** Shown while the value is invalid. */
  errorMessage?: string;
}

/** A line of the form. */
export function InputItem({
  placeholder = "",
  isInvalid = false,
  errorMessage,
  ...field
}: InputItemProps) {
  // The props after the spread win over it. The placeholder names the field for screen readers
  // only if `label` is null or undefined.
  return (
    <TextField
      {...field}
      accessibilityLabel={field.label ?? placeholder}
      placeholder={placeholder}
      isInvalid={isInvalid}
      errorMessage={isInvalid ? errorMessage : undefined}
      autoCorrect={false}
    />
  );
}
