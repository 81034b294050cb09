import { nativeBaseTheme } from "./nativeBaseTheme";

/** Colours by what they are for. A colour that one screen alone uses stays in that screen. */
export const colors = {
  brand: nativeBaseTheme.colors.primaryBlue[500],
  /** Focus rings, links, ticks. */
  accent: "#3378F7",
  /** The fill of a chosen row. */
  selected: "#EFF7FF",

  text: "#202223",
  heading: "#101828",
  /** Second lines, captions. */
  textMuted: "#6D7175",
  placeholder: "#8D9398",
  textOnBrand: "#FFFFFF",
  icon: "#5C5F62",
  iconDark: "#1A1C1D",

  background: "#FFFFFF",
  /** Inputs, tiles, bands on white. */
  surface: "#F7F7F7",
  /** Behind the white groups of a sheet. */
  sheet: "#F5F5F5",
  border: "#D0D5DD",
  divider: "#E5E5E5",
  backdrop: "rgba(16, 24, 40, 0.45)",

  success: "#28a745",
  danger: "#D72C0D",
  /** The error line under a field. */
  invalid: "#FF0000",
  warning: "#F48F18",
} as const;

export const spacing = { xxs: 2, xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32 } as const;

export const radii = { sm: 4, md: 8, lg: 12, pill: 999 } as const;

export const fontSizes = nativeBaseTheme.fontSizes;
export type FontSizeName = keyof typeof fontSizes;

/** The smallest side of anything that is pressed. */
export const touchTarget = 44;
