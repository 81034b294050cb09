/*
 * Shows the sort orders as a group of radio buttons in a bottom sheet. It keeps no state: the
 * parent says whether it is open and which order is chosen, and a tap reports back through
 * onChoose and onClose.
 */
import { StyleSheet, View } from "react-native";
import type { SortingType } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { SortOrderRow } from "@/foundation/ui/lists/SortOrderRow";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { SheetTitle } from "@/foundation/ui/overlays/SheetTitle";
import { useCloseOnLeave } from "@/foundation/ui/overlays/useCloseOnLeave";
import { sortOrders } from "./sortOrders";

interface SortModalProps {
  isOpen: boolean;
  onClose: () => void;
  chosen: SortingType;
  onChoose: (order: SortingType) => void;
}

export function SortModal({ isOpen, onClose, chosen, onChoose }: SortModalProps) {
  useCloseOnLeave(isOpen, onClose);
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      label="Sort By"
      backgroundColor={colors.background}
    >
      <SheetTitle text="Sort By" />
      <View accessibilityRole="radiogroup" style={styles.orders}>
        {sortOrders.map(({ value, icon, ...texts }) => {
          // What remains in texts is label and subLabel, which reach the row under those names; a
          // field added to sortOrders would be passed on too.
          const isChosen = value === chosen;
          return (
            <SortOrderRow
              key={value}
              {...texts}
              icon={
                <AppIcon name={icon} size={20} color={isChosen ? colors.accent : colors.icon} />
              }
              isChosen={isChosen}
              onPress={() => {
                // Tapping the order that is already chosen only closes the sheet, so the parent is
                // not told of a change that is none.
                if (!isChosen) onChoose(value);
                onClose();
              }}
            />
          );
        })}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  orders: { paddingVertical: spacing.sm },
});
