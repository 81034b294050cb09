import {
  AndroidHaptics,
  ImpactFeedbackStyle,
  impactAsync,
  performAndroidHapticsAsync,
} from "expo-haptics";
import { Platform } from "react-native";

export type HapticType = "impactLight" | "impactMedium";

export interface HapticOptions {
  /** Vibrate where there is no haptic engine. Android does that by itself, iOS cannot. */
  enableVibrateFallback: boolean;
  /** Play the tap also for those who turned touch feedback off. */
  ignoreAndroidSystemSettings: boolean;
}

const TAPS = {
  impactLight: { impact: ImpactFeedbackStyle.Light, android: AndroidHaptics.Keyboard_Tap },
  impactMedium: { impact: ImpactFeedbackStyle.Medium, android: AndroidHaptics.Context_Click },
};

export const defaultHapticType: HapticType = Platform.OS === "ios" ? "impactLight" : "impactMedium";

export function playHaptic(type: HapticType, options: HapticOptions): void {
  const { impact, android } = TAPS[type];
  // An impact vibrates the device directly; only the other road asks the system's setting.
  const tap =
    Platform.OS === "android" && !options.ignoreAndroidSystemSettings
      ? performAndroidHapticsAsync(android)
      : impactAsync(impact);
  tap.catch(() => {});
}
