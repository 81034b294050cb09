/*
 * Asks for the account's email address and has a reset code sent to it. A press, or submitting
 * from the keyboard, checks the address first, then calls `requestReset` and hands the resulting
 * reset to the parent through `onSent`. Whatever goes wrong ends up as one text under the field.
 */
import { useState } from "react";
import { Keyboard } from "react-native";
import { isEmailInputValid } from "@/foundation/inputChecks";
import { renderSuccessToast } from "@/foundation/toasts";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { TextField } from "@/foundation/ui/inputs/TextField";
import { unlessRunning } from "@/foundation/unlessRunning";
import { passwordFailureText } from "../signInFailure";
import { normalisedEmail } from "../typedSignIn";
import { type PasswordReset, requestReset } from "./passwordReset";

/**
 * Also compared with `error` while rendering: only this fault marks the field as invalid, while a
 * failed request just shows its text.
 */
const INVALID_EMAIL = "Invalid Email entered.";

interface RequestCodeFormProps {
  initialEmail: string;
  /** With the address as it was typed. */
  onSent: (reset: PasswordReset, email: string) => void;
}

export function RequestCodeForm({ initialEmail, onSent }: RequestCodeFormProps) {
  const [email, setEmail] = useState(initialEmail);
  const [error, setError] = useState("");
  const [isBusy, setBusy] = useState(false);

  const onPressRequestOtp = () =>
    unlessRunning("request a password reset", async () => {
      Keyboard.dismiss();
      // Leaves before the busy flag is set, so a bad address neither starts the spinner nor sends
      // a request.
      if (!isEmailInputValid(email)) return setError(INVALID_EMAIL);
      setError("");
      setBusy(true);
      await requestReset(normalisedEmail(email)).then(
        (reset) => {
          // The service got the normalised address, the parent gets the typed one.
          onSent(reset, email);
          renderSuccessToast({ description: "New OTP has been sent" });
        },
        (failure) => setError(passwordFailureText(failure)),
      );
      // Reached after a refusal too, because the second handler above turns the rejection into a
      // text.
      setBusy(false);
    });

  return (
    <>
      <TextField
        accessibilityLabel="Email address"
        placeholder="Email address"
        value={email}
        onChangeText={setEmail}
        errorMessage={error}
        isInvalid={error === INVALID_EMAIL}
        autoCapitalize="none"
        autoComplete="username"
        autoCorrect={false}
        keyboardType="email-address"
        onSubmitEditing={onPressRequestOtp}
      />
      <GenericButton buttonText="Request OTP" onPress={onPressRequestOtp} isLoading={isBusy} />
    </>
  );
}
