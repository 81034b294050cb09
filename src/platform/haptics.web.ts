import type { HapticOptions, HapticType } from "./haptics";

const MILLISECONDS = { impactLight: 10, impactMedium: 20 };

export const defaultHapticType: HapticType = "impactLight";

export function playHaptic(type: HapticType, options: HapticOptions): void {
  // Browsers refuse to vibrate, with a warning, before the first touch or key press.
  if (options.enableVibrateFallback && globalThis.navigator?.userActivation?.hasBeenActive) {
    navigator.vibrate?.(MILLISECONDS[type]);
  }
}
