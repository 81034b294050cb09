/** Browsers have no secure store; this form of the app is for development and demonstration. */
export async function savePassword(email: string, password: string): Promise<void> {
  localStorage.setItem(`password-${email}`, password);
}

export async function readPassword(email: string): Promise<string | null> {
  return localStorage.getItem(`password-${email}`);
}
