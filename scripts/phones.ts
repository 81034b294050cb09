import assert from "node:assert/strict";
import { execFileSync, spawnSync } from "node:child_process";
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { checkDemoProject, checkNativeProjects } from "./nativeProjects.ts";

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
  UPDATES_CERTIFICATE: "certificate.pem",
  GOOGLE_SERVICES_PLIST: "firebase.plist",
};
const NO_SETTINGS = Object.fromEntries(Object.keys(SETTINGS).map((name) => [name, undefined]));

/** All that the checks write. A developer's own native projects are left alone. */
const output = mkdtempSync(join(tmpdir(), "velmarion-phones-"));
process.on("exit", () => rmSync(output, { recursive: true }));

function expo(args: string[], settings: NodeJS.Dict<string> = SETTINGS) {
  // Gradle and Xcode start it with an older Node.js, which may read no TypeScript.
  const NODE_OPTIONS = "--no-experimental-strip-types";
  const env = { ...process.env, NODE_OPTIONS, ...settings };
  const { status } = spawnSync("expo", args, { stdio: ["ignore", "inherit", "inherit"], env });
  if (status !== 0) process.exit(1);
}

const root = resolve(".");

/** Generates native projects in a folder of their own and goes there. */
function generate(name: string, settings?: NodeJS.Dict<string>) {
  const project = join(output, name);
  mkdirSync(project);
  process.chdir(project);
  // The generator writes into package.json.
  for (const file of ["package.json", "app.config.ts"]) copyFileSync(join(root, file), file);
  for (const folder of ["assets", "modules", "node_modules", "plugins"]) {
    symlinkSync(join(root, folder), folder);
  }
  writeFileSync(SETTINGS.UPDATES_CERTIFICATE, "no certificate");
  writeFileSync(SETTINGS.GOOGLE_SERVICES_PLIST, "<plist><dict/></plist>");
  expo(["prebuild", "--no-install"], settings);
}

const autolinking = (...args: string[]) =>
  JSON.parse(execFileSync("expo-modules-autolinking", [...args, "--json"], { encoding: "utf8" }));

console.log("\n── Bundles for Android and iOS, with Hermes bytecode");
const bundles = join(output, "bundles");
expo(["export", "--platform", "android", "--platform", "ios", "--output-dir", bundles]);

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
console.log("Each is installed once, ours is linked, and their native interfaces can be generated");

console.log("\n── Native projects");
generate("demo", NO_SETTINGS);
checkDemoProject();
generate("deployment");
checkNativeProjects(
  ["deployment", "short", "v1", "beta", "inbox"].map((name) => `${name}.example`),
);
console.log(
  "Their permissions, links, channel, icons, theme and HTTP clients are as they should be",
);
