import { jest } from "@jest/globals";

// What a phone has and a test machine lacks. Everything else of the app runs as it is.

import "react-native-gesture-handler/jestSetup";

type Services = typeof import("./services");

jest.mock("react-native-worklets", () => jest.requireActual("react-native-worklets/src/mock"));
jest.mock("react-native-reanimated/src/initializers", () => ({
  initializeReanimatedModule: () => {},
}));
jest.mock("react-native-reanimated", () => {
  const mock = jest.requireActual<typeof import("react-native-reanimated")>(
    "react-native-reanimated/mock",
  );
  // Gestures listen to shared values and sortable rows modify them: those of the mock know neither.
  const makeMutable = <Value,>(initial: Value) => {
    const shared = mock.useSharedValue(initial);
    const more: Partial<typeof shared> = {
      addListener() {},
      removeListener() {},
      modify: (change) => change && shared.set(change(shared.get())),
    };
    return new Proxy(shared, {
      get: (_, name) => Reflect.get(name in more ? more : shared, name),
    });
  };
  return { ...mock, makeMutable, useSharedValue: makeMutable };
});

jest.mock(
  "react-native-safe-area-context",
  () => jest.requireActual<{ default: object }>("react-native-safe-area-context/jest/mock").default,
);

jest.mock("react-native-mmkv", () => {
  const entries = new Map<string, string>();
  return {
    createMMKV: ({ encryptionKey }: { encryptionKey?: string }) => {
      if (encryptionKey?.length !== 32) throw new Error("The store must be encrypted");
      return {
        getString: (key: string) => entries.get(key),
        set: (key: string, text: string) => entries.set(key, text),
        remove: (key: string) => entries.delete(key),
      };
    },
    deleteMMKV: () => entries.clear(),
  };
});

jest.mock("expo-crypto", () => ({
  ...jest.requireActual<object>("expo-crypto"),
  randomUUID: () => jest.requireActual<typeof import("node:crypto")>("node:crypto").randomUUID(),
}));

jest.mock("expo-secure-store", () => {
  const secrets = new Map<string, string>();
  const checked = (key: string) => {
    if (!/^[\w.-]+$/.test(key)) throw new Error(`Invalid key ${key}`);
    return key;
  };
  return {
    getItem: (key: string) => secrets.get(checked(key)) ?? null,
    setItem: (key: string, text: string) => secrets.set(checked(key), text),
    getItemAsync: async (key: string) => secrets.get(checked(key)) ?? null,
    setItemAsync: async (key: string, text: string) => secrets.set(checked(key), text),
  };
});

jest.mock("@react-native-google-signin/google-signin", () => ({
  GoogleSignin: {
    configure: jest.fn(),
    getCurrentUser: () => null,
    revokeAccess: async () => null,
    signOut: async () => null,
  },
}));

jest.mock("@react-native-community/datetimepicker", () => "DateTimePicker");

jest.mock("react-native-webview", () => jest.requireActual("./webView"));
jest.mock("expo-video", () => jest.requireActual("./video"));

jest.mock("expo-notifications", () => jest.requireActual<Services>("./services").notifications);
jest.mock("expo-linking", () => jest.requireActual<Services>("./services").linking);
jest.mock("expo-updates", () => jest.requireActual<Services>("./services").updates);
jest.mock("expo-application", () => ({
  nativeApplicationVersion: "1.0.0",
  getAndroidId: () => "this-phone",
  getIosIdForVendorAsync: async () => "this-phone",
}));
jest.mock("expo", () => {
  const expo = jest.requireActual<typeof import("expo")>("expo");
  const { messagingToken } = jest.requireActual<Services>("./services");
  const requireNativeModule = (name: string) =>
    name === "MessagingToken" ? messagingToken : expo.requireNativeModule(name);
  return Object.create(expo, { requireNativeModule: { value: requireNativeModule } });
});

// Android's reader of SMS. A message arrives as the device event "AKV_SMS_RETRIEVED".
Object.assign(jest.requireActual<typeof import("react-native")>("react-native").NativeModules, {
  ReactNativeSmsUserConsent: {
    startNativeSmsListener: jest.fn(),
    stopNativeSmsListener: jest.fn(),
    addListener() {},
    removeListeners() {},
  },
});
