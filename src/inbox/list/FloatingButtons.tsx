/*
 * Floats two buttons over the inbox and owns the sheet in which a customer is added. The first
 * button opens that sheet directly; the second goes to the Compose screen and hands it the same
 * opener. Closing the sheet by its own means discards what was typed, while useCloseOnLeave merely
 * shuts it.
 */
import { useState } from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import { AddNewCustomer } from "@/customer/add/AddNewCustomer";
import { typedCustomers } from "@/customer/add/typedCustomer";
import { navigate } from "@/foundation/navigation/navigationRef";
import { colors, shadows, spacing } from "@/foundation/theme/tokens";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { useCloseOnLeave } from "@/foundation/ui/overlays/useCloseOnLeave";
import { ownerOf } from "@/store/editor/owner";
import { useAppSelector } from "@/store/hooks";

/** Adds a customer, or writes to one. */
export function FloatingButtons() {
  // opening counts how often the sheet was opened and serves as its key: going from 1 to 2 mounts
  // a new form. At 0 nothing is mounted.
  const [{ opening, isOpen }, setSheet] = useState({ opening: 0, isOpen: false });
  // Works from the last state, since Compose may call it long after the drawing in which it was
  // made.
  const handlePresentModalPress = () =>
    setSheet((last) => ({ opening: last.opening + 1, isOpen: true }));
  // Leaves opening as it is, so the sheet stays mounted and is told to close.
  const close = () => setSheet((last) => ({ ...last, isOpen: false }));
  const owner = useAppSelector(ownerOf);
  const handleCloseModalPress = () => {
    Keyboard.dismiss();
    // What was typed is kept per owner outside this component, so a new key alone would not clear
    // it.
    typedCustomers.delete(owner);
    close();
  };
  useCloseOnLeave(isOpen, close);
  return (
    <>
      <View style={styles.buttons}>
        <IconButton
          icon="person-add-outline"
          label="Add customer"
          color={colors.iconDark}
          onPress={handlePresentModalPress}
          style={[styles.button, styles.light]}
        />
        <IconButton
          icon="create-outline"
          label="New conversation"
          color={colors.textOnDark}
          onPress={() => navigate("Compose", { handlePresentModalPress })}
          style={[styles.button, styles.dark]}
        />
      </View>
      {/* Each opening starts afresh, unless a link has closed the last one. The first one loads the form. */}
      {opening > 0 && (
        <BottomSheet
          key={opening}
          isOpen={isOpen}
          onClose={handleCloseModalPress}
          label="Add customer"
          backgroundColor={colors.background}
          hideHandle
        >
          <AddNewCustomer addCustomerModalData={{ handleCloseModalPress }} />
        </BottomSheet>
      )}
    </>
  );
}

/**
 * box-none lets touches between the two buttons through to what lies beneath.
 */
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
});
