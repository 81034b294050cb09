import { isAvailableAsync, requestReview } from "expo-store-review";

/**
 * Lets the store ask for a review over the app, and says whether it could. Whether it does ask is the
 * store's own decision, of which nobody learns.
 */
export async function askForReview(): Promise<boolean> {
  try {
    if (!(await isAvailableAsync())) return false;
    await requestReview();
    return true;
  } catch {
    return false;
  }
}
