import type { TextStyle, ViewStyle } from "react-native";
import { colors } from "@/foundation/theme/tokens";

export interface ToolbarTheme {
  background: string;
  /** Of texts, borders and the built-in icons. */
  color: string;
  /** Of highlights and the selection bar. */
  overlay: string;
  /** The measure that all heights follow. */
  size: number;
}

export const lightTheme: ToolbarTheme = {
  background: "#ebedf0",
  color: colors.icon,
  overlay: "rgba(55,99,115, .2)",
  size: 32,
};

export const darkTheme: ToolbarTheme = {
  background: "#1c1e21",
  color: "#ebedf0",
  overlay: "rgba(255, 255, 255, .15)",
  size: 30,
};

/** Gets the default style of its place and gives the one to use. */
type Restyle<Style = ViewStyle> = (style: Style) => Style;

export interface ToolStyles {
  tool?: Restyle;
  overlay?: Restyle;
}

export interface ToolbarStyles {
  toolbar?: {
    /** The row of tools. */
    root?: Restyle;
    /** The whole area. */
    provider?: Restyle;
    toolset?: {
      root?: Restyle;
      listButton?: ToolStyles & { text?: Restyle<TextStyle> };
      colorListButton?: ToolStyles & { image?: Restyle };
    };
  };
  selection?: {
    root?: Restyle;
    scroll?: Restyle;
    close?: { view?: Restyle; text?: Restyle<TextStyle> };
    colorToggle?: ToolStyles & { noColor?: Restyle };
    /** Every icon or text toggle, in the row too; `image` is the text of a text toggle. */
    iconToggle?: ToolStyles & { image?: Restyle<TextStyle> };
  };
}

export function restyled<Style>(restyle: Restyle<Style> | undefined, style: NoInfer<Style>): Style {
  return restyle ? restyle(style) : style;
}
