/*
 * Reads the theme's name from the store and builds the theme from it.
 */
import { useSelector } from "react-redux";
import type { SharedState } from "../storeAccess";
import { type AppTheme, buildAppTheme } from "./appTheme";

export function useTheme(): AppTheme {
  const name = useSelector((state: SharedState) => state.theme.theme);
  // An empty name is passed on as undefined.
  return buildAppTheme(name || undefined);
}
