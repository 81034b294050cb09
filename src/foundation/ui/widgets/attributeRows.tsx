/*
 * Draws one row of a list of details: a label on the left and its value on the right.
 * AttributeBase owns the layout and decides whether the row can be pressed; Attribute hands it a
 * text value as its child, while AttributeWithCustomValue leaves the value to the caller's
 * children. Nothing here holds state, so a row shows just what its props say.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "../../theme/tokens";
import { Tappable } from "../buttons/Tappable";
import { SvgIcon } from "../SvgIcon";
import { Text } from "../Text";

interface AttributeKeyProps {
  value: string;
  showError?: boolean;
  isBold?: boolean;
}

export function AttributeKey({ value, showError = false, isBold = false }: AttributeKeyProps) {
  // An error outranks bold: with both flags set the label takes the invalid colour. Bold changes
  // the colour alone, since the weight is 500 in either case.
  const color = showError ? colors.invalid : isBold ? colors.text : colors.textMuted;
  return (
    <Text size="xs" weight={500} color={color} style={styles.half}>
      {value}
    </Text>
  );
}

interface AttributeValueProps {
  value?: string;
  isEditable?: boolean;
}

/** A mail address that is too long for the line goes on after its "@". */
const breakable = (value: string) => value.replace("@", "@\u200b");

/**
 * Undefined and "" both show as "-", so an empty value still leaves something to see. The brand
 * colour only marks the value as editable; pressing it works through the handlers of the row.
 */
export function AttributeValue({ value, isEditable = false }: AttributeValueProps) {
  return (
    <Text size="xs" color={isEditable ? colors.brand : colors.text} style={styles.half}>
      {value ? breakable(value) : "-"}
    </Text>
  );
}

interface RowProps {
  keyName: string;
  onPress?: () => void;
  onLongPress?: () => void;
  /** SVG text, drawn in blue. */
  iconName?: string;
  showError?: boolean;
}

/** A label, and beside it whatever its children show of the value. */
export function AttributeBase({
  keyName,
  onPress,
  onLongPress,
  iconName,
  showError,
  children,
}: RowProps & { children?: ReactNode }) {
  const content = (
    <>
      <View style={styles.key}>
        {iconName ? <SvgIcon xml={iconName} size={16} fill={colors.accent} /> : null}
        <AttributeKey value={keyName} showError={showError} />
      </View>
      <View style={styles.value}>{children}</View>
    </>
  );
  // One handler is enough to make the whole row pressable. With neither, a plain View of the same
  // style takes its place, so both kinds of row line up.
  if (!onPress && !onLongPress) return <View style={styles.row}>{content}</View>;
  return (
    <Tappable onPress={onPress} onLongPress={onLongPress} delayLongPress={200} style={styles.row}>
      {content}
    </Tappable>
  );
}

export function Attribute({
  keyValue,
  isEditable,
  ...row
}: RowProps & { keyValue?: string; isEditable?: boolean }) {
  // The value and its flag were taken out of the props above, so the spread passes on only what
  // the row itself uses.
  return (
    <AttributeBase {...row}>
      <AttributeValue value={keyValue} isEditable={isEditable} />
    </AttributeBase>
  );
}

/** For tags and the like. */
export function AttributeWithCustomValue(
  row: Omit<RowProps, "onLongPress" | "showError"> & { children?: ReactNode },
) {
  return <AttributeBase {...row} />;
}

const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs,
  },
  key: { flex: 4, flexDirection: "row", alignItems: "center", gap: spacing.sm },
  // A little wider, for mail addresses.
  value: { flex: 5, flexDirection: "row", alignItems: "center" },
  // An address without blanks breaks in place of leaving the row.
  half: { flex: 1, minWidth: 0 },
});
