import { useLayoutEffect } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { createObservable } from "../../observable";
import { touchTarget } from "../../theme/tokens";
import { useObservable } from "../hooks/useObservable";
import { ToastLayer } from "../toasts/ToastLayer";

interface Tap {
  x: number;
  y: number;
  at: number;
}

/** Slow fingers count too: nobody means to press at once what has just appeared under the last tap. */
const SHIELD_MS = 600;

let lastTap: Tap | undefined;

const noteTap = ({ nativeEvent }: { nativeEvent: { pageX: number; pageY: number } }) => {
  lastTap = { x: nativeEvent.pageX, y: nativeEvent.pageY, at: Date.now() };
};

/** For the root view, which hears of the taps in every layer over it as well. */
export const notesTaps = Platform.OS === "web" ? { onPointerUp: noteTap } : { onTouchEnd: noteTap };

const shielded = createObservable<Tap | undefined>(undefined);

// Outside the hook: there the React compiler would have the timer read `lastTap` anew.
function shieldLastTap(): void {
  const tap = lastTap;
  const rest = tap ? tap.at + SHIELD_MS - Date.now() : 0;
  if (rest <= 0) return;
  shielded.set(tap);
  setTimeout(() => shielded.get() === tap && shielded.set(undefined), rest);
}

/**
 * For a layer that a tap may close: what lies under the finger then misses the second half of a double
 * tap, and hears any other.
 */
export function useShieldOnClose(): void {
  useLayoutEffect(() => shieldLastTap, []);
}

/** One stands at the root, and one in each layer that can lie under another. */
export function TapShield() {
  const tap = useObservable(shielded);
  if (!tap) return null;
  const place = { left: tap.x - touchTarget / 2, top: tap.y - touchTarget / 2 };
  return (
    <ToastLayer>
      <View style={[styles.finger, place]} />
    </ToastLayer>
  );
}

const styles = StyleSheet.create({
  finger: { position: "absolute", width: touchTarget, height: touchTarget },
});
