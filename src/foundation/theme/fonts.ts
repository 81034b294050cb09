import Ionicons from "@expo/vector-icons/Ionicons";

/** The faces of the texts are part of the installed app: see `app.config.ts`. */
export const loadFonts = (): Promise<void> => Ionicons.loadFont();
