const oneAlphabet = (password: string) => /[A-Za-z]/.test(password);
const oneUpperCase = (password: string) => /[A-Z]/.test(password);
const oneLowerCase = (password: string) => /[a-z]/.test(password);
const oneNumber = (password: string) => /\d/.test(password);
/** Symbols alone earn nothing, however many they are. */
const min8Chars = (password: string) =>
  password.length >= 8 && (oneAlphabet(password) || oneNumber(password));

/** In the order in which the screen lists them. */
export const PASSWORD_RULES = [
  { text: "8 Characters", isMetBy: min8Chars },
  { text: "Contains Number", isMetBy: oneNumber },
  { text: "Contains One Alphabet", isMetBy: oneAlphabet },
  { text: "Contains Uppercase", isMetBy: oneUpperCase },
  { text: "Contains Lowercase", isMetBy: oneLowerCase },
];

/** How many of the rules the password meets. */
export function passwordValidityChecker(password: string): number {
  return PASSWORD_RULES.filter(({ isMetBy }) => isMetBy(password)).length;
}

export interface NewPassword {
  code: string;
  password: string;
  confirmPassword: string;
}

export interface NewPasswordErrors {
  code?: string;
  password?: string;
}

/** The first thing that is wrong with the form, under the name of its field. */
export function checkNewPassword({
  code,
  password,
  confirmPassword,
}: NewPassword): NewPasswordErrors {
  if (!code) return { code: "OTP can not be empty" };
  if (password !== confirmPassword) {
    return { password: "The password and confirm password must be the same" };
  }
  if (passwordValidityChecker(password) < PASSWORD_RULES.length) {
    return { password: "The password does not match all the requirements" };
  }
  return {};
}
