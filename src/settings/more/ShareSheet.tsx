/*
 * Puts the contact-sharing content into a bottom sheet whose open state belongs to the caller.
 * Dismissing the sheet and leaving the screen both go through the same onClose.
 */
import { ScrollView, StyleSheet, useWindowDimensions } from "react-native";
import { ShareContact } from "@/customer/share/ShareContact";
import { colors, spacing } from "@/foundation/theme/tokens";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { useCloseOnLeave } from "@/foundation/ui/overlays/useCloseOnLeave";

interface ShareSheetProps {
  isOpen: boolean;
  onClose: () => void;
}

export function ShareSheet({ isOpen, onClose }: ShareSheetProps) {
  // Read through the hook so that the sheet's height follows a rotation: a window 800 high gives a
  // scroll area of 560.
  const { height } = useWindowDimensions();
  useCloseOnLeave(isOpen, onClose);
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      label="Share contact details"
      backgroundColor={colors.background}
    >
      <ScrollView style={{ height: height * 0.7 }} contentContainerStyle={styles.content}>
        <ShareContact />
      </ScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: spacing.lg, paddingBottom: spacing.lg },
});
