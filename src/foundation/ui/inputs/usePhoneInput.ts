/*
 * Keeps the text of a phone field, its country and whether its error shows, and joins calling code
 * and text into one number on each render. Typing hides the error; leaving the field shows it if
 * there is text that fails `PHONE_REGEX`.
 */
import { useState } from "react";
import { PHONE_REGEX } from "../../constants";

export interface PhoneCountry {
  /** Two letters. */
  cca2: string;
  callingCode: string;
}

const AT_HOME: PhoneCountry = { cca2: "US", callingCode: "1" };

/**
 * Both arguments are starting values: later renders ignore them.
 */
export function usePhoneInput(typed = "", chosen = AT_HOME) {
  const [phoneInput, setPhoneInput] = useState(typed);
  const [country, changeCountry] = useState(chosen);
  const [showError, setShowError] = useState(false);
  const isPhoneInputValid = PHONE_REGEX.test(phoneInput.trim());
  return {
    phoneInput,
    setPhoneInput,
    onChangePhoneInput: (text?: string) => {
      setShowError(false);
      // "(555) 123-4567" becomes "5551234567". `setPhoneInput` stores its text without this step.
      setPhoneInput(text?.replace(/[^0-9]/g, "") ?? "");
    },
    country,
    changeCountry,
    isPhoneInputValid,
    showError,
    setShowError,
    onBlur: () => setShowError(phoneInput !== "" && !isPhoneInputValid),
    errorMessage: "Please enter a valid phone number",
    completeNumber: completeNumber(country, phoneInput),
  };
}

/** North American numbers are also written with the 1 that is their calling code. */
export function completeNumber({ callingCode }: PhoneCountry, digits: string): string {
  // Takes exactly eleven digits: "15551234567" gets just a plus, while "5551234567" gets "+1".
  const hasCode = callingCode === "1" && /^1\d{10}$/.test(digits);
  return hasCode ? `+${digits}` : `+${callingCode}${digits}`;
}
