import type { ExpoConfig } from "expo/config";

// The settings that begin with EXPO_PUBLIC_ are explained in src/foundation/settings.ts. These only
// the native projects need:
const {
  /** The files of the Firebase project that the backend pushes through; without them, no pushes. */
  GOOGLE_SERVICES_JSON,
  GOOGLE_SERVICES_PLIST,
  /** Address of the update service; without it there are no updates over the air. */
  UPDATES_URL,
  /** The file of the certificate that the service's bundles are signed for, from the project's root. */
  UPDATES_CERTIFICATE,
} = process.env;

if (UPDATES_URL && !UPDATES_CERTIFICATE) {
  throw new Error("UPDATES_URL needs UPDATES_CERTIFICATE: the app runs no bundle unchecked.");
}

/** The addresses whose links the system hands to the app. */
const links = [
  process.env.EXPO_PUBLIC_SHORT_URL,
  process.env.EXPO_PUBLIC_APP_ORIGIN,
  process.env.EXPO_PUBLIC_V1_APP_ORIGIN,
  process.env.EXPO_PUBLIC_BETA_APP_ORIGIN,
  process.env.EXPO_PUBLIC_NEW_INBOX_ORIGIN,
].flatMap((address) => (address ? [new URL(address)] : []));
const linkHosts = [...new Set(links.map(({ host }) => `applinks:${host}`))];

const iosUrlScheme = process.env.EXPO_PUBLIC_GOOGLE_IOS_URL_SCHEME;
const googlePlugin: ExpoConfig["plugins"] = iosUrlScheme
  ? [["@react-native-google-signin/google-signin", { iosUrlScheme }]]
  : [];

/** Every face that the texts name is a family of its own, and there from the first drawing. */
const textFaces = Object.entries({
  "Inter-Regular": "400Regular/Inter_400Regular.ttf",
  "Inter-Italic": "400Regular_Italic/Inter_400Regular_Italic.ttf",
  "Inter-Medium": "500Medium/Inter_500Medium.ttf",
  "Inter-SemiBold": "600SemiBold/Inter_600SemiBold.ttf",
  "Inter-Bold": "700Bold/Inter_700Bold.ttf",
}).map(([fontFamily, file]) => ({
  fontFamily,
  path: `./node_modules/@expo-google-fonts/inter/${file}`,
}));

const config: ExpoConfig = {
  name: "Velmarion",
  slug: "velmarion",
  version: "1.0.0",
  orientation: "portrait",
  // The app has one appearance. On Android it is expo-system-ui that sees to it.
  userInterfaceStyle: "light",
  icon: "./assets/images/app-icon.png",
  platforms: ["ios", "android", "web"],
  ios: {
    bundleIdentifier: "com.velmarion.app",
    // Even an empty list asks for a developer's certificate, which a simulator does without.
    associatedDomains: linkHosts.length ? linkHosts : undefined,
    googleServicesFile: GOOGLE_SERVICES_PLIST,
    infoPlist: {
      ITSAppUsesNonExemptEncryption: false,
      // Firebase only exchanges the push token; the notifications themselves are not its business.
      FirebaseAppDelegateProxyEnabled: false,
    },
  },
  android: {
    package: "com.velmarion.app",
    // The stored state is encrypted with a key that a backup cannot hold.
    allowBackup: false,
    adaptiveIcon: {
      foregroundImage: "./assets/images/adaptive-icon.png",
      backgroundColor: "#ffffff",
    },
    googleServicesFile: GOOGLE_SERVICES_JSON,
    // One filter each: within a filter, Android combines every host with every path.
    intentFilters: links.map(({ protocol, hostname, port, pathname }) => ({
      action: "VIEW",
      autoVerify: true,
      category: ["BROWSABLE", "DEFAULT"],
      data: {
        scheme: protocol.slice(0, -1),
        host: hostname,
        ...(port && { port }),
        ...(pathname !== "/" && { pathPrefix: pathname }),
      },
    })),
    // The libraries ask for these on behalf of features that the app does not use.
    blockedPermissions: [
      // Videos are recorded by the phone's own camera app.
      "android.permission.RECORD_AUDIO",
      "android.permission.RECEIVE_BOOT_COMPLETED",
      "android.permission.SYSTEM_ALERT_WINDOW",
      "android.permission.USE_BIOMETRIC",
      "android.permission.USE_FINGERPRINT",
      "com.google.android.finsky.permission.BIND_GET_INSTALL_REFERRER_SERVICE",
    ],
  },
  web: { bundler: "metro", output: "single", favicon: "./assets/images/app-icon.png" },
  plugins: [
    [
      "expo-splash-screen",
      { image: "./assets/images/splash-icon.png", backgroundColor: "#ffffff" },
    ],
    [
      "expo-notifications",
      {
        icon: "./assets/images/notification-icon.png",
        color: "#004e96",
        defaultChannel: "default",
        // Apple signs for pushes only where somebody pays.
        enableRemoteNotifications: Boolean(GOOGLE_SERVICES_PLIST),
      },
    ],
    [
      "expo-image-picker",
      {
        photosPermission:
          "Velmarion uses the photos and videos that you choose for your messages and your profile.",
        cameraPermission: "Velmarion uses the camera to take photos and videos for your messages.",
        microphonePermission:
          "Velmarion uses the microphone for the sound of videos that you record.",
      },
    ],
    [
      "expo-font",
      {
        // iOS finds a face by the name that its file gives it, which is the same.
        ios: { fonts: textFaces.map(({ path }) => path) },
        android: {
          fonts: textFaces.map((face) => ({ ...face, fontDefinitions: [{ weight: 400 }] })),
        },
      },
    ],
    ["expo-video", { supportsBackgroundPlayback: false, supportsPictureInPicture: false }],
    ["expo-secure-store", { configureAndroidBackup: false, faceIDPermission: false }],
    "./plugins/withHttpClients.ts",
    ...googlePlugin,
  ],
  // A bundle is offered only to the store version that it was made for.
  runtimeVersion: { policy: "appVersion" },
  updates: {
    enabled: Boolean(UPDATES_URL),
    url: UPDATES_URL,
    // Only the app's own checks look for updates.
    checkAutomatically: "NEVER",
    ...(UPDATES_URL && {
      codeSigningCertificate: UPDATES_CERTIFICATE,
      codeSigningMetadata: { keyid: "main", alg: "rsa-v1_5-sha256" },
    }),
  },
  experiments: { reactCompiler: true },
};

export default config;
