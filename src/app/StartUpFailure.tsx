/*
 * Tells the agent that the workspace did not load and offers two ways on, both through the store.
 * TabStack shows it while the home's phase is "failed", so it needs no callbacks: Retry dispatches
 * the start-up again, and a change of phase replaces this screen. Signing out ends in an empty
 * token, upon which ApplicationNavigator takes the whole home down.
 */
import { Image, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors, spacing } from "@/foundation/theme/tokens";
import { useTheme } from "@/foundation/theme/useTheme";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { Text } from "@/foundation/ui/Text";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { signOut } from "@/store/session/session";
import { init } from "@/store/startup/startup";

/** Takes the loader's place when the workspace could not be loaded. */
export function StartUpFailure() {
  const dispatch = useAppDispatch();
  // Read from the store, not kept here, so the button shows a sign-out under way wherever it was
  // begun.
  const isLeaving = useAppSelector((state) => state.auth.signout.loading);
  const { Images } = useTheme();
  // Both sides have flex 1 and so share the remaining height equally. That keeps the message in
  // the middle although only the lower side has content; without the empty upper one it would move
  // to the top.
  return (
    <SafeAreaView style={styles.page}>
      <View style={styles.side} />
      <View style={styles.message}>
        <Image source={Images.logo} accessibilityLabel="Velmarion" style={styles.logo} />
        <View accessibilityRole="alert" style={styles.text}>
          <Text size="lg" weight={600} align="center">
            Your workspace could not be loaded
          </Text>
          <Text color={colors.textMuted} align="center">
            Check your connection and try again.
          </Text>
        </View>
      </View>
      <View style={[styles.side, styles.actions]}>
        <GenericButton buttonText="Retry" onPress={() => dispatch(init())} />
        <GenericButton
          buttonText="Sign Out"
          backgroundColor={colors.background}
          textColor={colors.text}
          onPress={() => dispatch(signOut())}
          isLoading={isLeaving}
        />
      </View>
    </SafeAreaView>
  );
}

/** The logo stands still where the loader had it, with the text in place of the dots. */
const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: spacing.xl },
  side: { flex: 1, paddingVertical: spacing.xl },
  message: { alignItems: "center" },
  logo: { width: 200, height: 200 },
  text: { gap: spacing.xs, minHeight: 50 },
  actions: { justifyContent: "flex-end", gap: spacing.md },
});
