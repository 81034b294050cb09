/*
 * Builds the app's theme in three steps: the variables, the style sets worked out from them, and
 * the additions of a named theme. The named changes are laid over the base variables before any
 * style is built, so a changed colour reaches texts, inputs and buttons by itself. What the named
 * theme's own builders return is then spread over the finished sets. Nothing is cached: each call
 * builds the theme again.
 */
import { DefaultTheme } from "@react-navigation/native";
import type { TextStyle, ViewStyle } from "react-native";
import { logos } from "./images";
import { layout } from "./layout";
import { nativeBaseTheme } from "./nativeBaseTheme";

/**
 * The wide type matters: the literal type of the scale would flow into Variables and refuse
 * "lightblue" as another primary colour.
 */
const brand: string = nativeBaseTheme.colors.primaryBlue[500];

const baseVariables = {
  Colors: {
    transparent: "rgba(0,0,0,0)",
    inputBackground: "#FFFFFF",
    white: "#ffffff",
    text: "#212529",
    primary: brand,
    success: "#28a745",
    error: "#dc3545",
  },
  FontSize: { small: 16, regular: 20, large: 40 },
  MetricsSizes: { tiny: 5, small: 10, regular: 15, large: 30 },
  NavigationColors: { primary: brand },
};

type Variables = typeof baseVariables;
/**
 * Follows what buildBase returns, so a set added there can be extended by a named theme at once;
 * buildAppTheme lists the sets by hand and needs a line for it too.
 */
type BaseTheme = ReturnType<typeof buildBase>;

/** A named theme: changed variables, and builders that add to the style sets of the same name. */
type ThemeDefinition = {
  /**
   * A group names just the keys that it changes; the others keep their base values.
   */
  Variables?: { [Group in keyof Variables]?: Partial<Variables[Group]> };
} & { [Member in keyof BaseTheme]?: (variables: Variables) => Partial<BaseTheme[Member]> };

const themes: Record<string, ThemeDefinition | undefined> = {
  default_dark: {
    Variables: {
      Colors: { primary: "lightblue", text: "white", inputBackground: "gray" },
      NavigationColors: { primary: "lightblue" },
    },
  },
};

function buildFonts({ FontSize, Colors }: Variables) {
  const text = (fontSize: number): TextStyle => ({ fontSize, color: Colors.text });
  // A title is twice as large as the text of the same size: small gives 16 * 2 = 32, large 40 * 2
  // = 80.
  const title = (fontSize: number): TextStyle => ({ ...text(fontSize * 2), fontWeight: "bold" });
  const aligned = (textAlign: TextStyle["textAlign"]): TextStyle => ({ textAlign });
  return {
    textSmall: text(FontSize.small),
    textRegular: text(FontSize.regular),
    textLarge: text(FontSize.large),
    titleSmall: title(FontSize.small),
    titleRegular: title(FontSize.regular),
    titleLarge: title(FontSize.large),
    textCenter: aligned("center"),
    textJustify: aligned("justify"),
    textLeft: aligned("left"),
    textRight: aligned("right"),
  };
}

/**
 * The letter goes into the name of a style, the word into its property: tiny with B gives
 * tinyBMargin, which sets marginBottom to 5.
 */
const sides = {
  B: "Bottom",
  T: "Top",
  R: "Right",
  L: "Left",
  V: "Vertical",
  H: "Horizontal",
} as const;

type Gutters = Record<
  `${keyof Variables["MetricsSizes"]}${keyof typeof sides}${"Margin" | "Padding"}`,
  ViewStyle
>;

function buildGutters({ MetricsSizes }: Variables): Gutters {
  const styles: Record<string, ViewStyle> = {};
  for (const [size, points] of Object.entries(MetricsSizes))
    for (const [letter, side] of Object.entries(sides)) {
      styles[`${size}${letter}Margin`] = { [`margin${side}`]: points };
      styles[`${size}${letter}Padding`] = { [`padding${side}`]: points };
    }
  // The names are put together as plain strings, so the compiler cannot see that all are there.
  // The cast holds because the loops run over the same sizes and sides that the type is made from.
  return styles as Gutters;
}

function buildCommon({ Colors }: Variables, center: ViewStyle, padding: ViewStyle) {
  const base: ViewStyle = { ...center, ...padding, height: 40, backgroundColor: Colors.primary };
  const rounded: ViewStyle = { ...base, borderRadius: 20 };
  // Spread after the filled button, so the transparent background wins while height, padding and
  // rounding stay.
  const outline: ViewStyle = {
    backgroundColor: Colors.transparent,
    borderWidth: 2,
    borderColor: Colors.primary,
  };
  const textInput: TextStyle = {
    borderWidth: 1,
    borderColor: Colors.text,
    backgroundColor: Colors.inputBackground,
    color: Colors.text,
    minHeight: 50,
    textAlign: "center",
    marginTop: 10,
    marginBottom: 10,
  };
  return {
    button: {
      base,
      rounded,
      outline: { ...base, ...outline },
      outlineRounded: { ...rounded, ...outline },
    },
    backgroundPrimary: { backgroundColor: Colors.primary },
    backgroundReset: { backgroundColor: Colors.transparent },
    textInput,
  };
}

function buildBase(variables: Variables) {
  // Built ahead of the other sets because the buttons take their horizontal padding, 30 in the
  // base theme, from it.
  const Gutters = buildGutters(variables);

  return {
    Fonts: buildFonts(variables),
    Gutters,
    Images: logos,
    Layout: layout,
    Common: buildCommon(variables, layout.center, Gutters.largeHPadding),
    ...variables,
  };
}

/** The theme of a name; a name that the table does not hold gives the base theme. */
export function buildAppTheme(name = "default") {
  const theme = Object.hasOwn(themes, name) ? (themes[name] ?? {}) : {};
  const changes = theme.Variables;
  // Merged group by group, since spreading whole groups would lose the colours that a theme leaves
  // alone, such as error.
  const variables: Variables = {
    Colors: { ...baseVariables.Colors, ...changes?.Colors },
    FontSize: { ...baseVariables.FontSize, ...changes?.FontSize },
    MetricsSizes: { ...baseVariables.MetricsSizes, ...changes?.MetricsSizes },
    NavigationColors: { ...baseVariables.NavigationColors, ...changes?.NavigationColors },
  };
  const base = buildBase(variables);
  // The spread is shallow: a builder that returns button for Common replaces all four button
  // styles. Builders receive the variables, not the finished sets, and what one adds to Colors
  // does not reach styles already built.
  const extended = <Member extends keyof BaseTheme>(member: Member): BaseTheme[Member] => ({
    ...base[member],
    ...theme[member]?.(variables),
  });
  // NavigationTheme takes its colours from the variables, so a builder for NavigationColors would
  // leave it as it is.
  return {
    Fonts: extended("Fonts"),
    Gutters: extended("Gutters"),
    Images: extended("Images"),
    Layout: extended("Layout"),
    Common: extended("Common"),
    Colors: extended("Colors"),
    FontSize: extended("FontSize"),
    MetricsSizes: extended("MetricsSizes"),
    NavigationColors: extended("NavigationColors"),
    darkMode: false,
    NavigationTheme: {
      ...DefaultTheme,
      colors: { ...DefaultTheme.colors, ...variables.NavigationColors },
    },
  };
}

export type AppTheme = ReturnType<typeof buildAppTheme>;
