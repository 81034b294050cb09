import { beforeEach, expect, test, vi } from "vitest";

const { entries, getItem, setItem } = vi.hoisted(() => ({
  entries: new Map<string, string>(),
  getItem: vi.fn<() => string | null>(),
  setItem: vi.fn(),
}));

vi.mock("expo-crypto", () => ({ getRandomBytes: (count: number) => new Uint8Array(count) }));
vi.mock("expo-secure-store", () => ({ getItem, setItem }));
vi.mock("react-native-mmkv", () => ({
  createMMKV: () => ({ getString: entries.get.bind(entries), set: entries.set.bind(entries) }),
  deleteMMKV: () => entries.clear(),
}));

async function start() {
  vi.resetModules();
  // The phone's form; the browser's would be taken without the ending.
  return (await import("./storage.ts")).storage;
}

beforeEach(() => {
  vi.resetAllMocks();
  entries.set("root", "drafts");
});

test("a key that cannot be read costs nothing: the next start finds everything", async () => {
  getItem.mockReturnValue("key").mockImplementationOnce(() => {
    throw new Error("The phone is locked");
  });
  const storage = await start();
  await expect(storage.get("root")).rejects.toThrow("locked");
  await expect(storage.set("root", "no drafts")).rejects.toThrow("locked");
  expect(setItem).not.toHaveBeenCalled();
  expect(await (await start()).get("root")).toBe("drafts");
});

test("without a key the store begins anew", async () => {
  getItem.mockReturnValue(null);
  expect(await (await start()).get("root")).toBeUndefined();
  expect(setItem).toHaveBeenCalledOnce();
});
