import { StyleSheet, View } from "react-native";
import type { SortingType } from "@/foundation/constants";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { Text } from "@/foundation/ui/Text";
import { sortOrders } from "./sortOrders";

interface SortModalProps {
  isOpen: boolean;
  onClose: () => void;
  chosen: SortingType;
  onChoose: (order: SortingType) => void;
}

export function SortModal({ isOpen, onClose, chosen, onChoose }: SortModalProps) {
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      label="Sort By"
      backgroundColor={colors.background}
    >
      <Text size="lg" weight={600} accessibilityRole="header" style={styles.title}>
        Sort By
      </Text>
      <View accessibilityRole="radiogroup" style={styles.orders}>
        {sortOrders.map(({ value, label, subLabel, icon }) => {
          const isChosen = value === chosen;
          return (
            <Tappable
              key={value}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => {
                if (!isChosen) onChoose(value);
                onClose();
              }}
              style={styles.order}
            >
              <AppIcon name={icon} size={20} color={isChosen ? colors.accent : colors.icon} />
              <View style={styles.labels}>
                <Text weight={isChosen ? 700 : 400} color={isChosen ? colors.accent : colors.text}>
                  {label}
                </Text>
                <Text size="xs" color={colors.textMuted}>
                  {subLabel}
                </Text>
              </View>
              {isChosen && <AppIcon name="check" size={20} color={colors.accent} />}
            </Tappable>
          );
        })}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  title: {
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.md,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  orders: { paddingVertical: spacing.sm },
  order: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  labels: { flex: 1 },
});
