/*
 * Runs the phone's storage against a fake keychain, a Map in place of the encrypted store and an
 * app state that the tests set. Each test loads the module afresh, since it remembers its one
 * attempt to open the store; a second load stands for the next start of the app.
 */
import { beforeEach, expect, test, vi } from "vitest";

const { entries, getItem, setItem, setItemAsync, showAlert, AppState } = vi.hoisted(() => ({
  entries: new Map<string, string>(),
  getItem: vi.fn<() => string | null>(),
  setItem: vi.fn(),
  setItemAsync: vi.fn(),
  showAlert: vi.fn(),
  AppState: { currentState: "active", addEventListener: vi.fn() },
}));

vi.mock("expo-crypto", () => ({ getRandomBytes: (count: number) => new Uint8Array(count) }));
vi.mock("react-native", () => ({ AppState, Platform: { OS: "ios" } }));
vi.mock("./alert", () => ({ showAlert }));
vi.mock("expo-secure-store", () => ({
  getItem,
  setItem,
  setItemAsync,
  WHEN_UNLOCKED_THIS_DEVICE_ONLY: "here",
}));
vi.mock("react-native-mmkv", () => ({
  createMMKV: () => ({ getString: entries.get.bind(entries), set: entries.set.bind(entries) }),
  // Makes a deleted store visible: the "root" entry is gone afterwards.
  deleteMMKV: () => entries.clear(),
}));

const ON_DEVICE = { keychainAccessible: "here" };

async function start() {
  vi.resetModules();
  // The phone's form; the browser's would be taken without the ending.
  return (await import("./storage.ts")).storage;
}

beforeEach(() => {
  vi.resetAllMocks();
  // The reset above takes away the result too, and the storage calls catch on the promise it
  // expects here.
  setItemAsync.mockResolvedValue(undefined);
  entries.set("root", "drafts");
  AppState.currentState = "active";
});

function refuse(): never {
  throw new Error("The phone is locked");
}

test("an app that starts on a locked phone waits for its key until it is in front", async () => {
  AppState.currentState = "background";
  AppState.addEventListener.mockReturnValue({ remove() {} });
  getItem.mockImplementation(refuse);
  // Not awaited yet: the first try has failed and the listener is registered by the time this line
  // is done. The key becomes readable before "active" is reported, so the second try, half a
  // second later, succeeds.
  const reading = (await start()).get("root");
  getItem.mockReturnValue("key");
  AppState.addEventListener.mock.lastCall?.[1]("active");
  expect(await reading).toBe("drafts");
  expect(AppState.addEventListener).toHaveBeenCalledOnce();
  expect(showAlert).not.toHaveBeenCalled();
});

test("a key that stays unreadable is told of and costs nothing: the next start finds everything", async () => {
  getItem.mockImplementation(refuse);
  const storage = await start();
  await expect(storage.get("root")).rejects.toThrow("locked");
  // The key could be read from here on, but the failed opening is kept: the write is rejected with
  // the same error, and the alert is not repeated.
  getItem.mockReturnValue("key");
  await expect(storage.set("root", "no drafts")).rejects.toThrow("locked");
  expect(showAlert).toHaveBeenCalledOnce();
  // A new key would have meant deleting the old store.
  expect(setItem).not.toHaveBeenCalled();
  expect(await (await start()).get("root")).toBe("drafts");
});

test("without a key the store begins anew", async () => {
  getItem.mockReturnValue(null);
  expect(await (await start()).get("root")).toBeUndefined();
  expect(setItem).toHaveBeenCalledExactlyOnceWith("storage-key", expect.any(String), ON_DEVICE);
});

test("a key that could travel with a backup stays on its phone from now on, and opens the same store", async () => {
  getItem.mockReturnValue("key");
  expect(await (await start()).get("root")).toBe("drafts");
  expect(setItemAsync).toHaveBeenCalledExactlyOnceWith("storage-key", "key", ON_DEVICE);
});
