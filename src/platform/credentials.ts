import * as SecureStore from "expo-secure-store";

/** The secure store takes letters, digits, ".", "-" and "_" in its keys; addresses hold more. */
function keyOf(email: string): string {
  const escaped = email.replace(/[^A-Za-z0-9.-]/g, (sign) => `_${sign.codePointAt(0)}_`);
  return `password-${escaped}`;
}

export function savePassword(email: string, password: string): Promise<void> {
  return SecureStore.setItemAsync(keyOf(email), password, {
    keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
  });
}

export function readPassword(email: string): Promise<string | null> {
  return SecureStore.getItemAsync(keyOf(email));
}
