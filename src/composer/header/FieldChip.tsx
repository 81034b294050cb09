import type { ReactNode, Ref } from "react";
import { StyleSheet, View, type ViewInstance } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

interface FieldChipProps {
  ref?: Ref<ViewInstance>;
  text: string;
  icon?: ReactNode;
}

/** An address or a name in a line of the head. Whoever makes it pressable lays a target around it. */
export function FieldChip({ ref, text, icon }: FieldChipProps) {
  return (
    <View ref={ref} collapsable={false} style={styles.chip}>
      <Text size={13} numberOfLines={1} style={styles.text}>
        {text}
      </Text>
      {icon}
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 28,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: 10,
    borderRadius: radii.pill,
    backgroundColor: colors.faint,
  },
  text: { flexShrink: 1 },
});
