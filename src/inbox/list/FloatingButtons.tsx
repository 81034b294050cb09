import { BottomSheetModal, BottomSheetView } from "@gorhom/bottom-sheet";
import { StyleSheet, View } from "react-native";
import { navigate } from "@/foundation/navigation/navigationRef";
import { colors, shadows, spacing } from "@/foundation/theme/tokens";
import { CloseButton } from "@/foundation/ui/buttons/CloseButton";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { CustomHandleComponent } from "@/foundation/ui/overlays/bottomSheetParts";
import { useBottomSheetModalData } from "@/foundation/ui/overlays/useBottomSheetModalData";
import { Text } from "@/foundation/ui/Text";

/** Adds a customer, or writes to one. */
export function FloatingButtons() {
  const sheet = useBottomSheetModalData();
  return (
    <>
      <View style={styles.buttons}>
        <IconButton
          icon="person-add-outline"
          label="Add customer"
          color={colors.iconDark}
          onPress={sheet.handlePresentModalPress}
          style={[styles.button, styles.light]}
        />
        <IconButton
          icon="create-outline"
          label="New conversation"
          color={colors.textOnDark}
          onPress={() =>
            navigate("Compose", { handlePresentModalPress: sheet.handlePresentModalPress })
          }
          style={[styles.button, styles.dark]}
        />
      </View>
      <BottomSheetModal
        ref={sheet.bottomSheetModalRef}
        snapPoints={["95%"]}
        enableDynamicSizing={false}
        enablePanDownToClose={false}
        handleComponent={CustomHandleComponent}
        backdropComponent={sheet.renderBackdrop}
      >
        <BottomSheetView style={styles.sheet}>
          <View style={styles.title}>
            <Text size="lg" weight={600} accessibilityRole="header" style={styles.heading}>
              Add customer
            </Text>
            <CloseButton onPress={sheet.handleCloseModalPress} />
          </View>
          <Text color={colors.textMuted}>This form is not built yet.</Text>
        </BottomSheetView>
      </BottomSheetModal>
    </>
  );
}

const styles = StyleSheet.create({
  buttons: {
    position: "absolute",
    left: spacing.lg,
    right: spacing.lg,
    bottom: spacing.lg,
    flexDirection: "row",
    justifyContent: "space-between",
    pointerEvents: "box-none",
  },
  button: {
    width: 52,
    height: 52,
    borderRadius: 26,
    boxShadow: shadows.button,
  },
  light: { backgroundColor: colors.background },
  dark: { backgroundColor: colors.iconDark },
  sheet: { gap: spacing.md, padding: spacing.lg },
  title: { flexDirection: "row", alignItems: "center" },
  heading: { flex: 1 },
});
