import { type ConfigureParams, GoogleSignin } from "@react-native-google-signin/google-signin";
import { Platform } from "react-native";

/** Tells whether this build can sign in with Google at all. */
export function configureGoogleSignIn(
  options: ConfigureParams & { iosClientId?: string },
): boolean {
  if (!options.webClientId) return false;
  // Without its own identifier, and the scheme that goes with it, iOS would end the app at the press.
  if (Platform.OS === "ios" && !options.iosClientId) return false;
  GoogleSignin.configure(options);
  return true;
}

/** Shows the account chooser; nothing when the agent leaves it without a choice. */
export async function chooseGoogleAccount(): Promise<{ accessToken: string } | undefined> {
  await GoogleSignin.hasPlayServices();
  if (GoogleSignin.getCurrentUser()) {
    const { accessToken } = await GoogleSignin.getTokens();
    await GoogleSignin.clearCachedAccessToken(accessToken);
  }
  const chosen = await GoogleSignin.signIn();
  if (chosen.type !== "success") return undefined;
  const { accessToken } = await GoogleSignin.getTokens();
  return { accessToken };
}

export async function leaveGoogle(): Promise<void> {
  await Promise.allSettled([GoogleSignin.revokeAccess(), GoogleSignin.signOut()]);
}
