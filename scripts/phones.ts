import { spawnSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";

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
};

function expo(...args: string[]) {
  const env = { ...SETTINGS, ...process.env };
  const { status } = spawnSync("expo", args, { stdio: ["ignore", "inherit", "inherit"], env });
  if (status !== 0) process.exit(1);
}

const output = mkdtempSync(join(tmpdir(), "velmarion-phones-"));
console.log("\n── Bundles for Android and iOS, with Hermes bytecode");
expo("export", "--platform", "android", "--platform", "ios", "--output-dir", output);
rmSync(output, { recursive: true });

console.log("\n── Native projects");
// The generator writes scripts of its own into package.json.
const manifest = readFileSync("package.json");
try {
  expo("prebuild", "--no-install", "--clean");
} finally {
  writeFileSync("package.json", manifest);
}
