import assert from "node:assert/strict";
import { execFileSync, spawnSync } from "node:child_process";
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { checkNativeProjects } from "./nativeProjects.ts";

/** Stand-ins for a deployment: the builds are looked at, not run. */
const HOST = "https://deployment.example";
const SETTINGS = {
  EXPO_PUBLIC_WS_ORIGIN: HOST,
  EXPO_PUBLIC_API_ORIGIN: HOST,
  EXPO_PUBLIC_AI_ORIGIN: HOST,
  EXPO_PUBLIC_APP_ORIGIN: HOST,
  EXPO_PUBLIC_DATA_BUCKET: `${HOST}/data/`,
  EXPO_PUBLIC_IMAGE_BUCKET: `${HOST}/images/`,
  EXPO_PUBLIC_COMMON_BUCKET: `${HOST}/common/`,
  EXPO_PUBLIC_VERSION_CHECK_URL: `${HOST}/versions.json`,
  EXPO_PUBLIC_SHORT_URL: "https://short.example/",
  EXPO_PUBLIC_V1_APP_ORIGIN: "https://v1.example",
  EXPO_PUBLIC_BETA_APP_ORIGIN: "https://beta.example",
  EXPO_PUBLIC_NEW_INBOX_ORIGIN: "https://inbox.example",
  UPDATES_URL: `${HOST}/updates`,
  UPDATES_CERTIFICATE: ".expo/stand-in.pem",
};

function expo(...args: string[]) {
  const env = { ...process.env, ...SETTINGS };
  const { status } = spawnSync("expo", args, { stdio: ["ignore", "inherit", "inherit"], env });
  if (status !== 0) process.exit(1);
}

const autolinking = (...args: string[]) =>
  JSON.parse(execFileSync("expo-modules-autolinking", [...args, "--json"], { encoding: "utf8" }));

mkdirSync(".expo", { recursive: true });
writeFileSync(SETTINGS.UPDATES_CERTIFICATE, "no certificate");

const output = mkdtempSync(join(tmpdir(), "velmarion-phones-"));
console.log("\n── Bundles for Android and iOS, with Hermes bytecode");
expo("export", "--platform", "android", "--platform", "ios", "--output-dir", output);

console.log("\n── Native modules");
// The command only warns of a module that is installed twice, which a native build cannot link.
assert.deepEqual(autolinking("verify").duplicates, []);
const linked: { packageName: string }[] = autolinking("resolve", "--platform", "apple").modules;
assert(
  linked.some(({ packageName }) => packageName === "messaging-token"),
  "iOS does not link messaging-token",
);
const codegen = "node_modules/react-native/scripts/generate-codegen-artifacts.js";
// Unless forced, it writes React Native's own part into node_modules.
const target = ["--targetPlatform", "all", "--outputPath", output, "--forceOutputPath"];
execFileSync(process.execPath, [codegen, "--path", ".", ...target], { encoding: "utf8" });
rmSync(output, { recursive: true });
console.log("Each is installed once, ours is linked, and their native interfaces can be generated");

console.log("\n── Native projects");
// The generator writes scripts of its own into package.json.
const manifest = readFileSync("package.json");
try {
  expo("prebuild", "--no-install", "--clean");
} finally {
  writeFileSync("package.json", manifest);
}
checkNativeProjects(
  ["deployment", "short", "v1", "beta", "inbox"].map((name) => `${name}.example`),
);
console.log(
  "Their permissions, links, channel, icons, theme and HTTP clients are as they should be",
);
