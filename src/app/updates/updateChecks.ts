import { useEffect } from "react";
import { Platform } from "react-native";
import { VERSION_CHECK_URL } from "@/foundation/constants";
import { navigate } from "@/foundation/navigation/navigationRef";
import type { VersionCheckFile } from "@/foundation/records/versions";
import { findRemotePackage, installedVersion } from "@/platform/updates";
import { send } from "@/services/http/transport";
import { mustUpdate } from "./versionCheck";

/** Stops the app when the store has a newer version that the maker insists on. */
export function useCheckForMandatoryUpdates(): void {
  useEffect(() => {
    checkStoreVersion().catch(carryOn);
  }, []);
}

/** Has a newer script bundle installed at once. */
export function useCheckCodePushUpdates(): void {
  useEffect(() => {
    checkBundle().catch(carryOn);
  }, []);
}

async function checkStoreVersion() {
  const { data } = await send<VersionCheckFile>({ method: "GET", url: VERSION_CHECK_URL });
  if (mustUpdate(data, Platform.OS, installedVersion())) {
    navigate("UpdateScreen", { updateDetails: data });
  }
}

async function checkBundle() {
  const remotePackage = await findRemotePackage();
  if (remotePackage) navigate("CodePushUpdate", { remotePackage });
}

/** A check that fails finds nothing. It is not logged: the file's address holds a download token. */
function carryOn() {}
