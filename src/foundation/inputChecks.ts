import { EMAIL_REGEX } from "./constants";

export function isEmailInputValid(text?: string | null): boolean {
  return EMAIL_REGEX.test(text?.trim() ?? "");
}

/** Wants a country code and a number of ten characters with a digit among them. */
export function mobileNumberRegex(countryCode?: string, number?: string): boolean {
  return Boolean(countryCode && number && /\d/.test(number) && number.length === 10);
}

/** Whether the text is an absolute address. */
export function isValidUrl(text: string): boolean {
  return URL.canParse(text);
}
