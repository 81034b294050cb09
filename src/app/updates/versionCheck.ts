import type { VersionCheckFile } from "@/foundation/records/versions";

const SEMANTIC_VERSION = /^(\d+)\.(\d+)\.(\d+)(?:-([\w.-]+))?(?:\+[\w.-]+)?$/;

/** Whether the file stops the installed app. Where a version cannot be read, it does not. */
export function mustUpdate(file: VersionCheckFile, platform: string, installed: string): boolean {
  const entry = file[platform];
  return entry?.isMandatory === "true" && isOlder(installed, entry.version ?? "");
}

/** A store version is three numbers; a pre-release of the same three comes before it. */
function isOlder(installed: string, inStore: string): boolean {
  const ours = SEMANTIC_VERSION.exec(installed);
  const theirs = SEMANTIC_VERSION.exec(inStore);
  if (!ours || !theirs) return false;
  const difference = [1, 2, 3].map((at) => Number(ours[at]) - Number(theirs[at])).find(Boolean);
  return difference ? difference < 0 : Boolean(ours[4]) && !theirs[4];
}
