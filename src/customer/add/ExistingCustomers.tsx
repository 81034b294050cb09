/*
 * Lists the customers that a search has found and hands the pressed record back whole, so the
 * parent needs no second lookup. It also provides the fallback for a missing name, which the
 * profile shares so that a person is called the same in both places. A name of blanks only is
 * trimmed to nothing and becomes "Customer".
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { getDefaultName } from "@/foundation/people";
import type { PersonRecord } from "@/foundation/records/person";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { GenericAvatar } from "@/foundation/ui/avatars/GenericAvatar";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

/** The name of somebody who may have none. */
export const nameOf = (person: Partial<PersonRecord>): string =>
  getDefaultName(person).trim() || "Customer";

interface ExistingCustomersProps {
  customers: PersonRecord[];
  onPressItem: (customer: PersonRecord) => void;
}

/** The customers whom the typed value has found. */
export function ExistingCustomers({ customers, onPressItem }: ExistingCustomersProps) {
  // `keyboardShouldPersistTaps` lets the first tap choose a customer while the keyboard is still
  // up; otherwise that tap would only dismiss it. The details use a ternary with `null` because an
  // empty string left by `&&` would be a bare text inside a `View`, which React Native rejects.
  return (
    <>
      <Text weight={500} accessibilityRole="header">
        Existing customers
      </Text>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.list}>
        {customers.map((customer) => (
          <Tappable key={customer.id} onPress={() => onPressItem(customer)} style={styles.customer}>
            <GenericAvatar assigneeName={nameOf(customer)} size={9} />
            <View style={styles.texts}>
              <Text weight={500} numberOfLines={1}>
                {nameOf(customer)}
              </Text>
              {customer.email ? <Detail text={`Email: ${customer.email}`} /> : null}
              {customer.phone ? <Detail text={`Phone: ${customer.phone}`} /> : null}
            </View>
            <AppIcon name="chevron-forward" size={18} color={colors.placeholder} />
          </Tappable>
        ))}
      </ScrollView>
    </>
  );
}

const Detail = ({ text }: { text: string }) => (
  <Text size="xs" color={colors.textMuted} numberOfLines={1}>
    {text}
  </Text>
);

/**
 * The list is only as high as its rows when they are few, and shrinks and scrolls when they are
 * many.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  customer: {
    minHeight: touchTarget + spacing.lg,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingVertical: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
  texts: { flex: 1 },
});
