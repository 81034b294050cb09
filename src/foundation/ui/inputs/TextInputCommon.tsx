import { type KeyboardTypeOptions, View } from "react-native";
import { fontSizes } from "../../theme/tokens";
import { TextField } from "./TextField";

interface TextInputCommonProps {
  value: string;
  onChangeText: (text: string) => void;
  multiline?: boolean;
  keyboardType?: KeyboardTypeOptions;
  /** Limits the whole block, error line included. */
  maxHeight?: number;
  autoFocus?: boolean;
  errorMessage?: string;
  /** What a screen reader calls the field. */
  accessibilityLabel?: string;
}

export function TextInputCommon({ maxHeight, ...field }: TextInputCommonProps) {
  return (
    <View style={{ maxHeight }}>
      <TextField {...field} placeholder="" style={{ fontSize: fontSizes.xs }} />
    </View>
  );
}
