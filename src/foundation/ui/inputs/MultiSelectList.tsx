import type { Dispatch, SetStateAction } from "react";
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";

interface MultiSelectListProps {
  /** The chosen values, in the order in which they were chosen. */
  selectedItems?: string[];
  setSelectedItems: Dispatch<SetStateAction<string[]>>;
  allInputList?: readonly { label?: string; value: string }[];
}

/** Chooses several of a few options. The dialog around it scrolls. */
export function MultiSelectList({
  selectedItems = [],
  setSelectedItems,
  allInputList = [],
}: MultiSelectListProps) {
  const labelOf = (value: string) => allInputList.find((one) => one.value === value)?.label ?? "";
  const available = allInputList.filter(
    ({ label, value }) => label && !selectedItems.includes(value),
  );
  return (
    <View style={styles.list}>
      {selectedItems.length > 0 && (
        <>
          <Text size="xs">Selected options</Text>
          <View style={styles.pills}>
            {selectedItems.map((value) => (
              <Tappable
                key={value}
                accessibilityLabel={`Remove ${labelOf(value)}`}
                onPress={() => setSelectedItems((chosen) => chosen.filter((one) => one !== value))}
                style={[styles.pill, styles.chosen]}
              >
                <Text size="xs" color={colors.textOnDark}>
                  {labelOf(value)}
                </Text>
                <AppIcon name="close" size={14} color={colors.textOnDark} />
              </Tappable>
            ))}
          </View>
        </>
      )}
      <Text size="xs">Available options</Text>
      <View style={styles.pills}>
        {available.map(({ label, value }) => (
          <Tappable
            key={value}
            onPress={() =>
              setSelectedItems((chosen) => [...chosen.filter((one) => one !== value), value])
            }
            style={styles.pill}
          >
            <Text size="xs">{label}</Text>
          </Tappable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  pills: { flexDirection: "row", flexWrap: "wrap", gap: spacing.sm },
  pill: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.pill,
  },
  chosen: { borderColor: colors.accent, backgroundColor: colors.accent },
});
