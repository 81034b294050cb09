/*
 * Lets the user build an ordered choice of strings by moving options between two groups of pills.
 * The caller owns the choice: both groups are derived from `selectedItems` on each render, and a
 * press only hands `setSelectedItems` an updater function. An option with a label thus leaves the
 * lower group in the same render in which it joins the upper one.
 */
import type { Dispatch, SetStateAction } from "react";
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { Tappable } from "../buttons/Tappable";
import { Text } from "../Text";
import { ChosenPill } from "./ChosenPill";

interface MultiSelectListProps {
  /** The chosen values, in the order in which they were chosen. */
  selectedItems?: string[];
  /**
   * Must accept an updater function, as a state setter does: each press works on the latest list,
   * not on the one that was drawn. Adding takes the value out first, so a double tap on b turns
   * [a] into [a, b], not [a, b, b].
   */
  setSelectedItems: Dispatch<SetStateAction<string[]>>;
  allInputList?: readonly { label?: string; value: string }[];
}

/** Chooses several of a few options. The dialog around it scrolls. */
export function MultiSelectList({
  selectedItems = [],
  setSelectedItems,
  allInputList = [],
}: MultiSelectListProps) {
  // A chosen value that the options lack still gets a pill, with an empty label.
  const labelOf = (value: string) => allInputList.find((one) => one.value === value)?.label ?? "";
  // Options without a label are not offered. With a, b and c as options and b chosen, a and c
  // remain, in the order of the options.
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
              <ChosenPill
                key={value}
                label={labelOf(value)}
                onRemove={() => setSelectedItems((chosen) => chosen.filter((one) => one !== value))}
              />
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
});
