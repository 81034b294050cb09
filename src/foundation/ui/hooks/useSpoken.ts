import { useEffect } from "react";
import { AccessibilityInfo, Platform } from "react-native";

/** Screen readers say what has just appeared. iOS has no live regions, which do it elsewhere. */
export function useSpoken(text: string | undefined): void {
  useEffect(() => {
    if (Platform.OS === "ios" && text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
}
