import * as Updates from "expo-updates";

export function restartApp(): Promise<void> {
  return Updates.reloadAsync();
}
