/*
 * Takes the agent to the store's review form or prompt, and to another store address where the
 * first attempt gives a falsy result. Other platforms do nothing.
 */
import { Platform } from "react-native";
import {
  ANDROID_PLAY_STORE_URL,
  IOS_APP_STORE_REVIEW_FORM_URL,
  IOS_APP_STORE_URL,
} from "@/foundation/constants";
import { openAddress } from "@/foundation/openAddress";
import { askForReview } from "@/platform/storeReview";

export async function requestStoreReview(): Promise<void> {
  if (Platform.OS === "ios") {
    (await openAddress(IOS_APP_STORE_REVIEW_FORM_URL)) || (await openAddress(IOS_APP_STORE_URL));
  }
  if (Platform.OS === "android") {
    (await askForReview()) || (await openAddress(ANDROID_PLAY_STORE_URL));
  }
}
