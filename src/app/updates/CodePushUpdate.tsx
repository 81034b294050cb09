/*
 * Shows one of two pages, depending on `hasFailed`: the running download with its progress bar, or
 * the choice between another try and going back. `Download` starts fetching when it mounts and
 * reports a failure through `setFailed`, which unmounts it. Trying again therefore only clears the
 * flag: a fresh `Download` mounts and begins at 0 percent. A download that ends while its page is
 * still there goes on to `saveAndRestart`.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { colors, radii } from "@/foundation/theme/tokens";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { type RemotePackage, restartApp } from "@/platform/updates";
import { persistor } from "@/store/store";
import { UpdatePage } from "./UpdatePage";

/** Downloads a script bundle and restarts the app with it. */
export function CodePushUpdate({
  route,
  navigation,
}: StackScreenProps<RootRoutes, "CodePushUpdate">) {
  const [hasFailed, setFailed] = useState(false);
  if (!hasFailed) {
    return <Download remotePackage={route.params.remotePackage} setFailed={setFailed} />;
  }
  return (
    <UpdatePage
      message="The update could not be downloaded."
      buttons={
        <>
          <GenericButton buttonText="Try Again" onPress={() => setFailed(false)} />
          <GenericButton
            buttonText="Not Now"
            backgroundColor={colors.background}
            textColor={colors.text}
            onPress={() => navigation.goBack()}
          />
        </>
      }
    />
  );
}

interface DownloadProps {
  remotePackage: RemotePackage;
  /**
   * An effect depends on it, so it must stay the same function between renders; a new one each
   * time would start the download over. A state setter fulfils this.
   */
  setFailed: (hasFailed: boolean) => void;
}

function Download({ remotePackage, setFailed }: DownloadProps) {
  const [percent, setPercent] = useState(0);
  useEffect(() => {
    // Who has gone back may be typing by now: the bundle then waits for the next start.
    let isWatched = true;
    // A share of 0.429 shows as 42, and rounding down keeps 100 for a share of 1. The catch stands
    // last, so a restart that rejects leads to the failure page as well.
    remotePackage
      .download((share) => setPercent(Math.floor(share * 100)))
      .then(() => (isWatched ? saveAndRestart() : undefined))
      .catch(() => setFailed(true));
    // Leaving does not cancel the download; it only keeps the end of it from restarting the app.
    return () => {
      isWatched = false;
    };
  }, [remotePackage, setFailed]);
  return (
    <UpdatePage message="Downloading update. Please wait..">
      <View
        accessible
        role="progressbar"
        aria-label="Download"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={styles.track}
      >
        <View style={[styles.filled, { width: `${percent}%` }]} />
      </View>
    </UpdatePage>
  );
}

function saveAndRestart() {
  persistor.flush();
  return restartApp();
}

const styles = StyleSheet.create({
  track: { borderRadius: radii.pill, overflow: "hidden", backgroundColor: colors.divider },
  filled: { height: 8, backgroundColor: colors.brand },
});
