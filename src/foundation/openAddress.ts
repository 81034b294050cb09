import { Linking } from "react-native";
import { isAllowedAddress } from "./addresses";

/** The one way out of the app: hands an address to the system, and says whether that took it. */
export async function openAddress(address: string | undefined): Promise<boolean> {
  if (!address || !isAllowedAddress(address)) return false;
  try {
    await Linking.openURL(address.trim());
    return true;
  } catch {
    return false;
  }
}
