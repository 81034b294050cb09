import Constants from "expo-constants";
import type { RemotePackage } from "./updates";

export function installedVersion(): string {
  return Constants.expoConfig?.version ?? "";
}

/** That of a phone's first build. */
export function installedBuild(): string {
  return "1";
}

/** A page has fetched the newest bundle as it loaded. */
export async function findRemotePackage(): Promise<RemotePackage | undefined> {
  return undefined;
}

export async function restartApp(): Promise<void> {
  location.reload();
}
