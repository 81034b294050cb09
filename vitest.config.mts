/*
 * Configures Vitest to run the React Native code on `react-native-web`, with "@" leading to `src`.
 */
import { fileURLToPath } from "node:url";
import { defineConfig } from "vitest/config";

/**
 * The web extensions come first, so an import without an extension takes `x.web.tsx` over `x.tsx`.
 * Tests and hooks each get 60 seconds.
 */
export default defineConfig({
  resolve: {
    alias: {
      "@": fileURLToPath(new URL("./src", import.meta.url)),
      "react-native": "react-native-web",
    },
    extensions: [".web.tsx", ".web.ts", ".tsx", ".ts", ".mjs", ".js", ".json"],
  },
  test: {
    globalSetup: "scripts/buildEditorPage.ts",
    include: ["src/**/*.test.{ts,tsx}", "demo/**/*.test.ts", "scripts/**/*.test.ts"],
    setupFiles: ["scripts/patience.ts"],
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
