/** The calling code, which is what stands before the last ten digits, and the last four. */
export function maskedPhone(phone: string): string {
  return `${phone.slice(0, -10)} ******${phone.slice(-4)}`;
}
