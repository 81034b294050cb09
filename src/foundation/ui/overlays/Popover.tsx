import {
  createContext,
  type ReactNode,
  type RefObject,
  use,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import {
  BackHandler,
  Keyboard,
  Platform,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewInstance,
} from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { colors, radii, spacing } from "../../theme/tokens";
import { keepsFocus } from "../buttons/keepsFocus";
import { type Box, type PopoverAlign, type PopoverSide, placePopover } from "./popoverPlace";
import { useShieldOnClose } from "./TapShield";

const ARROW = 12;
const BORDER = 1;

const ShowInHost = createContext<(layer: ReactNode) => void>(() => {});

/**
 * Draws the popovers of its children over them, in the same window: a native modal would take the
 * keyboard away. One stands at the root, and one in each `Overlay`, which would cover the root's.
 */
export function PopoverHost({ children }: { children: ReactNode }) {
  const [layer, setLayer] = useState<ReactNode>(null);
  return (
    <ShowInHost value={setLayer}>
      {children}
      {layer}
    </ShowInHost>
  );
}

interface PopoverProps {
  isOpen: boolean;
  /** A tap beside it, the back button and the escape key ask for it. */
  onClose: () => void;
  /** The view that it points at. A plain `View` needs `collapsable={false}`. */
  anchor: RefObject<ViewInstance | null>;
  /** Changes when the anchor moves while the popover is open. */
  anchorPlace?: string;
  /** What the popover is, for screen readers. */
  label: string;
  width: number;
  /** Of content that scrolls by itself, and fills what it gets of this. */
  height?: number;
  /** It takes the other side where this one is too small. */
  side?: PopoverSide;
  align?: PopoverAlign;
  /** The distance from the anchor. */
  offset?: number;
  hasArrow?: boolean;
  /** Drawn by the host, so without the contexts of the screen. Content that is too high scrolls. */
  children: ReactNode;
}

/** A white card beside a view. It leaves the focus and the keyboard as they are. */
export function Popover({ isOpen, ...card }: PopoverProps) {
  const show = use(ShowInHost);
  const layer = isOpen ? <Layer {...card} /> : null;
  useLayoutEffect(() => {
    if (!layer) return;
    show(layer);
    return () => show(null);
  }, [layer, show]);
  return null;
}

function Layer({
  onClose,
  anchor,
  anchorPlace,
  label,
  width,
  height: ownHeight,
  side = "below",
  align = "center",
  offset = spacing.sm,
  hasArrow = false,
  children,
}: Omit<PopoverProps, "isOpen">) {
  const layer = useRef<ViewInstance>(null);
  const room = useRoom(layer, anchor, anchorPlace);
  const [measuredHeight, setMeasuredHeight] = useState(0);
  const contentHeight = ownHeight ?? measuredHeight;
  useCloseKeys(onClose);
  useShieldOnClose();

  const height = contentHeight + 2 * BORDER;
  const place =
    room && placePopover(room.anchor, room.area, { side, align, offset, width, height });
  return (
    <View
      ref={layer}
      collapsable={false}
      accessibilityViewIsModal
      onAccessibilityEscape={onClose}
      style={StyleSheet.absoluteFill}
      {...keepsFocus}
    >
      <Pressable accessible={false} tabIndex={-1} onPress={onClose} style={styles.backdrop} />
      {place && (
        <View
          role="dialog"
          aria-label={label}
          style={[
            styles.card,
            { left: place.x, top: place.y, width: place.width, height: place.height },
            contentHeight === 0 && styles.unmeasured,
          ]}
        >
          {hasArrow && (
            <View
              style={[
                styles.arrow,
                styles[place.side],
                { left: room.anchor.x + (room.anchor.width - ARROW) / 2 - place.x },
              ]}
            />
          )}
          {ownHeight ? (
            <View style={[styles.content, styles.filled]}>{children}</View>
          ) : (
            <ScrollView
              keyboardShouldPersistTaps="always"
              bounces={false}
              onContentSizeChange={(_, measured) => setMeasuredHeight(measured)}
              style={styles.content}
            >
              {children}
            </ScrollView>
          )}
        </View>
      )}
    </View>
  );
}

/** The anchor and the free part of the screen, both as the layer sees them. */
function useRoom(
  layer: PopoverProps["anchor"],
  anchor: PopoverProps["anchor"],
  anchorPlace?: string,
) {
  const insets = useSafeAreaInsets();
  const screen = useWindowDimensions();
  const [room, setRoom] = useState<{ anchor: Box; area: Box }>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new place is the reason to measure
  useEffect(() => {
    const measure = () =>
      layer.current?.measureInWindow((left, top, layerWidth, layerHeight) =>
        anchor.current?.measureInWindow((x, y, width, height) => {
          const keyboard = Keyboard.isVisible() ? (Keyboard.metrics()?.height ?? 0) : 0;
          const covered = insets.top + insets.bottom + keyboard;
          setRoom({
            anchor: { x: x - left, y: y - top, width, height },
            area: {
              x: spacing.sm,
              y: insets.top + spacing.sm,
              width: Math.min(layerWidth, screen.width) - 2 * spacing.sm,
              height: layerHeight - covered - 2 * spacing.sm,
            },
          });
        }),
      );
    measure();
    const moves = [
      Keyboard.addListener("keyboardDidShow", measure),
      Keyboard.addListener("keyboardDidHide", measure),
    ];
    return () => {
      for (const move of moves) move.remove();
    };
  }, [layer, anchor, anchorPlace, insets, screen]);
  return room;
}

function useCloseKeys(onClose: () => void) {
  useEffect(() => {
    if (Platform.OS === "web") {
      const onKey = (event: KeyboardEvent) => event.key === "Escape" && onClose();
      window.addEventListener("keyup", onKey);
      return () => window.removeEventListener("keyup", onKey);
    }
    const back = BackHandler.addEventListener("hardwareBackPress", () => {
      onClose();
      return true;
    });
    return () => back.remove();
  }, [onClose]);
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, cursor: "auto" },
  card: {
    position: "absolute",
    borderWidth: BORDER,
    borderColor: colors.divider,
    borderRadius: radii.md,
    backgroundColor: colors.background,
    boxShadow: "0 4px 16px rgba(16, 24, 40, 0.16)",
  },
  unmeasured: { opacity: 0 },
  content: { borderRadius: radii.md },
  filled: { flex: 1, overflow: "hidden" },
  arrow: {
    position: "absolute",
    width: ARROW,
    height: ARROW,
    borderColor: colors.divider,
    backgroundColor: colors.background,
    transform: [{ rotate: "45deg" }],
  },
  above: { bottom: -ARROW / 2 - BORDER, borderRightWidth: BORDER, borderBottomWidth: BORDER },
  below: { top: -ARROW / 2 - BORDER, borderLeftWidth: BORDER, borderTopWidth: BORDER },
});
