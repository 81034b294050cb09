import type { ReactNode } from "react";
import { Platform, StyleSheet, type TextInputProps, View } from "react-native";
import { fontFace } from "@/foundation/theme/fontFace";
import { colors, fontSizes, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

export const LINK_COLOR = "#1264a3";

/** One line of an e-mail's head: a grey label, its field, a hairline below. */
export function HeaderRow({ label, children }: { label?: string; children: ReactNode }) {
  return (
    <View style={styles.row}>
      {label ? <HeaderLabel label={label} /> : null}
      {children}
    </View>
  );
}

export function HeaderLabel({ label }: { label: string }) {
  return (
    <View style={styles.label}>
      <Text color={colors.textMuted}>{label} </Text>
    </View>
  );
}

/** What every input for an address is set to. */
export const addressInputProps = {
  autoCapitalize: "none",
  autoCorrect: false,
  // A browser's e-mail input hides the blanks that end a chip.
  keyboardType: Platform.OS === "web" ? "default" : "email-address",
} satisfies TextInputProps;

const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    paddingLeft: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
  label: { minWidth: 44, height: touchTarget, justifyContent: "center" },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: touchTarget,
    padding: 0,
    fontFamily: fontFace(),
    fontSize: fontSizes.sm,
    color: colors.text,
    outlineStyle: "solid",
    outlineWidth: 0,
  },
});

/** The look of a text input in a `HeaderRow`. */
export const headerInputStyle = styles.input;
