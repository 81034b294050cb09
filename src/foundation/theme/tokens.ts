import { nativeBaseTheme } from "./nativeBaseTheme";

/**
 * Colours by what they are for. A colour that one screen alone uses stays in that screen. Words keep a
 * contrast of 4.5 on every light ground below.
 */
export const colors = {
  brand: nativeBaseTheme.colors.primaryBlue[500],
  /** Focus rings, links, ticks. */
  accent: "#1C66EC",
  /** The fill of a chosen row. */
  selected: "#EFF7FF",
  /** The fill of a row under the finger. */
  pressed: "#F5F5F5",

  text: "#202223",
  heading: "#101828",
  /** Choices and warnings, which stand out from `text`. */
  textStrong: "#000000",
  /** Second lines, captions. */
  textMuted: "#676B6F",
  placeholder: "#6A6E72",
  textOnBrand: "#FFFFFF",
  /** Words and icons on any other dark or strong fill. */
  textOnDark: "#FFFFFF",
  icon: "#5C5F62",
  iconDark: "#1A1C1D",

  background: "#FFFFFF",
  /** Inputs, tiles, bands on white. */
  surface: "#F7F7F7",
  /** Shapes that must stand out more: a customer's bubble, the track of tabs. */
  surfaceStrong: "#F1F2F4",
  /** Plain toasts and tags. */
  surfaceDark: "#333333",
  /** What sets a small control off from white: a button's rim, a chip's fill. */
  faint: "#F1F2F3",
  /** Behind the white groups of a sheet. */
  sheet: "#F5F5F5",
  border: "#D0D5DD",
  divider: "#E5E5E5",
  backdrop: "rgba(16, 24, 40, 0.45)",

  success: "#28a745",
  /** Words on white or on a tint of `success`. */
  successText: "#1E7B34",
  danger: "#CB290C",
  /** Behind the words of an error. */
  dangerSurface: "#FDEDEC",
  /** The error line under a field. */
  invalid: "#DB0000",
  warning: "#F48F18",
  /** Words on white or on a tint of `warning`. */
  warningText: "#A85600",
} as const;

/** One of the six-digit colours, with an opacity from 0 to 1. */
export function translucent(color: string, opacity: number): string {
  const alpha = Math.round(opacity * 255);
  return color + alpha.toString(16).padStart(2, "0");
}

export const shadows = {
  /** A round button that floats over a list. */
  button: "0 2px 8px rgba(16, 24, 40, 0.25)",
  /** A bar or a dialog that lies over the screen. */
  panel: "0 8px 24px rgba(16, 24, 40, 0.18)",
} as const;

export const spacing = { xxs: 2, xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32 } as const;

export const radii = { sm: 4, md: 8, lg: 12, pill: 999 } as const;

export const fontSizes = nativeBaseTheme.fontSizes;
export type FontSizeName = keyof typeof fontSizes;

/** The smallest side of anything that is pressed. */
export const touchTarget = 44;
