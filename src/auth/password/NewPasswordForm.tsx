/*
 * Collects the code and the new password, checks them on the phone and only then confirms the
 * reset. Success shows a toast and calls onDone; a failure shows its text and leaves the fields
 * filled for another try.
 */
import { useState } from "react";
import { Keyboard } from "react-native";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { TextField, type TextFieldProps } from "@/foundation/ui/inputs/TextField";
import { unlessRunning } from "@/foundation/unlessRunning";
import { passwordFailureText } from "../signInFailure";
import { PasswordStrength } from "./PasswordStrength";
import { confirmReset, type PasswordReset } from "./passwordReset";
import { checkNewPassword, type NewPasswordErrors } from "./passwordRules";

export function NewPasswordForm({ reset, onDone }: { reset: PasswordReset; onDone: () => void }) {
  const [code, setCode] = useState("");
  const [password, setPassword] = useState("");
  const [confirmPassword, setConfirmPassword] = useState("");
  // The password error is split over two fields: the first one is marked invalid, and the text
  // stands under the second, below the pair.
  const [errors, setErrors] = useState<NewPasswordErrors>({});
  const [isBusy, setBusy] = useState(false);

  const onPressContinue = () =>
    unlessRunning("set a new password", async () => {
      Keyboard.dismiss();
      const form = { code, password, confirmPassword };
      const errors = checkNewPassword(form);
      // Stored before the early return, so a clean check also wipes the messages of the last
      // attempt.
      setErrors(errors);
      if (errors.code || errors.password) return;
      setBusy(true);
      // With both handlers given to one then, the error toast speaks for a failed request only,
      // not for something thrown by onDone.
      await confirmReset(reset, form).then(
        () => {
          renderSuccessToast({
            description: "Password reset successfully. You can now login with your new password",
          });
          onDone();
        },
        (failure) => renderErrorToast({ description: passwordFailureText(failure) }),
      );
      // Reached after success and failure alike; otherwise the button would go on loading after a
      // refused code.
      setBusy(false);
    });

  return (
    <>
      <TextField
        label="OTP (one time passcode)"
        placeholder="OTP"
        value={code}
        onChangeText={setCode}
        errorMessage={errors.code}
        autoCapitalize="none"
        autoComplete="one-time-code"
        autoCorrect={false}
      />
      <PasswordField
        label="New Password"
        value={password}
        onChangeText={setPassword}
        isInvalid={Boolean(errors.password)}
      />
      <PasswordField
        label="Confirm Password"
        value={confirmPassword}
        onChangeText={setConfirmPassword}
        errorMessage={errors.password}
        isInvalid={false}
        onSubmitEditing={onPressContinue}
      />
      {password !== "" && <PasswordStrength password={password} />}
      <GenericButton buttonText="Continue" onPress={onPressContinue} isLoading={isBusy} />
    </>
  );
}

/**
 * Declared outside the form, so its identity is stable and typing does not remount the field and
 * lose the focus. The caller's props are spread last and win over the defaults, for instance a
 * placeholder other than the label.
 */
const PasswordField = (field: TextFieldProps) => (
  <TextField
    placeholder={field.label}
    autoCapitalize="none"
    autoComplete="new-password"
    autoCorrect={false}
    secureTextEntry
    {...field}
  />
);
