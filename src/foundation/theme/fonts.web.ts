/*
 * Loads the browser's text faces and the icon font in a single call.
 */
import Ionicons from "@expo/vector-icons/Ionicons";
import { Inter_400Regular } from "@expo-google-fonts/inter/400Regular";
import { Inter_400Regular_Italic } from "@expo-google-fonts/inter/400Regular_Italic";
import { Inter_500Medium } from "@expo-google-fonts/inter/500Medium";
import { Inter_600SemiBold } from "@expo-google-fonts/inter/600SemiBold";
import { Inter_700Bold } from "@expo-google-fonts/inter/700Bold";
import { FontDisplay, loadAsync } from "expo-font";

/**
 * The keys are the family names that nativeBaseTheme gives for weights 400 to 700; under another
 * key a face would load, but text asking for the family would not find it.
 */
const faces = {
  "Inter-Regular": Inter_400Regular,
  "Inter-Italic": Inter_400Regular_Italic,
  "Inter-Medium": Inter_500Medium,
  "Inter-SemiBold": Inter_600SemiBold,
  "Inter-Bold": Inter_700Bold,
};

/** Until they are there, the browser draws text in a face of its own. */
export async function loadFonts(): Promise<void> {
  const swapped = Object.entries(faces).map(([name, uri]) => [
    name,
    { uri, display: FontDisplay.SWAP },
  ]);
  // The icon font goes in as its package defines it, without the swap mode set for the text faces.
  await loadAsync({ ...Object.fromEntries(swapped), ...Ionicons.font });
}
