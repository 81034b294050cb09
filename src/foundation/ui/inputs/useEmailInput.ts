/*
 * Holds the text of an email field and whether its error shows: typing hides the error, and
 * leaving the field shows it for text that is invalid but not empty.
 */
import { useState } from "react";
import { EMAIL_REGEX } from "../../constants";

export function useEmailInput(typed = "") {
  const [emailInput, setEmailInput] = useState(typed);
  const [showError, setShowError] = useState(false);
  const isEmailInputValid = EMAIL_REGEX.test(emailInput);
  return {
    emailInput,
    onChangeEmailInput: (text?: string) => {
      setShowError(false);
      setEmailInput(text?.trim().toLowerCase() ?? "");
    },
    isEmailInputValid,
    showError,
    setShowError,
    onBlur: () => {
      if (!emailInput) setShowError(false);
      else if (!isEmailInputValid) setShowError(true);
    },
    errorMessage: "Please enter a valid email ID",
  };
}
