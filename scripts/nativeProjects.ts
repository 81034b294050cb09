import assert from "node:assert/strict";
import { existsSync, globSync, readFileSync } from "node:fs";

const read = (file: string) => readFileSync(file, "utf8");
const found = (text: string, pattern: RegExp) =>
  [...new Set([...text.matchAll(pattern)].map(([, value]) => value))].sort();

/** The names by which the texts ask for their faces. */
const TEXT_FACES = [
  "Inter-Bold",
  "Inter-Italic",
  "Inter-Medium",
  "Inter-Regular",
  "Inter-SemiBold",
];

/** Fails where the generated projects lack what the app needs, or ask the agent for more than that. */
export function checkNativeProjects(linkHosts: string[]): void {
  checkAndroid(linkHosts.toSorted());
  checkIos(linkHosts.toSorted());
}

/** Fails where a build for the demo workspace could be signed only by somebody who pays Apple. */
export function checkDemoProject(): void {
  assert.deepEqual(entitlements(), []);
}

const ENTITLEMENTS = "ios/Velmarion/Velmarion.entitlements";
const entitlements = () => found(read(ENTITLEMENTS), /<key>(.*?)</g);

function checkAndroid(linkHosts: string[]) {
  const manifest = read("android/app/src/main/AndroidManifest.xml");
  // The build merges the libraries' manifests into the app's, less what that one removes.
  const libraries = globSync("node_modules/{*,@*/*}/android/src/main/AndroidManifest.xml").map(
    read,
  );
  const asked = found(manifest + libraries.join(), /<uses-permission\s[^>]*?name="[\w.]*?(\w+)"/g);
  const removed = found(manifest, /<uses-permission [^>]*?(\w+)" tools:node="remove"/g);
  assert.deepEqual(
    asked.filter((permission) => !removed.includes(permission)),
    [
      "ACCESS_NETWORK_STATE",
      "CAMERA",
      "INTERNET",
      "POST_NOTIFICATIONS",
      // Pictures and the camera on older versions of Android
      "READ_EXTERNAL_STORAGE",
      "VIBRATE",
      "WRITE_EXTERNAL_STORAGE",
    ],
  );

  assert.deepEqual(found(manifest, /android:scheme="(.*?)"/g), ["https"]);
  assert.deepEqual(found(manifest, /autoVerify="true"[\s\S]*?android:host="(.*?)"/g), linkHosts);
  assert.match(manifest, /default_notification_channel_id" android:value="default"/);
  assert.match(manifest, /CHECK_ON_LAUNCH" android:value="NEVER"/);
  assert.match(manifest, /CODE_SIGNING_CERTIFICATE/);
  assert.doesNotMatch(manifest, /<service|PictureInPicture/);
  assert.match(
    read("android/app/src/main/res/values/strings.xml"),
    /expo_system_ui_user_interface_style"[^>]*>light</,
  );
  const sources = "android/app/src/main/java/com/velmarion/app";
  const application = read(`${sources}/MainApplication.kt`);
  assert.match(
    application,
    /setOkHttpClientFactory\(HttpClientFactory\)[\s\S]*loadReactNative\(this\)/,
  );
  const factory = read(`${sources}/HttpClientFactory.kt`);
  // A host's next address is tried, and nothing that an agent sends leaves twice.
  assert.doesNotMatch(factory, /retryOnConnectionFailure/);
  assert.match(factory, /body\?\.let\(::SentOnce\)[\s\S]*isOneShot\(\) = true/);
  assert.match(factory, /ConnectionPool\(5, 4, TimeUnit\.SECONDS\)/);
  // The app's fetch and its uploads must go on taking their client from that factory.
  for (const module of [
    "expo/android/src/main/java/expo/modules/fetch/ExpoFetchModule.kt",
    "react-native/ReactAndroid/src/main/java/com/facebook/react/modules/network/NetworkingModule.kt",
  ]) {
    const source = read(`node_modules/${module}`);
    assert(source.includes("OkHttpClientProvider.createClient("), `${module} has its own client`);
  }
  // Only a debug build may talk to a demo workspace, whose address is plain HTTP.
  const plainHttp = /usesCleartextTraffic="true"/;
  assert.match(read("android/app/src/debug/AndroidManifest.xml"), plainHttp);
  assert.doesNotMatch(manifest, plainHttp);
  const families = /addCustomFont\(this, "(.*?)"/g;
  assert.deepEqual(found(application, families), TEXT_FACES);
  for (const icon of [
    "drawable-xxhdpi/notification_icon.png",
    "mipmap-anydpi-v26/ic_launcher.xml",
  ]) {
    assert(existsSync(`android/app/src/main/res/${icon}`), `${icon} is missing`);
  }
}

function checkIos(linkHosts: string[]) {
  const info = read("ios/Velmarion/Info.plist");
  const usages = ["Camera", "Microphone", "PhotoLibrary"];
  assert.deepEqual(found(info, /<key>NS(\w+)UsageDescription/g), usages);
  assert.deepEqual(found(info, /NS(\w+)UsageDescription<\/key>\s*<string>Velmarion /g), usages);
  assert.doesNotMatch(info, /UIBackgroundModes<\/key>\s*<array>/);
  assert.match(info, /UIUserInterfaceStyle<\/key>\s*<string>Light</);
  // The same for iOS, which allows it within the local network alone.
  assert.match(info, /NSAllowsArbitraryLoads<\/key>\s*<false\/>/);
  assert.match(info, /NSAllowsLocalNetworking<\/key>\s*<true\/>/);
  const fonts = /<key>UIAppFonts<\/key>\s*<array>([\s\S]*?)<\/array>/.exec(info)?.[1] ?? "";
  assert.equal(found(fonts, /<string>(Inter_\w+\.ttf)</g).length, TEXT_FACES.length);
  assert.match(
    read("ios/Velmarion/AppDelegate.swift"),
    /URLCache\.shared = URLCache\(memoryCapacity: 0, diskCapacity: 0[\s\S]*ExpoReactNativeFactory\(/,
  );

  assert.deepEqual(entitlements(), ["aps-environment", "com.apple.developer.associated-domains"]);
  assert.deepEqual(found(read(ENTITLEMENTS), /applinks:(.*?)</g), linkHosts);
  assert.match(read("ios/Velmarion/Supporting/Expo.plist"), /CodeSigningCertificate/);
  assert(globSync("ios/Velmarion/Images.xcassets/AppIcon.appiconset/*.png").length, "No app icon");
}
