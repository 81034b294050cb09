import type { ReactNode } from "react";
import { Image, ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { logos } from "@/foundation/theme/images";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

interface UpdatePageProps {
  message: string;
  children?: ReactNode;
  /** Stay in sight at the bottom, however long the rest is. */
  buttons?: ReactNode;
}

/** What the two update screens have in common. */
export function UpdatePage({ message, children, buttons }: UpdatePageProps) {
  return (
    <SafeAreaView style={styles.page}>
      <Image source={logos.fullLogo} accessibilityLabel="Velmarion" style={styles.logo} />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.heading}>
          <Text size={64} align="center" aria-hidden maxFontSizeMultiplier={1}>
            🚀
          </Text>
          <Text size="2xl" weight={700} color={colors.heading} align="center" role="heading">
            We're better than ever!
          </Text>
          <Text
            size="md"
            color={colors.textMuted}
            align="center"
            aria-live="polite"
            style={styles.message}
          >
            {message}
          </Text>
        </View>
        {children}
      </ScrollView>
      <View style={styles.buttons}>{buttons}</View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  // As high as the screen and no more: a stack's card in the browser grows with its content.
  page: { ...StyleSheet.absoluteFill, backgroundColor: colors.background },
  logo: { alignSelf: "center", width: 160, height: 40, marginTop: spacing.xl },
  content: { flexGrow: 1, justifyContent: "center", gap: spacing.xl, padding: spacing.xl },
  heading: { alignItems: "center", gap: spacing.sm },
  message: { maxWidth: 300 },
  buttons: { gap: spacing.md, padding: spacing.xl, paddingTop: spacing.sm },
});
