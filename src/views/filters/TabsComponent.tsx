import { StyleSheet } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

interface TabsComponentProps {
  name: string;
  count?: number;
  isOpen: boolean;
  setSelectedCollectionIdx: (name: string) => void;
}

/** With a space of no width behind it: the column is narrower than two long words. */
const BREAKABLE_SLASH = "/\u200B";

/** One kind of filter in the column, with the number of its chosen values. */
export function TabsComponent({
  name,
  count = 0,
  isOpen,
  setSelectedCollectionIdx,
}: TabsComponentProps) {
  return (
    <Tappable
      accessibilityRole="tab"
      accessibilityLabel={count > 0 ? `${name}, ${count} chosen` : name}
      aria-selected={isOpen}
      onPress={() => setSelectedCollectionIdx(name)}
      style={[styles.tab, isOpen && styles.open]}
    >
      <Text size="xs" weight={isOpen ? 600 : 400} style={styles.name}>
        {name.replace("/", BREAKABLE_SLASH)}
      </Text>
      {count > 0 && (
        <Text size="xs" weight={600} color={colors.brand}>
          {count}
        </Text>
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  tab: {
    minHeight: 48,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderBottomWidth: 1,
    borderColor: colors.divider,
    backgroundColor: "#f6f6f7",
  },
  open: { backgroundColor: colors.background },
  name: { flex: 1 },
});
