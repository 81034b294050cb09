/*
 * Draws the shared list of toasts in one host at a time. Mounted hosts enter their ids in a common
 * list, and the last one renders two stacks, top and bottom, which pick their toasts by placement.
 * When that host unmounts, the one before it takes over the same toasts. A toast draws itself
 * through its own render function, or else as a coloured card or a plain dark box, depending on
 * its status.
 */
import { useEffect, useId, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { createObservable } from "../../observable";
import { colors, radii, spacing } from "../../theme/tokens";
import {
  closeToast,
  shownToasts,
  TOAST_FADE_MS,
  type Toast,
  type ToastPlacement,
} from "../../toasts";
import { AppIcon } from "../AppIcon";
import { Animated } from "../animated";
import { IconButton } from "../buttons/IconButton";
import { useObservable } from "../hooks/useObservable";
import { useSpoken } from "../hooks/useSpoken";
import { Text } from "../Text";
import { TOAST_WIDTH, ToastContent } from "./ToastContent";
import { ToastLayer } from "./ToastLayer";

/** Clear of the tabs and of the floating buttons over them. */
const ABOVE_BUTTONS = 132;

const looks = {
  success: {
    icon: "checkmark-circle",
    tint: colors.successText,
    fill: "#EAF6EC",
    border: "#BFE3C7",
  },
  error: { icon: "alert-circle", tint: "#B3261E", fill: colors.dangerSurface, border: "#F5C6C2" },
} as const;

/**
 * A negative offset starts above the final place and a positive one below it, so top toasts come
 * down and bottom toasts rise.
 */
const slideFrom = (offset: number) => ({
  from: { opacity: 0, transform: [{ translateY: offset }] },
  to: { opacity: 1, transform: [{ translateY: 0 }] },
});
const slideIn = { top: slideFrom(-16), bottom: slideFrom(16) };

// A native modal covers the root's host, so each modal brings its own; the newest one draws.
const hosts = createObservable<readonly string[]>([]);

/** Draws the toasts. One stands at the root, after the navigation; the overlays bring theirs. */
export function ToastHost({ inOverlay = false }: { inOverlay?: boolean }) {
  const id = useId();
  useEffect(() => {
    // The root's host goes to the front even if it mounts after an overlay's, so it can't take
    // over from an open overlay. With root a and overlays b and c the list is [a, b, c]: c draws,
    // and b follows once c is gone.
    hosts.set(inOverlay ? [...hosts.get(), id] : [id, ...hosts.get()]);
    return () => hosts.set(hosts.get().filter((host) => host !== id));
  }, [id, inOverlay]);
  // An empty list gives undefined, which equals no id, so nothing is drawn before the effect has
  // entered this host.
  const isNewest = useObservable(hosts, (ids) => ids.at(-1) === id);
  const toasts = useObservable(shownToasts);

  if (!isNewest || toasts.length === 0) return null;
  return (
    <ToastLayer>
      <ToastStack toasts={toasts} placement="top" />
      <ToastStack toasts={toasts} placement="bottom" />
    </ToastLayer>
  );
}

function ToastStack({
  toasts,
  placement,
}: {
  toasts: readonly Toast[];
  placement: ToastPlacement;
}) {
  const insets = useSafeAreaInsets();
  const edge =
    placement === "top"
      ? { top: insets.top + spacing.sm }
      : { bottom: insets.bottom + ABOVE_BUTTONS };
  return (
    <View pointerEvents="box-none" style={[styles.stack, edge]}>
      {toasts
        .filter((toast) => toast.placement === placement)
        .map((toast) => (
          <ToastView key={toast.id} toast={toast} />
        ))}
    </View>
  );
}

/**
 * The highest toast id drawn so far by any host, which is why it lives outside the components. It
 * relies on newer toasts having higher ids.
 */
let lastDrawnId = 0;

function ToastView({ toast }: { toast: Toast }) {
  // A toast that another host takes over is there already; it does not slide in again.
  const [isNew] = useState(toast.id > lastDrawnId);
  // Runs after the first render has settled isNew. With 4 drawn last, toast 5 slides in and raises
  // this to 5; mounted again by another host, 5 > 5 is false and the animation takes no time. The
  // maximum keeps an older toast from lowering it.
  useEffect(() => {
    lastDrawnId = Math.max(lastDrawnId, toast.id);
  }, [toast.id]);
  return (
    <Animated.View
      testID="toast"
      accessibilityLiveRegion="polite"
      style={{
        marginTop: toast.offset,
        opacity: toast.leaving ? 0 : 1,
        transitionProperty: "opacity",
        transitionDuration: TOAST_FADE_MS,
        animationName: slideIn[toast.placement],
        animationDuration: isNew ? TOAST_FADE_MS : 0,
      }}
    >
      {toast.render ? toast.render() : <ToastBody toast={toast} />}
    </Animated.View>
  );
}

function ToastBody({ toast }: { toast: Toast }) {
  // The empty default gives ToastContent a string in any case. Empty parts are dropped before
  // joining, so a title "Saved" alone is spoken without a trailing stop.
  const { id, status, title, description = "", closable } = toast;
  // The plain box speaks for itself.
  useSpoken(status && [title, description].filter(Boolean).join(". "));
  // Past this return the status is set, so it can serve as a key of looks.
  if (!status) return <ToastContent text={description} />;
  const look = looks[status];
  return (
    <View style={[styles.card, { backgroundColor: look.fill, borderColor: look.border }]}>
      <AppIcon name={look.icon} size={20} color={look.tint} />
      <View style={styles.texts}>
        {title ? <Text weight={600}>{title}</Text> : null}
        {description ? <Text>{description}</Text> : null}
      </View>
      {closable && (
        <IconButton icon="close" label="Close message" size={20} onPress={() => closeToast(id)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: {
    position: "absolute",
    left: 0,
    right: 0,
    alignItems: "center",
    gap: spacing.sm,
  },
  card: {
    minHeight: 48,
    width: TOAST_WIDTH,
    flexDirection: "row",
    alignItems: "center",
    paddingLeft: spacing.md,
    paddingRight: spacing.xs,
    borderWidth: 1,
    borderRadius: radii.md,
    boxShadow: "0 4px 12px rgba(16, 24, 40, 0.12)",
  },
  texts: { flex: 1, marginLeft: spacing.sm, marginRight: spacing.sm, paddingVertical: 12 },
});
