import { StyleSheet } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

/** Under an editor: what a colleague has made of its value since it was opened, if anything. */
export const ChangedMeanwhile = ({ to }: { to?: string }) =>
  to === undefined ? null : (
    <Text size="xs" color={colors.textMuted} style={styles.hint}>
      {to ? `Changed meanwhile to: ${to}` : "Emptied meanwhile"}
    </Text>
  );

const styles = StyleSheet.create({ hint: { marginTop: spacing.xs } });
