/*
 * Runs the changes to two-step verification as steps of one dialog. A change starts with a number
 * or with a request to disable, goes on to a code that the service sends, and ends when that code
 * is verified and the status is loaded again. Requests pass through `request`, which keeps the
 * busy flag and the error text, so the dialog shows the outcome of the latest one.
 */
import { useState } from "react";
import {
  GENERIC_ERROR_MESSAGE,
  INVALID_MOBILE_NUMBER,
  MFA_CODE_LENGTH,
  MFA_INVALID_CODE_FORMATTED,
} from "@/foundation/constants";
import { mobileNumberRegex } from "@/foundation/inputChecks";
import { showToast } from "@/foundation/toasts";
import { usePhoneInput } from "@/foundation/ui/inputs/usePhoneInput";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { unlessRunning } from "@/foundation/unlessRunning";
import { getDisableMFACode, updateMFAPhoneNumber, verifyMFACode } from "@/services/session/account";
import { useAppSelector } from "@/store/hooks";
import { twoStepFailureText } from "../signInFailure";
import { useGetMfaStatus } from "./useGetMfaStatus";
import { useTimerToHideButton } from "./useTimerToHideButton";
import { useCodeEntry, useVerificationCode } from "./useVerificationCode";

/** What the dialog asks for: a number, or the code that confirms turning on or off. */
export type MfaStep = "number" | "enable" | "disable";

const SUCCESS_TEXTS = {
  enable: "2-step verification has been set up successfully",
  disable: "2-Step verification has been disabled",
};

/** Turns two-step verification on, moves it to another number, or turns it off. */
export function useMfaData() {
  const accessToken = useAppSelector(({ auth }) => (auth.token ? auth.token.access : ""));
  const { mfaStatus, mfaStatusLoading, hasMfaStatusFailed, getMfaStatus } = useGetMfaStatus();
  const dialog = useModalStates();
  const [step, setStep] = useState<MfaStep>("number");
  const [getCodeLoading, setCodeLoading] = useState(false);
  const [errorMessage, setErrorMessage] = useState("");
  const enableMfaTimer = useTimerToHideButton();
  const disableMfaTimer = useTimerToHideButton();
  const { code, setCode } = useVerificationCode();
  const phone = usePhoneInput();
  // The field may have changed since: a code confirms the number that it went to.
  const [numberSentTo, setNumberSentTo] = useState("");

  // Each step starts without the error or the digits of the step before.
  const open = (step: MfaStep) => {
    setStep(step);
    setErrorMessage("");
    setCode("");
    dialog.openModal();
  };

  /** One request at a time. `send` says whether the service agreed; if not, the dialog says why. */
  const request = (send: () => Promise<boolean | undefined>) =>
    unlessRunning("change two-step verification", async () => {
      setErrorMessage("");
      setCodeLoading(true);
      // A falsy answer gives the generic text, a rejection the server's own where there is one, so
      // nothing is thrown past this point.
      const failureText = await send().then(
        (isDone) => (isDone ? "" : GENERIC_ERROR_MESSAGE),
        twoStepFailureText,
      );
      setErrorMessage(failureText);
      // Emptying a full code also brings the focus back to the code field.
      if (failureText) setCode("");
      setCodeLoading(false);
    });

  const sendEnableCode = (phoneNumber: string) =>
    request(async () => {
      enableMfaTimer.disableButton();
      const { data } = await updateMFAPhoneNumber({ phoneNumber, accessToken });
      if (!data?.status) return false;
      // Stored only once the service has agreed, so a refused number never becomes the one that a
      // code confirms.
      setNumberSentTo(phoneNumber);
      open("enable");
      return true;
    });

  const getMFAEnableCode = () => {
    // Checked outside `request`, so a malformed number starts no countdown and no spinner.
    if (!mobileNumberRegex(phone.country.callingCode, phone.phoneInput)) {
      return setErrorMessage(INVALID_MOBILE_NUMBER);
    }
    sendEnableCode(phone.completeNumber);
  };

  const getMfaDisableCode = () =>
    request(async () => {
      // Opens before the request, unlike the enable step: no dialog is open yet when "Disable" is
      // pressed, and the spinner and any error need one.
      open("disable");
      disableMfaTimer.disableButton();
      const { data } = await getDisableMFACode({ phoneNumber: phone.completeNumber, accessToken });
      setCode("");
      return data?.status;
    });

  const verifyCode = (code: string) => {
    // The number step has no code to verify; past this line `step` is a valid `action` for the
    // service.
    if (step === "number") return;
    if (code.length !== MFA_CODE_LENGTH) return setErrorMessage(MFA_INVALID_CODE_FORMATTED);
    request(async () => {
      const phoneNumber = step === "enable" ? numberSentTo : phone.completeNumber;
      const { data } = await verifyMFACode({ code, phoneNumber, accessToken, action: step });
      // Comes before closing, so the section behind the dialog already shows the new state when it
      // is uncovered.
      await getMfaStatus();
      if (!data?.status) return false;
      dialog.closeModal();
      const description = SUCCESS_TEXTS[step];
      showToast({ status: "success", title: "Success", description, closable: true });
      return true;
    });
  };

  // A completed code is verified without a press. It arrives as an argument, since the `code` of
  // this render does not hold the last digit yet.
  const enterCode = useCodeEntry({
    setCode,
    onComplete: verifyCode,
    awaitsSms: dialog.isModalOpen,
  });

  return {
    mfaStatus,
    mfaStatusLoading,
    hasMfaStatusFailed,
    step,
    isDialogOpen: dialog.isModalOpen,
    openMfaCodeModal: () => open("number"),
    closeDialog: dialog.closeModal,
    getCodeLoading,
    errorMessage,
    phone,
    numberSentTo,
    code,
    enterCode,
    verifyCode: () => verifyCode(code),
    getMFAEnableCode,
    // Goes to the number that got the first code, whatever the field holds by now.
    resendEnableCode: () => sendEnableCode(numberSentTo),
    getMfaDisableCode,
    enableMfaTimer,
    disableMfaTimer,
  };
}
