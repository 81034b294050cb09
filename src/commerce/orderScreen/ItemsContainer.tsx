/*
 * Draws the products of an order as pressable rows, with a table of price rows below them. The
 * caller passes ready data; the component itself holds just the pressed product and whether the
 * modal is open. A press stores the product and opens one shared modal, which shows the details
 * with the same price and currency symbol as the row.
 */
import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { OrderLineItem } from "@/foundation/records/order";
import { box } from "@/foundation/theme/images";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import type { GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Text } from "@/foundation/ui/Text";
import { CardImage } from "../order/CardImage";
import type { OrderPriceRow } from "../order/completeOrder";
import { ProductInfo } from "../order/ProductInfo";
import { MoreInfo } from "../order/ProductList";
import { SectionHeader } from "./SectionHeader";

type Product = Partial<OrderLineItem>;

export interface ItemsSection {
  headerValue: string;
  /**
   * Limited to glyph names, since the section header is drawn here without its SVG option.
   */
  headerIcon: GlyphName;
  /** Stands in the place of the products as long as they have not come. */
  notice?: ReactNode;
  /**
   * Fields may be missing: a row then leaves a gap in its text instead of printing "undefined". A
   * line named Mug with quantity 2 reads "Mug x 2".
   */
  productDetails: Product[];
  /** Stands before the products' prices. */
  orderCurrencySYmbol: string;
  /**
   * The key is both the label and the React key of a row, so no two visible rows may share one.
   * Rows marked doNotDisplay are filtered out before places are counted, so the first visible row
   * is the one without a line above it.
   */
  tableData?: OrderPriceRow[];
}

export function ItemsContainer({
  sectionData: {
    headerValue,
    headerIcon,
    notice,
    productDetails,
    orderCurrencySYmbol,
    tableData = [],
  },
}: {
  sectionData: ItemsSection;
}) {
  // Undefined until the first press. Closing the modal does not reset it; the next press replaces
  // it.
  const [product, setProduct] = useState<Product>();
  const { isModalOpen, openModal, closeModal } = useModalStates();
  return (
    <View style={styles.section}>
      <SectionHeader value={headerValue} icon={headerIcon} />
      {notice}
      {productDetails.map((item, place) => (
        <Tappable
          // biome-ignore lint/suspicious/noArrayIndexKey: two lines may hold one variant
          key={place}
          onPress={() => {
            // Both updates belong to one press, so the modal opens on the product that was just
            // chosen and not on the one before.
            setProduct(item);
            openModal();
          }}
          style={styles.product}
        >
          <CardImage imageSource={{ uri: item.imageURL?.[0] }} defaultSource={box} size={48} />
          <View style={styles.fill}>
            <Text>{`${item.name ?? ""} x ${item.quantity ?? ""}`}</Text>
            <MoreInfo />
          </View>
          <Text weight={500}>{`${orderCurrencySYmbol}${item.price ?? ""}`}</Text>
        </Tappable>
      ))}
      <View style={tableData.length > 0 && styles.table}>
        {tableData
          .filter(({ doNotDisplay }) => !doNotDisplay)
          .map(({ key, subtitle, value }, place) => (
            <View key={key} style={[styles.row, place > 0 && styles.line]}>
              <View style={styles.fill}>
                <Text>{key}</Text>
                {subtitle ? (
                  <Text size="xs" color={colors.textMuted}>
                    {subtitle}
                  </Text>
                ) : null}
              </View>
              <Text align="right" style={styles.amount}>
                {value}
              </Text>
            </View>
          ))}
      </View>
      <GenericModal isOpen={isModalOpen} onClose={closeModal} header="Product Info">
        <ProductInfo product={product} price={product?.price} currency={orderCurrencySYmbol} />
      </GenericModal>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: spacing.md, padding: spacing.lg },
  product: { minHeight: touchTarget, flexDirection: "row", alignItems: "center", gap: spacing.md },
  fill: { flex: 1 },
  table: { borderWidth: 1, borderColor: colors.divider, borderRadius: radii.sm },
  row: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
  },
  line: { borderTopWidth: 1, borderColor: colors.divider },
  amount: { flexShrink: 1 },
});
