/*
 * Joins the e-mail and the phone input into one flat object that a form can spread. Both keep
 * their state whichever is shown, so changing tabs loses no text. The number leaves here as
 * completeNumber, already put through fromAbroad, so searching, comparing and saving all use the
 * same form.
 */
import { useEmailInput } from "@/foundation/ui/inputs/useEmailInput";
import { usePhoneInput } from "@/foundation/ui/inputs/usePhoneInput";
import { fromAbroad } from "./newCustomer";
import type { TypedCustomer } from "./typedCustomer";

/** The two ways to reach a customer, of which a form shows one at a time. */
export function useContactFields(typed?: TypedCustomer) {
  const email = useEmailInput(typed?.emailInput);
  const phone = usePhoneInput(typed?.phoneInput, typed?.country);
  return {
    emailInput: email.emailInput,
    onChangeEmailInput: email.onChangeEmailInput,
    isEmailInputValid: email.isEmailInputValid,
    showEmailError: email.showError,
    setShowEmailError: email.setShowError,
    onEmailInputBlur: email.onBlur,
    emailErrorMessage: email.errorMessage,

    phoneInput: phone.phoneInput,
    onChangePhoneInput: phone.onChangePhoneInput,
    country: phone.country,
    changeCountry: phone.changeCountry,
    isPhoneInputValid: phone.isPhoneInputValid,
    showPhoneError: phone.showError,
    setShowPhoneError: phone.setShowError,
    onPhoneInputBlur: phone.onBlur,
    phoneErrorMessage: phone.errorMessage,
    completeNumber: fromAbroad(phone.completeNumber, phone.country.callingCode),
  };
}

/**
 * Derived from the hook, so that a field added there reaches the type by itself.
 */
export type ContactFields = ReturnType<typeof useContactFields>;
