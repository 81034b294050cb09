/**
 * Keeps the entries in the browser's localStorage, unencrypted; a missing key gives undefined, not
 * null.
 */
export const storage = {
  get: async (key: string): Promise<string | undefined> => localStorage.getItem(key) ?? undefined,
  set: async (key: string, text: string): Promise<void> => localStorage.setItem(key, text),
  remove: async (key: string): Promise<void> => localStorage.removeItem(key),
};
