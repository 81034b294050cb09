/*
 * Shows one product in detail: picture and name on top, and below them a table of the properties
 * that the shop's record yields. The head is a link only if that record holds an address. Missing
 * details leave just the head.
 */
import { StyleSheet, View } from "react-native";
import { openAddress } from "@/foundation/openAddress";
import type { Amount, OrderLineItem } from "@/foundation/records/order";
import { box } from "@/foundation/theme/images";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { Text } from "@/foundation/ui/Text";
import { CardImage } from "./CardImage";
import { completeProductOf, getProductProperties } from "./productDetails";

interface ProductInfoProps {
  product?: Pick<Partial<OrderLineItem>, "name" | "title" | "imageURL" | "completeProduct">;
  /** As the order has it: the shop's record names its own price of today, in its own currency. */
  price?: Amount;
  /** The symbol before the price. */
  currency?: string;
}

/** What a shop says of a product. The head opens the product's page there. */
export function ProductInfo({ product = {}, price, currency }: ProductInfoProps) {
  const details = completeProductOf(product);
  // Only a text counts as an address. Anything else becomes "", which makes the head plain and its
  // name grey.
  const url = typeof details?.url === "string" ? details.url : "";
  // The price is spread last, so it replaces the one in the shop's record, even when it is
  // undefined. Without details nothing is built around the price alone.
  const rows = getProductProperties(details && { ...details, price }, currency);
  // Built once and placed in either wrapper below. The boundary keeps a picture that fails to draw
  // from taking the name down with it.
  const head = (
    <>
      <ErrorBoundary>
        <CardImage imageSource={{ uri: product.imageURL?.[0] }} defaultSource={box} size={72} />
      </ErrorBoundary>
      <Text size="xs" weight={500} color={url ? colors.brand : "#333"} style={styles.name}>
        {product.name || product.title}
      </Text>
    </>
  );
  return (
    <View style={styles.info}>
      {url ? (
        <Tappable accessibilityRole="link" onPress={() => openAddress(url)} style={styles.head}>
          {head}
        </Tappable>
      ) : (
        <View style={styles.head}>{head}</View>
      )}
      {rows.length > 0 && (
        <View style={styles.table}>
          {rows.map(({ name, value, prefix = "" }) => (
            <View key={name} style={styles.row}>
              <Text size="xs" style={styles.key}>
                {name}
              </Text>
              <Text align="right" style={styles.value}>
                {prefix + value}
              </Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Each row leaves out its bottom border, since the top border of the next one draws that line. The
 * table's own bottom border closes the last row.
 */
const styles = StyleSheet.create({
  info: { gap: spacing.md },
  head: { minHeight: touchTarget, flexDirection: "row", alignItems: "center", gap: spacing.md },
  // A name without blanks breaks in place of leaving the box.
  name: { flex: 1, minWidth: 0 },
  table: { borderBottomWidth: 1, borderColor: "#ccc" },
  row: { flexDirection: "row", borderWidth: 1, borderBottomWidth: 0, borderColor: "#ccc" },
  key: { flex: 2, padding: spacing.sm, backgroundColor: "#f8f9fb" },
  value: { flex: 3, padding: spacing.sm },
});
