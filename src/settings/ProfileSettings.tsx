/*
 * Lays out the page on which an agent sets up 2-step verification, with MfaSection doing the
 * actual work inside a card. The header stands outside the ScrollView, so the title and Cancel
 * stay in place while the sections scroll. The page itself holds no draft and saves nothing.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { MfaSection } from "@/auth/twoStep/MfaSection";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

export function ProfileSettings() {
  // Cancel does no more than leave the page: there is nothing here to undo, and what MfaSection
  // has done is not touched by it.
  const goBack = useGoBack();
  return (
    <SafeAreaView edges={["top"]} style={styles.page}>
      <View style={styles.header}>
        <Text size={17} weight={600} align="center" accessibilityRole="header">
          Edit Profile
        </Text>
        <Tappable onPress={goBack} style={styles.cancel}>
          <Text size={17} color={colors.brand}>
            Cancel
          </Text>
        </Tappable>
      </View>
      {/* The dialogs of a section are its children: a tap in them must not just hide the keyboard. */}
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={styles.sections}
        contentContainerStyle={styles.section}
      >
        <Text size="md" weight={600} accessibilityRole="header">
          2-Step verification
        </Text>
        <Text color={colors.textMuted}>
          Add an extra layer of security when logging in to your Velmarion account
        </Text>
        <View style={styles.card}>
          <MfaSection />
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}

/**
 * Cancel is taken out of the layout with an absolute position, so the title centres over the full
 * width and not over what Cancel leaves free. Its height of 100% makes the whole height of the
 * header react to a tap. Cancel also comes after the title in the tree, which puts it on top where
 * the two overlap.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  header: {
    minHeight: touchTarget + spacing.sm,
    justifyContent: "center",
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
  cancel: {
    position: "absolute",
    height: "100%",
    justifyContent: "center",
    paddingHorizontal: spacing.lg,
  },
  sections: { backgroundColor: colors.sheet },
  section: { gap: spacing.xs, padding: spacing.lg },
  card: {
    marginTop: spacing.sm,
    padding: spacing.lg,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
});
