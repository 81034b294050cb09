/*
 * Starts a demo server and points the app at it, with a map standing in for localStorage. All this
 * happens while the module loads, and the store is imported only inside the sign-in function, so
 * the app's modules find the stubs in place when they are first evaluated.
 */
import { vi } from "vitest";
import { serve } from "../../demo/serve";
import { createDemo } from "../../demo/server";

const entries = new Map<string, string>();
vi.stubGlobal("localStorage", {
  getItem: (key: string) => entries.get(key) ?? null,
  setItem: (key: string, text: string) => entries.set(key, text),
});

const demo = createDemo({ conversations: 20 });
const { origin } = await serve(demo);
for (const name of ["WS", "API"]) vi.stubEnv(`EXPO_PUBLIC_${name}_ORIGIN`, origin);

/** For tests: the app's store, signed in to a demo workspace. Import the app's modules after it. */
export async function signInToDemo(name = "ann") {
  const { store, persistor } = await import("@/store/store");
  const { login } = await import("@/store/session/signIn");
  await persistor.restoring;
  const credentials = { userEmail: `${name}@demo.test`, password: "demo-demo" };
  await store.dispatch(
    login({ ...credentials, rememberMe: true, userAgent: "", shouldRemember: false }),
  );
  return { store, persistor };
}

export { demo };
