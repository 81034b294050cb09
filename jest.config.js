// Writes the editor page as soon as Jest reads its settings, then describes two projects, iOS and
// Android.
require("./scripts/buildEditorPage.ts").buildEditorPage(__dirname);

const common = {
  testMatch: ["<rootDir>/phone/*.test.tsx"],
  setupFiles: ["<rootDir>/phone/nativeModules.tsx", "<rootDir>/phone/network.ts"],
  setupFilesAfterEnv: ["<rootDir>/phone/patience.ts"],
  moduleNameMapper: { "^@/(.*)$": "<rootDir>/src/$1" },
  transformIgnorePatterns: [
    "node_modules/(?!(.pnpm|(jest-)?react-native|@react-native|expo|@expo|@sentry|react-navigation|@react-navigation|@eabdullazyanov|@shopify|native-base|posthog|@posthog|react-redux|@reduxjs|immer|redux|reselect))",
  ],
};

// Both projects share the same files and differ in their preset, so each test in `phone` runs
// twice, once per platform.
module.exports = {
  testTimeout: 300_000,
  projects: ["ios", "android"].map((platform) => ({
    ...common,
    displayName: platform,
    preset: `jest-expo/${platform}`,
  })),
};
