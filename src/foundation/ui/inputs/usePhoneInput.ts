import { useState } from "react";
import { PHONE_REGEX } from "../../constants";

export interface PhoneCountry {
  /** Two letters. */
  cca2: string;
  callingCode: string;
}

export function usePhoneInput() {
  const [phoneInput, setPhoneInput] = useState("");
  const [country, changeCountry] = useState<PhoneCountry>({ cca2: "US", callingCode: "1" });
  const [showError, setShowError] = useState(false);
  const isPhoneInputValid = PHONE_REGEX.test(phoneInput.trim());
  return {
    phoneInput,
    setPhoneInput,
    onChangePhoneInput: (text?: string) => {
      setShowError(false);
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
  const hasCode = callingCode === "1" && /^1\d{10}$/.test(digits);
  return hasCode ? `+${digits}` : `+${callingCode}${digits}`;
}
