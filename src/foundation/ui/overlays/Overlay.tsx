import {
  createContext,
  type Dispatch,
  type ReactNode,
  type SetStateAction,
  use,
  useEffect,
  useEffectEvent,
  useState,
} from "react";
import {
  Keyboard,
  KeyboardAvoidingView,
  Modal,
  Platform,
  Pressable,
  StyleSheet,
  View,
} from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import { FullWindowOverlay } from "react-native-screens";
import { colors } from "../../theme/tokens";
import { Animated } from "../animated";
import { DoubleTapGuard } from "../DoubleTapGuard";
import { ToastHost } from "../toasts/ToastHost";
import { OverlayMark } from "./OverlayMark";
import { PopoverHost } from "./Popover";
import { TapShield } from "./TapShield";

const FADE_MS = 180;
const appear = { from: { opacity: 0 }, to: { opacity: 1 } };

/** True while open and for the moment that the overlay needs to fade out. */
function useIsPresent(isOpen: boolean): boolean {
  const [isPresent, setIsPresent] = useState(isOpen);
  if (isOpen && !isPresent) setIsPresent(true);
  useEffect(() => {
    if (isOpen) return;
    const timer = setTimeout(() => setIsPresent(false), FADE_MS);
    return () => clearTimeout(timer);
  }, [isOpen]);
  return isPresent;
}

type BackStep = (() => void) | undefined;
const SetBackStep = createContext<Dispatch<SetStateAction<BackStep>>>(() => {});

/** Inside an overlay: while there is a step, the back button and the escape key take it, and close nothing. */
export function useBackStep(step: BackStep): void {
  const setBackStep = use(SetBackStep);
  const hasStep = step !== undefined;
  const goBack = useEffectEvent(() => step?.());
  useEffect(() => {
    if (!hasStep) return;
    setBackStep(() => () => goBack());
    return () => setBackStep(undefined);
  }, [setBackStep, hasStep]);
}

interface OverlayProps {
  isOpen: boolean;
  /** The back button, a tap beside the content and the escape key ask for it. */
  onClose?: () => void;
  align: "center" | "bottom";
  children: ReactNode;
}

/** Dims the screen and lays its children over everything but the toasts. */
export function Overlay({ isOpen, onClose, align, children }: OverlayProps) {
  const isPresent = useIsPresent(isOpen);
  const [backStep, setBackStep] = useState<BackStep>();
  if (!isPresent) return null;
  const goBack = backStep ?? onClose;

  const fade = {
    opacity: isOpen ? 1 : 0,
    transitionProperty: "opacity",
    transitionDuration: FADE_MS,
    animationName: appear,
    animationDuration: FADE_MS,
  } as const;
  const layer = (
    <GestureHandlerRootView style={styles.fill}>
      <PopoverHost>
        <Animated.View pointerEvents={isOpen ? "auto" : "none"} style={[styles.fill, fade]}>
          {/* Or the second half of a double tap would close what the first has opened. */}
          <DoubleTapGuard style={StyleSheet.absoluteFill}>
            <Pressable accessible={false} tabIndex={-1} onPress={onClose} style={styles.backdrop} />
          </DoubleTapGuard>
          <AboveKeyboard align={align}>
            <SetBackStep value={setBackStep}>{children}</SetBackStep>
          </AboveKeyboard>
        </Animated.View>
      </PopoverHost>
      {isOpen && <ToastHost inOverlay />}
      <TapShield />
      <OverlayMark />
    </GestureHandlerRootView>
  );

  // iOS shows no second modal while a first one is still closing; a window layer has no such limit.
  if (Platform.OS === "ios")
    return (
      <FullWindowOverlay>
        <View accessibilityViewIsModal onAccessibilityEscape={goBack} style={styles.window}>
          {layer}
        </View>
      </FullWindowOverlay>
    );
  return (
    <Modal
      visible
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={goBack}
    >
      {layer}
    </Modal>
  );
}

function AboveKeyboard({ align, children }: Pick<OverlayProps, "align" | "children">) {
  // On iOS a keyboard that is up stays up, and the avoiding view hears only of one that comes.
  const [covered, setCovered] = useState(() =>
    Platform.OS === "ios" ? (Keyboard.metrics()?.height ?? 0) : 0,
  );
  useEffect(() => {
    const hiding = Keyboard.addListener("keyboardWillHide", () => setCovered(0));
    return () => hiding.remove();
  }, []);
  return (
    <KeyboardAvoidingView
      behavior="padding"
      pointerEvents="box-none"
      style={[styles.fill, styles[align], { marginBottom: covered }]}
    >
      {children}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  window: StyleSheet.absoluteFill,
  fill: { flex: 1 },
  // The browser gives it the focus first; a ring around the whole screen would say nothing.
  backdrop: {
    ...StyleSheet.absoluteFill,
    backgroundColor: colors.backdrop,
    outlineStyle: "solid",
    outlineWidth: 0,
  },
  center: { justifyContent: "center", alignItems: "center" },
  bottom: { justifyContent: "flex-end" },
});
