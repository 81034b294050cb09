/*
 * Draws a fixed title beside the Google icon; the press goes straight to the caller, which does
 * all the work.
 */
import { StyleSheet } from "react-native";
import { googleIconXml } from "../../icons/googleIcon";
import { colors, spacing } from "../../theme/tokens";
import { SvgIcon } from "../SvgIcon";
import { Button } from "./Button";

export function GoogleButton({ onPress }: { onPress: () => void }) {
  return (
    <Button
      shape="large"
      title="Continue with Google"
      fill={colors.background}
      outline={colors.border}
      before={<SvgIcon xml={googleIconXml} size={18} />}
      onPress={onPress}
      style={styles.button}
    />
  );
}

/**
 * Applied after the button's own styles, so this gap replaces the default `spacing.sm`.
 */
const styles = StyleSheet.create({
  button: { gap: spacing.md },
});
