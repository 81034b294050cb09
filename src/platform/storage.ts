import { getRandomBytes } from "expo-crypto";
import * as SecureStore from "expo-secure-store";
import { createMMKV, deleteMMKV } from "react-native-mmkv";

const ID = "velmarion";
const KEY_NAME = "storage-key";

/**
 * The device's key-value store, encrypted with a random key that rests in the secure credential
 * store. Without its key the old content is of no use to anybody and goes.
 */
function open() {
  let key = readKey();
  if (!key) {
    deleteMMKV(ID);
    key = newKey();
    SecureStore.setItem(KEY_NAME, key);
  }
  return createMMKV({ id: ID, encryptionKey: key, encryptionType: "AES-256" });
}

function readKey(): string | null {
  try {
    return SecureStore.getItem(KEY_NAME);
  } catch {
    return null;
  }
}

/** 32 letters, the longest key that the store takes. */
function newKey(): string {
  return Array.from(getRandomBytes(16), (byte) => byte.toString(16).padStart(2, "0")).join("");
}

let opened: ReturnType<typeof createMMKV> | undefined;

/** Fails where the store cannot be opened; nothing is ever written in the clear instead. */
function database() {
  opened ??= open();
  return opened;
}

export const storage = {
  get: async (key: string): Promise<string | undefined> => database().getString(key),
  set: async (key: string, text: string): Promise<void> => database().set(key, text),
  remove: async (key: string): Promise<void> => {
    database().remove(key);
  },
};
