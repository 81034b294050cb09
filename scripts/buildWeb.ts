/*
 * Exports the app for browsers into `dist` and returns that folder, doing the slow export only
 * when something has changed. A digest over the sources and the public settings is kept in the
 * output folder and compared on the next call.
 */
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { buildEditorPage } from "./buildEditorPage.ts";

const OUTPUT = "dist";
const STAMP = `${OUTPUT}/.sources`;
const SOURCES = ["app.config.ts", "assets", "index.ts", "metro.config.js", "package-lock.json"];

/** Builds the browser form, unless the last build was made from the same sources and settings. */
export function buildWeb(): string {
  // This comes before the digest because it writes a file below `src`, which is hashed as well.
  buildEditorPage(process.cwd());
  const sources = digest(["public", "src", ...SOURCES]);
  if (existsSync(STAMP) && readFileSync(STAMP, "utf8") === sources) return OUTPUT;
  console.log("Building the browser form …");
  // The source map tells a journey which module is which.
  const command = ["export", "--platform", "web", "--source-maps", "--output-dir", OUTPUT];
  const { status } = spawnSync("expo", command, {
    stdio: ["ignore", "ignore", "inherit"],
  });
  if (status !== 0) process.exit(1);
  // Written only after a successful export, so a failed one is tried again next time.
  writeFileSync(STAMP, sources);
  return OUTPUT;
}

function digest(paths: string[]): string {
  const hash = createHash("sha256");
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith("EXPO_PUBLIC_"));
  // Sorted, because the same settings in another order must give the same digest.
  hash.update(JSON.stringify(settings.sort()));
  for (const file of paths.flatMap(filesBelow)) hash.update(file).update(readFileSync(file));
  return hash.digest("hex");
}

function filesBelow(path: string): string[] {
  // Tests do not reach the bundle, so a change to them alone causes no new build.
  if (!statSync(path).isDirectory()) return /\.test\.tsx?$/.test(path) ? [] : [path];
  return readdirSync(path)
    .sort()
    .flatMap((name) => filesBelow(`${path}/${name}`));
}
