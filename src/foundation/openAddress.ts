import { Linking } from "react-native";
import { isAllowedAddress } from "./addresses";

/** The one way out of the app: hands an address to the system, and says whether that took it. */
export async function openAddress(address: string | undefined): Promise<boolean> {
  if (!address || !isAllowedAddress(address)) return false;
  try {
    // iOS takes an address with a blank or an umlaut for the path of a file.
    await Linking.openURL(address.trim().replace(/[^!-~]+/g, encodeURIComponent));
    return true;
  } catch {
    return false;
  }
}
