/*
 * Leads through a password reset on one screen, with the form of the current step swapped in below
 * a shared heading. The first form reports a reset and its email once a code is sent; the second
 * form gets that reset to confirm it. Success and the link at the bottom share the same way back
 * to the sign-in screen.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { AuthRoutes } from "@/foundation/navigation/routes";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { AuthHeading } from "../AuthHeading";
import { AuthScreen } from "../AuthScreen";
import { NewPasswordForm } from "./NewPasswordForm";
import type { PasswordReset } from "./passwordReset";
import { RequestCodeForm } from "./RequestCodeForm";

/** Sets a new password in two steps: a code is sent, and comes back with the password. */
export function ForgotPassword({
  navigation,
  route,
}: StackScreenProps<AuthRoutes, "ForgotPassword">) {
  // Undefined means that no code has been sent and the first form shows. Once set, nothing here
  // clears it, so asking for a code with another email means leaving the screen and coming back.
  const [sent, setSent] = useState<{ reset: PasswordReset; email: string }>();
  // An answer may come when the agent has gone back already, and perhaps on to the code screen.
  const backToLogin = () => navigation.isFocused() && navigation.popTo("Login");
  // A forced reset also shows the email and a warning about old passwords. Both wait for the first
  // step, since isForced is known only from its result.
  return (
    <AuthScreen>
      <AuthHeading
        title="Reset Password"
        text={
          sent
            ? "It's time to reset your password. We sent you the verification code on your email/mobile"
            : "We’ll send you a code to reset your password."
        }
      />
      {sent?.reset.isForced && (
        <View style={styles.note}>
          <Text weight={500}>Note: Don't use any of your previous passwords</Text>
          <Text>Email: {sent.email}</Text>
        </View>
      )}
      {sent ? (
        <NewPasswordForm reset={sent.reset} onDone={backToLogin} />
      ) : (
        <RequestCodeForm
          initialEmail={route.params?.email ?? ""}
          onSent={(reset, email) => setSent({ reset, email })}
        />
      )}
      <Tappable onPress={backToLogin} style={styles.back}>
        <AppIcon name="arrow-back" size={18} color={colors.brand} />
        <Text color={colors.brand} weight={500}>
          Back to Login
        </Text>
      </Tappable>
    </AuthScreen>
  );
}

const styles = StyleSheet.create({
  note: {
    gap: spacing.xs,
    padding: spacing.md,
    borderRadius: radii.sm,
    backgroundColor: "#FFF5EA",
  },
  back: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    alignSelf: "center",
    gap: spacing.sm,
  },
});
