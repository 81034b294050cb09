/**
 * Holds the fixed scales of colours, sizes, weights and font families from which theme code picks
 * its values. Families are keyed by weight and name an upright face and, except for 700, an italic
 * one. Weight 400 is written out because the pattern would give Inter-RegularItalic where the face
 * is called Inter-Italic. All of it is constant to the compiler, so a lookup has a literal type
 * and an unknown key does not compile.
 */
const face = (name: string) => ({ normal: `Inter-${name}`, italic: `Inter-${name}Italic` });

/**
 * One face serves 100, 200 and 300, so these weights look alike.
 */
const light = face("Light");
/**
 * Serves both 800 and 900.
 */
const extraBold = face("ExtraBold");

/** The brand's scales. Our controls draw from them; everything else has its token in `tokens.ts`. */
export const nativeBaseTheme = {
  colors: {
    primaryBlue: {
      100: "#4c83b5",
      200: "#4c83b5",
      400: "#195fa0",
      500: "#004e96",
      600: "#004e96",
      700: "#0069c9",
    },
  },
  lineHeights: {
    "2xs": "1.45em",
    xs: "1.575em",
    sm: "1.7em",
    md: "1.825em",
    lg: "1.95em",
    xl: "2.2em",
    "2xl": "2.45em",
    "3xl": "2.7em",
    "4xl": "3.45em",
    "5xl": "4.2em",
  },
  fontWeights: {
    hairline: 100,
    thin: 200,
    light: 300,
    normal: 400,
    medium: 500,
    semibold: 600,
    bold: 700,
    extrabold: 800,
    black: 900,
    extrablack: 950,
  },
  fontSizes: {
    "2xs": 10,
    lb: 10,
    "1xs": 11,
    ts: 11,
    xs: 12,
    bd: 12,
    sm: 14,
    sh: 14,
    md: 16,
    hd: 16,
    lg: 18,
    ch: 18,
    xl: 20,
    "2xl": 24,
    "3xl": 30,
    "4xl": 36,
    "5xl": 48,
    "6xl": 60,
    "7xl": 72,
    "8xl": 96,
    "9xl": 128,
  },
  fontConfig: {
    SFPro: {
      100: light,
      200: light,
      300: light,
      400: { normal: "Inter-Regular", italic: "Inter-Italic" },
      500: face("Medium"),
      600: face("SemiBold"),
      700: { normal: "Inter-Bold" },
      800: extraBold,
      900: extraBold,
    },
  },
  fonts: { heading: "SFPro", body: "SFPro", mono: "SFPro" },
} as const;
