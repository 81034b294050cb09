import { useEffect } from "react";
import { beginOverlay } from "./overlays";
import { useShieldOnClose } from "./TapShield";

/** Stands in a layer over the screen, which is counted for as long as it is there. */
export function OverlayMark(): null {
  useShieldOnClose();
  useEffect(beginOverlay, []);
  return null;
}
