/** Whether an address may stand in a link or be opened: the web, mail and the phone, nothing else. */
export function isAllowedAddress(address: string): boolean {
  // Browsers read over blanks and control characters in and before the scheme.
  return /^(?:https?|mailto|tel):/i.test(address.replace(/[^!-~]/g, ""));
}
