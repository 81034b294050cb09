import { getRandomBytes } from "expo-crypto";
import * as SecureStore from "expo-secure-store";
import { AppState, Platform } from "react-native";
import { createMMKV, deleteMMKV } from "react-native-mmkv";
import { showAlert } from "./alert";

const ID = "velmarion";
const KEY_NAME = "storage-key";
const SECOND_TRY_MS = 500;
/** What it opens is the agent's session: a backup must not take it to another phone. */
const STAYS_HERE = { keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY };

/**
 * The device's key-value store, encrypted with a random key that rests in the secure credential
 * store. Without its key the old content is of no use to anybody and goes. A key that cannot be read
 * just now, as on a locked phone, is an error and no missing key.
 */
function open() {
  let key = SecureStore.getItem(KEY_NAME);
  if (!key) {
    deleteMMKV(ID);
    key = newKey();
    SecureStore.setItem(KEY_NAME, key, STAYS_HERE);
  } else if (Platform.OS === "ios") {
    // An earlier version has stored it without that.
    SecureStore.setItemAsync(KEY_NAME, key, STAYS_HERE).catch(() => {});
  }
  return createMMKV({ id: ID, encryptionKey: key, encryptionType: "AES-256" });
}

/** 32 letters, the longest key that the store takes. */
function newKey(): string {
  return Array.from(getRandomBytes(16), (byte) => byte.toString(16).padStart(2, "0")).join("");
}

function cameToFront(): Promise<void> {
  return new Promise((resolve) => {
    const watch = AppState.addEventListener("change", (state) => {
      if (state !== "active") return;
      watch.remove();
      resolve();
    });
  });
}

async function openPatiently() {
  try {
    return open();
  } catch {
    // An iPhone gives out the key only while it is unlocked, as it is when the app is in front.
    if (AppState.currentState !== "active") await cameToFront();
    await new Promise((resolve) => setTimeout(resolve, SECOND_TRY_MS));
    return open();
  }
}

let opening: ReturnType<typeof openPatiently> | undefined;

/**
 * Fails where the store cannot be opened; nothing is ever written in the clear instead. It stays
 * shut until the next start: an app that has begun without its drafts would write over them.
 */
function database() {
  opening ??= openPatiently().catch((failure) => {
    showAlert(
      "Your saved data cannot be read",
      "Close the app and open it again. Until then, drafts and unsent messages are not saved on this phone.",
    );
    throw failure;
  });
  return opening;
}

export const storage = {
  get: async (key: string): Promise<string | undefined> => (await database()).getString(key),
  set: async (key: string, text: string): Promise<void> => (await database()).set(key, text),
  remove: async (key: string): Promise<void> => {
    (await database()).remove(key);
  },
};
