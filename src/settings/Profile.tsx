/*
 * Shows the signed-in agent's name and email from the session token in the store, with a link to
 * the profile settings and a button for signing out. The component keeps no state of its own: the
 * tap on the button dispatches signOut, and the progress comes back through the store's signout
 * slice.
 */
import { useNavigation } from "@react-navigation/native";
import { StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { signOut } from "@/store/session/session";

/** The More tab. */
export function Profile() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // A falsy token becomes undefined here, so the optional reads below leave the name and the email
  // empty instead of throwing.
  const agent = useAppSelector((state) => state.auth.token || undefined);
  // Comes from the store rather than from the tap, so the button also shows a sign-out that was
  // started elsewhere.
  const isLeaving = useAppSelector((state) => state.auth.signout.loading);
  return (
    <SafeAreaView edges={["top"]} style={styles.page}>
      <View>
        <Text size="xl" weight={600} accessibilityRole="header">
          {agent?.operatorName}
        </Text>
        <Text color={colors.textMuted}>{agent?.operatorEmail}</Text>
        <Tappable onPress={() => navigation.navigate("ProfileSettings")} style={styles.link}>
          <Text color={colors.brand} weight={500}>
            Edit Profile
          </Text>
        </Tappable>
      </View>
      <GenericButton
        buttonText="Sign Out"
        onPress={() => dispatch(signOut())}
        isLoading={isLeaving}
      />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: spacing.xl, padding: spacing.lg, backgroundColor: colors.background },
  link: { minHeight: touchTarget, justifyContent: "center" },
});
