/*
 * Draws a bordered box with a value or its placeholder and reports a press to the caller, who
 * opens the picker. It holds no state: a picked value comes back through `value`. The visible
 * texts are hidden from screen readers, because the pressable around them already carries both in
 * one label, such as "Country: France".
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";
import { ErrorText } from "./ErrorText";

interface PressableInputProps {
  /**
   * An empty string counts as no value: the placeholder then takes its place, in a colour of its
   * own, and is the whole spoken label.
   */
  value: string;
  /** Shown while there is no value, and the name of the field for screen readers. */
  placeholder: string;
  onPress: () => void;
  /**
   * Takes away the chevron only; the field can still be pressed.
   */
  hideIcon?: boolean;
  errorMessage?: string;
}

/** Looks like a text field, but opens a picker. */
export function PressableInput({
  value,
  placeholder,
  onPress,
  hideIcon = false,
  errorMessage,
}: PressableInputProps) {
  return (
    <View style={styles.block}>
      <Tappable
        accessibilityLabel={value ? `${placeholder}: ${value}` : placeholder}
        onPress={onPress}
      >
        <View aria-hidden style={styles.field}>
          <Text size="xs" color={value ? colors.text : colors.placeholder} style={styles.value}>
            {value || placeholder}
          </Text>
          {!hideIcon && <AppIcon name="chevron-down" size={20} color={colors.icon} />}
        </View>
      </Tappable>
      <ErrorText text={errorMessage} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.xs },
  field: {
    minHeight: touchTarget + 2,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.sm,
    backgroundColor: colors.background,
  },
  value: { flex: 1 },
});
