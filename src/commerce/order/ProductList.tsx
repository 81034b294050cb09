/*
 * Lists the products of an order with unit price, quantity and line total, and opens a dialog with
 * more about one of them. ProductList holds the pressed product and shares a single dialog among
 * all lines. A ProductLine reacts to a press only if its item carries the shop's complete product.
 * Both the line and the dialog take their price from unitPriceOf, so they agree.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { OrderLineItem } from "@/foundation/records/order";
import { box } from "@/foundation/theme/images";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Text } from "@/foundation/ui/Text";
import { plainAmount, roundToCents, unitPriceOf } from "./amounts";
import { CardImage } from "./CardImage";
import { Heading, styles as kit, SubHeading } from "./kit";
import { ProductInfo } from "./ProductInfo";

interface ProductListProps {
  list?: OrderLineItem[];
  /** Stands before every amount. */
  orderCurrencySYmbol: string;
  heading: string;
}

/** Products of an order, to read. A press on one tells more of it. */
export function ProductList({ list = [], orderCurrencySYmbol, heading }: ProductListProps) {
  // Undefined until the first press. Closing does not clear it, so the dialog keeps its last
  // product until another line is pressed.
  const [product, setProduct] = useState<OrderLineItem>();
  const { isModalOpen, openModal, closeModal } = useModalStates();
  return (
    <View style={[kit.subSectionContainer, kit.borderTop]}>
      <Heading value={heading} />
      {list.map((item, place) => (
        <ProductLine
          // biome-ignore lint/suspicious/noArrayIndexKey: two lines may hold one variant
          key={`${item.id} ${place}`}
          item={item}
          currency={orderCurrencySYmbol}
          onPress={() => {
            // The product has to be set along with opening, as the shared dialog shows whatever is
            // held here.
            setProduct(item);
            openModal();
          }}
        />
      ))}
      <GenericModal isOpen={isModalOpen} onClose={closeModal} header="Product Info">
        <ProductInfo
          product={product}
          price={product && unitPriceOf(product)}
          currency={orderCurrencySYmbol}
        />
      </GenericModal>
    </View>
  );
}

interface ProductLineProps {
  item: OrderLineItem;
  currency: string;
  onPress: () => void;
}

/**
 * One line of the list. The item's name wins over its title, and a missing quantity counts as 0,
 * which makes the total 0 as well.
 */
function ProductLine({ item, currency, onPress }: ProductLineProps) {
  const price = unitPriceOf(item);
  const { quantity = 0, completeProduct } = item;
  // The total is rounded after multiplying: 0.1 × 3 gives 0.30000000000000004 in floating point,
  // which roundToCents brings back to 0.3.
  const content = (
    <>
      <ErrorBoundary>
        <CardImage imageSource={{ uri: item.imageURL?.[0] }} defaultSource={box} />
      </ErrorBoundary>
      <View style={styles.texts}>
        <Heading value={item.name || item.title || ""} />
        <SubHeading value={`${currency}${plainAmount(price)} X ${quantity}`} />
        {completeProduct ? <MoreInfo /> : null}
      </View>
      <SubHeading value={currency + plainAmount(roundToCents(price * quantity))} />
    </>
  );
  // Without the complete product there is nothing more to tell, so the line takes no press and
  // shows no "More Info".
  if (!completeProduct) return <View style={styles.line}>{content}</View>;
  return (
    <Tappable onPress={onPress} style={styles.line}>
      {content}
    </Tappable>
  );
}

/**
 * Only a hint, with no press of its own: whatever surrounds it has to handle that.
 */
export function MoreInfo() {
  return (
    <View style={styles.more}>
      <Text size="xs" color={colors.brand}>
        More Info
      </Text>
      <AppIcon name="chevron-forward" size={12} color={colors.brand} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingVertical: spacing.sm,
  },
  texts: { flex: 1, gap: spacing.xxs },
  more: { flexDirection: "row", alignItems: "center", gap: spacing.xxs },
});
