/*
 * Loads the settings afresh in development and in release mode and looks at the addresses that
 * other modules make of them. The stubs must stand before the imports run, so each build sets the
 * mode first, then imports, then gathers the addresses and the names of missing settings.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

const DEPLOYMENT = "https://ws.example";
const DEMO = "http://192.168.1.20:8080";

/** The modules read the settings as they load. */
async function build(mode: "development" | "production") {
  // Without this the second test would get the modules that the first one loaded, with their
  // development addresses.
  vi.resetModules();
  vi.stubEnv("NODE_ENV", mode);
  const { missingPhoneSettings } = await import("./settings");
  const { Config } = await import("./config");
  const { VERSION_CHECK_URL, SUPPORTED_DEEP_LINKS } = await import("./constants/links");
  const missing = missingPhoneSettings(mode === "development");
  return {
    missing,
    addresses: { ...Config.URL, ai: Config.KS_URL, VERSION_CHECK_URL, SUPPORTED_DEEP_LINKS },
  };
}

beforeEach(() => {
  vi.stubEnv("EXPO_PUBLIC_WS_ORIGIN", DEPLOYMENT);
  vi.stubEnv("EXPO_PUBLIC_DATA_BUCKET", `${DEPLOYMENT}/data/`);
  vi.stubEnv("EXPO_PUBLIC_DEMO_ORIGIN", `${DEMO}/`);
});
afterEach(() => vi.unstubAllEnvs());

test("a phone's development build needs the demo's origin alone, and talks to nobody else", async () => {
  const { missing, addresses } = await build("development");
  expect(missing).toEqual([]);
  for (const address of Object.values(addresses).flat()) {
    // The demo's origin is set with a closing slash; if that were kept, a path would follow a
    // doubled slash and fail here.
    expect(address).toMatch(/^http:\/\/192\.168\.1\.20:8080(\/[^/]|\/?$)/);
  }
});

test("a release build ignores the demo, and says what it lacks of a deployment", async () => {
  const { missing, addresses } = await build("production");
  // A phone needs eight settings, and two of them are stubbed above, which leaves six.
  expect(missing).toHaveLength(6);
  expect(missing).toContain("EXPO_PUBLIC_API_ORIGIN");
  expect(JSON.stringify(addresses)).not.toContain(DEMO);
  expect(addresses.WS_URL).toBe(`${DEPLOYMENT}/`);
});
