import { getRandomBytes } from "expo-crypto";
import * as SecureStore from "expo-secure-store";
import { createMMKV, deleteMMKV } from "react-native-mmkv";

const ID = "velmarion";
const KEY_NAME = "storage-key";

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
    SecureStore.setItem(KEY_NAME, key);
  }
  return createMMKV({ id: ID, encryptionKey: key, encryptionType: "AES-256" });
}

/** 32 letters, the longest key that the store takes. */
function newKey(): string {
  return Array.from(getRandomBytes(16), (byte) => byte.toString(16).padStart(2, "0")).join("");
}

let opened: ReturnType<typeof createMMKV> | undefined;
let failure: unknown;

/**
 * Fails where the store cannot be opened; nothing is ever written in the clear instead. It stays
 * shut until the next start: an app that has begun without its drafts would write over them.
 */
function database() {
  if (failure) throw failure;
  try {
    opened ??= open();
    return opened;
  } catch (error) {
    failure = error;
    throw error;
  }
}

export const storage = {
  get: async (key: string): Promise<string | undefined> => database().getString(key),
  set: async (key: string, text: string): Promise<void> => database().set(key, text),
  remove: async (key: string): Promise<void> => {
    database().remove(key);
  },
};
