import type { ReactNode } from "react";
import { KeyboardAvoidingView, Modal, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { colors } from "@/foundation/theme/tokens";
import { OverlayMark } from "@/foundation/ui/overlays/OverlayMark";
import { TapShield } from "@/foundation/ui/overlays/TapShield";
import { ToastHost } from "@/foundation/ui/toasts/ToastHost";

interface PickerModalProps {
  isOpen: boolean;
  /** The system's way back asks for it. */
  onClose: () => void;
  /** It comes and goes at once: while it slides, keys would reach no field. */
  isAmidTyping?: boolean;
  children: ReactNode;
}

/** Lays a picker over the whole window, clear of the keyboard. */
export function PickerModal({ isOpen, onClose, isAmidTyping, children }: PickerModalProps) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Modal
      visible={isOpen}
      animationType={isAmidTyping ? "none" : "slide"}
      presentationStyle="overFullScreen"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      {/* The avoiding view replaces its own lower padding, also without a keyboard. */}
      <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
        <KeyboardAvoidingView behavior="padding" style={styles.page}>
          {isOpen && children}
        </KeyboardAvoidingView>
      </View>
      {isOpen && <ToastHost inOverlay />}
      <TapShield />
      <OverlayMark />
    </Modal>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
});
