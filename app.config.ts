import type { ExpoConfig } from "expo/config";

const iosUrlScheme = process.env.EXPO_PUBLIC_GOOGLE_IOS_URL_SCHEME;
const googlePlugin: ExpoConfig["plugins"] = iosUrlScheme
  ? [["@react-native-google-signin/google-signin", { iosUrlScheme }]]
  : [];

const config: ExpoConfig = {
  name: "Velmarion",
  slug: "velmarion",
  version: "1.0.0",
  orientation: "portrait",
  icon: "./assets/images/app-icon.png",
  scheme: "velmarion",
  platforms: ["ios", "android", "web"],
  ios: {
    bundleIdentifier: "com.velmarion.app",
    infoPlist: { ITSAppUsesNonExemptEncryption: false },
  },
  android: {
    package: "com.velmarion.app",
    // The stored state is encrypted with a key that a backup cannot hold.
    allowBackup: false,
    adaptiveIcon: {
      foregroundImage: "./assets/images/adaptive-icon.png",
      backgroundColor: "#ffffff",
    },
  },
  web: { bundler: "metro", output: "single", favicon: "./assets/images/app-icon.png" },
  plugins: [
    [
      "expo-splash-screen",
      { image: "./assets/images/splash-icon.png", backgroundColor: "#ffffff" },
    ],
    ["expo-notifications", { icon: "./assets/images/notification-icon.png", color: "#004e96" }],
    ["expo-secure-store", { configureAndroidBackup: false, faceIDPermission: false }],
    ...googlePlugin,
  ],
  // Only the app's own checks look for updates.
  updates: { checkAutomatically: "NEVER" },
  experiments: { reactCompiler: true },
};

export default config;
