/*
 * Holds ready-made flex styles under names, for views to share. In each entry flexDirection sets
 * the main axis: justifyContent places children along it and alignItems across it, so
 * justifyContent centres horizontally in a row but vertically in a column. The theme hands out the
 * set as Layout, and its buttons are built on center. The closing satisfies checks each entry as a
 * view style and still keeps the exact names for callers.
 */
import type { ViewStyle } from "react-native";

/**
 * The literal types are needed: widened to string, these values would fail the check below
 * wherever they are spread.
 */
const center = { alignItems: "center", justifyContent: "center" } as const;

/** The flex layouts of `AppTheme`. */
export const layout = {
  column: { flexDirection: "column" },
  columnReverse: { flexDirection: "column-reverse" },
  colCenter: { flexDirection: "column", ...center },
  colVCenter: { flexDirection: "column", alignItems: "center" },
  colHCenter: { flexDirection: "column", justifyContent: "center" },
  row: { flexDirection: "row" },
  rowReverse: { flexDirection: "row-reverse" },
  rowCenter: { flexDirection: "row", ...center },
  rowVCenter: { flexDirection: "row", justifyContent: "center" },
  rowHCenter: { flexDirection: "row", alignItems: "center" },
  center,
  alignItemsCenter: { alignItems: "center" },
  alignItemsStart: { alignItems: "flex-start" },
  alignItemsStretch: { alignItems: "stretch" },
  justifyContentCenter: { justifyContent: "center" },
  justifyContentAround: { justifyContent: "space-around" },
  justifyContentBetween: { justifyContent: "space-between" },
  scrollSpaceAround: { flexGrow: 1, justifyContent: "space-around" },
  scrollSpaceBetween: { flexGrow: 1, justifyContent: "space-between" },
  selfStretch: { alignSelf: "stretch" },
  fill: { flex: 1 },
  fullSize: { height: "100%", width: "100%" },
  fullWidth: { width: "100%" },
  fullHeight: { height: "100%" },
  mirror: { transform: [{ scaleX: -1 }] },
  rotate90: { transform: [{ rotate: "90deg" }] },
  rotate90Inverse: { transform: [{ rotate: "-90deg" }] },
} satisfies Record<string, ViewStyle>;
