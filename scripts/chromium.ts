/*
 * Finds a browser for the scripts that drive one. A path in `CHROMIUM` wins over a search of
 * `PATH`, and an installation through apt-get is the last resort before the process ends with a
 * message.
 */
import { execFileSync, spawnSync } from "node:child_process";
import { accessSync, constants } from "node:fs";
import { delimiter, join } from "node:path";

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable"];

/** The system's Chromium; installs it where it is missing and the machine lets us. */
export function findChromium(): string {
  const found = process.env.CHROMIUM ?? onPath();
  if (found) return found;
  // `getuid` does not exist on Windows, where the optional call gives undefined and the
  // installation is skipped.
  if (process.getuid?.() === 0 && spawnSync("apt-get", ["--version"]).status === 0) {
    console.log("Installing Chromium …");
    execFileSync("apt-get", ["update", "-qq"], { stdio: "inherit" });
    execFileSync("apt-get", ["install", "-y", "-qq", "chromium"], {
      stdio: ["ignore", "ignore", "inherit"],
      env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
    });
    const installed = onPath();
    if (installed) return installed;
  }
  console.error("The browser journeys need Chromium: install it, or name its path in CHROMIUM.");
  process.exit(1);
}

function onPath(): string | undefined {
  const folders: string[] = (process.env.PATH ?? "").split(delimiter);
  // Folders come before names: every name is tried in the first folder of `PATH` before the second
  // folder is looked at.
  return folders.flatMap((folder) => NAMES.map((name) => join(folder, name))).find(isExecutable);
}

function isExecutable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
