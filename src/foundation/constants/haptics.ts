/*
 * Plays a haptic through the platform module; options given by a caller replace the defaults as a
 * whole, without merging.
 */
import {
  defaultHapticType,
  type HapticOptions,
  type HapticType,
  playHaptic,
} from "@/platform/haptics";

const defaultOptions: HapticOptions = {
  enableVibrateFallback: true,
  ignoreAndroidSystemSettings: false,
};

export function triggerHapticFeedback(
  type: HapticType = defaultHapticType,
  options: HapticOptions = defaultOptions,
): void {
  playHaptic(type, options);
}
