/*
 * Fills a route with its own name and a notice that the screen is not built, optionally with a
 * back button.
 */
import { useRoute } from "@react-navigation/native";
import { StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors, spacing } from "@/foundation/theme/tokens";
import { BackButton } from "@/foundation/ui/buttons/BackButton";
import { Text } from "@/foundation/ui/Text";

/** Stands on the routes whose screens are still to be built. */
export function Placeholder({ canGoBack = false }: { canGoBack?: boolean }) {
  // Read from the surrounding route, so one component serves any number of them; outside a screen
  // useRoute throws.
  const { name } = useRoute();
  return (
    <SafeAreaView edges={["top"]} style={styles.page}>
      {canGoBack && <BackButton />}
      <View style={styles.content}>
        <Text size="xl" weight={600} accessibilityRole="header">
          {name}
        </Text>
        <Text color={colors.textMuted} align="center">
          This screen is not built yet.
        </Text>
      </View>
    </SafeAreaView>
  );
}

/**
 * A navigator passes its screens no canGoBack, so the variant with the button has to be a
 * component of its own.
 */
export const PlaceholderModal = () => <Placeholder canGoBack />;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  content: {
    flex: 1,
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.sm,
    padding: spacing.xl,
  },
});
