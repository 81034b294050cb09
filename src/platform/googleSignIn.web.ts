export function configureGoogleSignIn(_options: unknown): boolean {
  return true;
}

/** The demo workspace's own account: the browser form is for development. */
export async function chooseGoogleAccount(): Promise<{ accessToken: string } | undefined> {
  return { accessToken: "demo-google-account" };
}

export async function leaveGoogle(): Promise<void> {}
