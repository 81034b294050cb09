import { StyleSheet } from "react-native";
import { googleIconXml } from "../../icons/googleIcon";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { SvgIcon } from "../SvgIcon";
import { Text } from "../Text";
import { Tappable } from "./Tappable";

export function GoogleButton({ onPress }: { onPress: () => void }) {
  return (
    <Tappable onPress={onPress} style={styles.button}>
      <SvgIcon xml={googleIconXml} size={18} />
      <Text size="md" weight={500} style={styles.label}>
        Continue with Google
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: touchTarget + 4,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.sm,
    backgroundColor: colors.background,
  },
  label: { flexShrink: 1 },
});
