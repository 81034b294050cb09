/*
 * Shows the installed version and build above the maker's mark, as the foot of a settings page.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Brand } from "@/foundation/ui/marks/Brand";
import { Text } from "@/foundation/ui/Text";
import { installedBuild, installedVersion } from "@/platform/updates";

/**
 * Put together once, when the module loads, and not on each render; both values must be readable
 * without waiting by then.
 */
const VERSION = `Version ${installedVersion()} Build ${installedBuild()}`;

export function VersionWithLogo() {
  return (
    <View style={styles.footer}>
      <Text color={colors.textMuted}>{VERSION}</Text>
      <View style={styles.maker}>
        <Brand width={28} height={28} />
        <Text size="md" weight={600}>
          Velmarion
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { alignItems: "center", gap: spacing.sm, padding: spacing.lg },
  maker: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
});
