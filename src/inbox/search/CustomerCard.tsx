/*
 * Draws one customer as an avatar, a name on one line and an arrow. The card handles no taps
 * itself, and the list tells it where it stands, because only the ends of the group are rounded.
 */
import { StyleSheet, View } from "react-native";
import { getColorScheme } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Avatar } from "@/foundation/ui/avatars/Avatar";
import { Text } from "@/foundation/ui/Text";
import type { CustomerRecord } from "@/services/models/peopleSegment";
import { customerName } from "./customers";

interface CustomerCardProps {
  creator: CustomerRecord;
  /**
   * A single result is both first and last, and so gets all four corners.
   */
  isFirst: boolean;
  isLast: boolean;
}

/** A row of the customer search. The rows form one rounded group. */
export function CustomerCard({ creator, isFirst, isLast }: CustomerCardProps) {
  // May be empty for a customer without any name. The colour of the avatar follows from it, so
  // equal names look alike.
  const name = customerName(creator);
  return (
    <View role="listitem" style={[styles.row, isFirst && styles.first, isLast && styles.last]}>
      <Avatar name={name} size={32} backgroundColor={getColorScheme(name).backgroundColor} />
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <AppIcon name="chevron-forward" size={18} color={colors.placeholder} />
    </View>
  );
}

const RADIUS = 10;

/**
 * `last` has to follow `row` in the style array: its zero width takes away the dividing line that
 * `row` draws under each card.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    marginHorizontal: spacing.lg,
    padding: spacing.md,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
    backgroundColor: colors.background,
  },
  first: { borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
  last: { borderBottomWidth: 0, borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS },
  name: { flex: 1 },
});
