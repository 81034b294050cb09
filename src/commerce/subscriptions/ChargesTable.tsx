import { StyleSheet, View } from "react-native";
import type { ChargeRecord } from "@/foundation/records/person";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import { chargeLine } from "./rechargeView";

const HEADINGS = ["Date", "Status", "Total Price", "Refunds"];

/** Every charge of a subscription, as the service lists them. */
export function ChargesTable({ charges }: { charges: ChargeRecord[] }) {
  return (
    <View>
      <Line texts={HEADINGS} isHeading />
      {charges.map((charge) => (
        <Line key={charge.id} texts={chargeLine(charge)} />
      ))}
    </View>
  );
}

function Line({ texts, isHeading = false }: { texts: string[]; isHeading?: boolean }) {
  return (
    <View style={styles.line}>
      {texts.map((text, column) => (
        <Text
          // biome-ignore lint/suspicious/noArrayIndexKey: the columns keep their places
          key={column}
          size="xs"
          weight={isHeading ? 600 : 400}
          color={isHeading ? colors.textMuted : colors.text}
          align={column > 1 ? "right" : "left"}
          style={styles.cell}
        >
          {text}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: "row",
    gap: spacing.sm,
    paddingVertical: spacing.sm,
    borderBottomWidth: 1,
    borderColor: colors.divider,
  },
  // A long status breaks, and leaves the columns in their places.
  cell: { flex: 1, minWidth: 0 },
});
