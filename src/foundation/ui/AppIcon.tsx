import Ionicons from "@expo/vector-icons/Ionicons";
import { colors } from "../theme/tokens";

/** Names that data and callers use for glyphs that the font calls otherwise. */
const aliases = {
  apartment: "business-outline",
  bell: "notifications-outline",
  check: "checkmark",
  "checkbox-blank-circle-outline": "ellipse-outline",
  "checkbox-marked-circle": "checkmark-circle",
  "file-movie-o": "videocam-outline",
  "file-o": "document-outline",
  "file-pdf-o": "document-text-outline",
  "file-picture-o": "image-outline",
  "file-sound-o": "musical-notes-outline",
  "file-text-o": "document-text-outline",
  "file-zip-o": "archive-outline",
  "ios-chevron-forward-sharp": "chevron-forward-sharp",
  logout: "log-out-outline",
  "qr-code-scanner": "qr-code-outline",
  "star-border": "star-outline",
} as const;

type FontGlyph = keyof typeof Ionicons.glyphMap;
export type GlyphName = FontGlyph | keyof typeof aliases;

const isAlias = (name: GlyphName): name is keyof typeof aliases => name in aliases;

interface AppIconProps {
  name: GlyphName;
  size?: number;
  color?: string;
}

/** A glyph of the icon font. It is decoration: the control around it carries the label. */
export function AppIcon({ name, size = 24, color = colors.icon }: AppIconProps) {
  return (
    <Ionicons
      aria-hidden
      allowFontScaling={false}
      name={isAlias(name) ? aliases[name] : name}
      size={size}
      color={color}
    />
  );
}
