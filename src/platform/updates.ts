import { nativeApplicationVersion, nativeBuildVersion } from "expo-application";
import * as Updates from "expo-updates";

/** A script bundle that the update service offers. */
export interface RemotePackage {
  /**
   * Once it has succeeded, the next start runs the bundle. The library refuses one that is not signed
   * for the certificate in app.config.ts. `onProgress` gets the share that has arrived, 0 to 1.
   */
  download(onProgress: (share: number) => void): Promise<void>;
}

/** The version that came from the store. */
export function installedVersion(): string {
  return nativeApplicationVersion ?? "";
}

/** Its number in the store, which counts up from build to build. */
export function installedBuild(): string {
  return nativeBuildVersion ?? "";
}

export async function findRemotePackage(): Promise<RemotePackage | undefined> {
  if (!Updates.isEnabled) return undefined;
  // Taking a bad bundle back, to the one that came with the app, is an update like any other.
  const { isAvailable, isRollBackToEmbedded } = await Updates.checkForUpdateAsync();
  return isAvailable || isRollBackToEmbedded ? { download } : undefined;
}

async function download(onProgress: (share: number) => void) {
  const progress = Updates.addUpdatesStateChangeListener(({ context }) => {
    if (context.isDownloading) onProgress(context.downloadProgress);
  });
  try {
    const { isNew, isRollBackToEmbedded } = await Updates.fetchUpdateAsync();
    if (!isNew && !isRollBackToEmbedded) throw new Error("The update is no longer offered");
  } finally {
    progress.remove();
  }
}

export function restartApp(): Promise<void> {
  return Updates.reloadAsync();
}
