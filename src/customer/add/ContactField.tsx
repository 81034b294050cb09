/*
 * Chooses between an email line and a phone input and wires either to the same set of fields,
 * whose state belongs to the caller. Both the search form and the profile's dialog use it.
 */
import { MobileNumberInput } from "@/foundation/ui/inputs/MobileNumberInput";
import { InputItem } from "./InputItem";
import type { ContactFields } from "./useContactFields";

interface ContactFieldProps {
  isEmail: boolean;
  fields: ContactFields;
}

/** The address or the number of a customer. */
export function ContactField({ isEmail, fields }: ContactFieldProps) {
  // An error needs two things: an invalid value and the flag that allows showing it. A half-typed
  // "ann@" that counts as invalid stays unmarked while `showEmailError` is false.
  return isEmail ? (
    <InputItem
      key="email"
      autoFocus
      placeholder="Enter email ID"
      keyboardType="email-address"
      autoCapitalize="none"
      value={fields.emailInput}
      onChangeText={fields.onChangeEmailInput}
      onBlur={fields.onEmailInputBlur}
      isInvalid={!fields.isEmailInputValid && fields.showEmailError}
      errorMessage={fields.emailErrorMessage}
    />
  ) : (
    <MobileNumberInput
      key="phone"
      showHeading={false}
      phoneInput={fields.phoneInput}
      onChangePhoneInput={fields.onChangePhoneInput}
      country={fields.country}
      changeCountry={fields.changeCountry}
      onBlur={fields.onPhoneInputBlur}
      isInvalid={!fields.isPhoneInputValid && fields.showPhoneError}
      errorMessage={fields.phoneErrorMessage}
    />
  );
}
