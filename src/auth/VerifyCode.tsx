/*
 * Takes the code that completes a sign-in and can have another one sent. There is no submit
 * button: a completed code is sent off at once. User, phone and first session id arrive with the
 * route, but the password is read from heldPassword whenever a request needs it. A rejected code
 * empties the field for another try.
 */
import type { RouteProp } from "@react-navigation/native";
import { useState } from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import { GENERIC_ERROR_MESSAGE, MFA_RESEND_CODE_MESSAGE } from "@/foundation/constants";
import type { AuthRoutes } from "@/foundation/navigation/routes";
import { spacing } from "@/foundation/theme/tokens";
import { renderToast } from "@/foundation/toasts";
import { BackButton } from "@/foundation/ui/buttons/BackButton";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { unlessRunning } from "@/foundation/unlessRunning";
import { resendMfaCode } from "@/services/session/account";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { loginWithVerificationCode } from "@/store/session/signIn";
import { AuthHeading } from "./AuthHeading";
import { AuthScreen } from "./AuthScreen";
import { serverTextOf } from "./signInFailure";
import { CustomCodeField } from "./twoStep/CustomCodeField";
import { maskedPhone } from "./twoStep/maskedPhone";
import { ResendButton } from "./twoStep/ResendButton";
import { useTimerToHideButton } from "./twoStep/useTimerToHideButton";
import { useCodeEntry, useVerificationCode } from "./twoStep/useVerificationCode";
import { heldPassword } from "./typedSignIn";

/** The second step of a sign-in. A wrong code is reported by the sign-in screen underneath. */
export function VerifyCode({ route }: { route: RouteProp<AuthRoutes, "VerifyCode"> }) {
  const { phone, username, shouldRemember } = route.params;
  const dispatch = useAppDispatch();
  const isSigningIn = useAppSelector((state) => state.auth.login.loading);
  // Starts from the route but lives in state, because a resend can bring a new id that the next
  // code must be sent with.
  const [sessionId, setSessionId] = useState(route.params.sessionId);
  const [isResending, setResending] = useState(false);
  // Locked from the start, as a code has just been sent when this screen opens.
  const resendLock = useTimerToHideButton({ startsLocked: true });
  const { code, setCode } = useVerificationCode();

  const submitCode = (code: string) =>
    unlessRunning("sign in with a code", async () => {
      Keyboard.dismiss();
      const password = heldPassword.read();
      const outcome = await dispatch(
        loginWithVerificationCode({ username, code, sessionId, shouldRemember, password }),
      );
      // An emptied field takes the focus: not while the screen is on its way out.
      if (loginWithVerificationCode.rejected.match(outcome)) setCode("");
    });

  const enterCode = useCodeEntry({ setCode, onComplete: submitCode });

  const onPressResend = async () => {
    // A resend may swap the session id and empties the field, so it waits for a sign-in or an
    // earlier resend to end.
    if (isSigningIn || isResending) return;
    setResending(true);
    resendLock.disableButton();
    // Both outcomes are handled inside then, so a failed request still reaches the two resets
    // below.
    await resendMfaCode({ username, password: heldPassword.read() }).then(
      ({ data: answer }) => {
        const newSessionId = answer?.data?.sessionId;
        // An answer without an id counts as a failure: the old id stays in use and the generic
        // message is shown.
        if (newSessionId) setSessionId(newSessionId);
        renderToast(newSessionId ? MFA_RESEND_CODE_MESSAGE : GENERIC_ERROR_MESSAGE);
      },
      (failure) => renderToast(serverTextOf(failure)),
    );
    // Clears the digits after a failed resend too.
    setCode("");
    setResending(false);
  };

  return (
    <AuthScreen corner={<BackButton />}>
      <AuthHeading
        icon="paper-plane-outline"
        title="Enter verification code"
        text={`Enter the code sent to ${maskedPhone(phone)}`}
      />
      <View style={styles.activity}>{isSigningIn && <Spinner />}</View>
      <CustomCodeField value={code} setValue={enterCode} />
      <ResendButton {...resendLock} isLoading={isResending} onPress={onPressResend} />
    </AuthScreen>
  );
}

/**
 * The height is fixed, so the code field does not jump when the spinner comes and goes.
 */
const styles = StyleSheet.create({ activity: { height: spacing.xl, justifyContent: "center" } });
