/*
 * Draws the current toasts in two stacks, at the top and the bottom of the screen. Several hosts
 * may be mounted at once; they share a list of ids in this module, and only the host whose id
 * stands last draws. When an overlay's host mounts, the toasts move to it, and they move back when
 * it unmounts. A toast fades in when it mounts and fades out once the store marks it as leaving.
 */
import { useEffect, useId, useSyncExternalStore } from "react";
import { AccessibilityInfo, Platform, StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { radii, spacing } from "../theme/tokens";
import {
  closeToast,
  getToasts,
  subscribeToToasts,
  TOAST_FADE_MS,
  type Toast,
  type ToastPlacement,
} from "../toasts";
import { AppIcon } from "./AppIcon";
import { Tappable } from "./Tappable";
import { Text } from "./Text";
import { TOAST_WIDTH, ToastContent } from "./ToastContent";
import { ToastLayer } from "./ToastLayer";

/**
 * Keyed by a toast's `status`: a new status needs an entry here.
 */
const looks = {
  success: { icon: "checkmark-circle", tint: "#1E7B34", fill: "#EAF6EC", border: "#BFE3C7" },
  error: { icon: "alert-circle", tint: "#B3261E", fill: "#FDEDEC", border: "#F5C6C2" },
} as const;

// A native modal covers the root's host, so each modal brings its own; the newest one draws.
let hosts: readonly string[] = [];
const hostListeners = new Set<() => void>();

/**
 * The list is replaced before the listeners are called, because they read `hosts` at once to see
 * whether their answer has changed.
 */
function setHosts(next: readonly string[]): void {
  hosts = next;
  for (const listener of hostListeners) listener();
}

/**
 * Stands outside the component so that it stays the same function; a new one at each render would
 * make React subscribe anew each time.
 */
function subscribeToHosts(listener: () => void): () => void {
  hostListeners.add(listener);
  return () => hostListeners.delete(listener);
}

/** Draws the toasts. One stands at the root, after the navigation; the overlays bring theirs. */
export function ToastHost({ inOverlay = false }: { inOverlay?: boolean }) {
  const id = useId();
  useEffect(() => {
    // The root's host goes to the front and an overlay's to the end. So a root that mounts again
    // while an overlay is open does not take the toasts from it: ["overlay"] becomes ["root",
    // "overlay"].
    setHosts(inOverlay ? [...hosts, id] : [id, ...hosts]);
    return () => setHosts(hosts.filter((host) => host !== id));
  }, [id, inOverlay]);
  // The snapshot is a plain boolean, so a change in the list redraws only the hosts whose answer
  // changes. Until its effect has run, a new host is not in the list and draws nothing.
  const isNewest = useSyncExternalStore(subscribeToHosts, () => hosts.at(-1) === id);
  const toasts = useSyncExternalStore(subscribeToToasts, getToasts);

  // Stands below the hooks, which have to run in every render.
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
  // The bottom stack keeps 24 + 32 = 56 points above the safe area, the top one 8 below it.
  const edge =
    placement === "top"
      ? { top: insets.top + spacing.sm }
      : { bottom: insets.bottom + spacing.xl + spacing.xxl };
  // With "box-none" the stack itself takes no touches, so the screen beside and between the toasts
  // can still be pressed.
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

function ToastView({ toast }: { toast: Toast }) {
  const { title, description = "" } = toast;
  // A caller's own content is not announced here, as its words are unknown; otherwise "Saved" and
  // "All done" are spoken as "Saved. All done".
  const spoken = toast.render ? "" : [title, description].filter(Boolean).join(". ");
  // Depends on the words alone, so the render that starts the fade does not announce them again.
  useEffect(() => {
    // iOS has no live regions.
    if (Platform.OS === "ios" && spoken) AccessibilityInfo.announceForAccessibility(spoken);
  }, [spoken]);

  // Toasts slide in from their own edge: those at the top move down 16 points, those at the bottom
  // move up.
  const offset = toast.placement === "top" ? -16 : 16;
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      style={{
        opacity: toast.leaving ? 0 : 1,
        transitionProperty: "opacity",
        transitionDuration: TOAST_FADE_MS,
        animationName: {
          from: { opacity: 0, transform: [{ translateY: offset }] },
          to: { opacity: 1, transform: [{ translateY: 0 }] },
        },
        animationDuration: TOAST_FADE_MS,
      }}
    >
      {toast.render ? toast.render() : <ToastBody toast={toast} />}
    </Animated.View>
  );
}

function ToastBody({ toast }: { toast: Toast }) {
  const { id, status, title, description = "", closable } = toast;
  // Without a status only the description is shown; the title, icon and close button belong to the
  // card below.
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
        <Tappable
          accessibilityLabel="Close message"
          onPress={() => closeToast(id)}
          style={styles.close}
        >
          <AppIcon name="close" size={20} />
        </Tappable>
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
  close: { width: 44, height: 44, alignItems: "center", justifyContent: "center" },
});
