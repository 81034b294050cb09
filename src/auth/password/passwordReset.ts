import { FORCE_CHANGE_PASSWORD } from "@/foundation/constants";
import { rejectWithErrorJson } from "@/services/http/authClient";
import {
  forgotPasswordConfirmService,
  forgotPasswordService,
  getUserDetailsService,
  resendVerificationEmailService,
  resetPasswordService,
} from "@/services/session/signIn";
import type { NewPassword } from "./passwordRules";

/** A reset whose code is on its way. It is forced where the account has a temporary password. */
export type PasswordReset =
  | { isForced: false; email: string; id: string }
  | { isForced: true; userId: string; firstName: string; lastName: string };

/** Has a code sent to the agent. Fails as the sign-in client does, also on a refusal. */
export async function requestReset(email: string): Promise<PasswordReset> {
  const { status, data } = await forgotPasswordService({ email });
  if (!status) rejectWithErrorJson({ message: "The reset was refused" });
  if (data?.code !== FORCE_CHANGE_PASSWORD) {
    return { isForced: false, email, id: data?.data?.id ?? "" };
  }
  const userId = data.username ?? "";
  const [, { data: user }] = await Promise.all([
    resendVerificationEmailService({ userId }),
    getUserDetailsService({ id: userId }),
  ]);
  return {
    isForced: true,
    userId,
    firstName: user?.firstName ?? "",
    lastName: user?.lastName ?? "",
  };
}

/** Sets the new password. Fails as `requestReset` does. */
export async function confirmReset(
  reset: PasswordReset,
  { code, password, confirmPassword }: NewPassword,
): Promise<void> {
  const { status } = reset.isForced
    ? await resetPasswordService({
        firstName: reset.firstName,
        lastName: reset.lastName,
        newPassword: password,
        confirmPassword,
        // The code that was sent is the account's temporary password.
        password: code,
        userId: reset.userId,
      })
    : await forgotPasswordConfirmService({
        email: reset.email,
        id: reset.id,
        otp: code,
        password,
        confirmPassword,
      });
  if (!status) rejectWithErrorJson({ message: "The new password was refused" });
}
