/*
 * Renders the unfolded part of an order's card from props alone and keeps no state. From top to
 * bottom come the allowed actions, the summary rows, a notice when loading ended with a part
 * missing, the product lists, the price rows and the shop's own fields. Whether the order is a
 * Shopify one decides both the menu button and how the products are grouped.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Attribute } from "@/foundation/ui/widgets/attributeRows";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import type { CompleteOrderDetails, OrderPriceRow } from "../order/completeOrder";
import { styles as kit, OrderActionButton, OrderDetailsList } from "../order/kit";
import { ProductList } from "../order/ProductList";

/**
 * Picked from the complete order, so a field renamed there fails to compile here. The price rows
 * are a prop of their own and are drawn as they come.
 */
type ShowMoreDetailsProps = Pick<
  CompleteOrderDetails,
  | "showMore"
  | "primaryActionsList"
  | "isShopifyOrder"
  | "openSecondaryActionsModal"
  | "summarySectionData"
  | "productDetails"
  | "unfulfilledProducts"
  | "fulfilledProducts"
  | "removedProducts"
  | "orderCurrencySYmbol"
  | "otherFields"
  | "loadState"
> & { tableDataFiltered: OrderPriceRow[] };

/** What an order's card shows once it is unfolded. */
export function ShowMoreDetails({
  showMore,
  primaryActionsList,
  isShopifyOrder,
  openSecondaryActionsModal,
  summarySectionData,
  productDetails,
  unfulfilledProducts,
  fulfilledProducts,
  removedProducts,
  orderCurrencySYmbol,
  tableDataFiltered,
  otherFields = [],
  loadState,
}: ShowMoreDetailsProps) {
  // While folded nothing below is mounted, so state inside these rows starts afresh at the next
  // unfolding.
  if (!showMore) return null;
  // The keys serve as headings and as React keys, and their order here is the order on screen. A
  // Shopify order with 2 unfulfilled, 0 fulfilled and 1 removed product shows Unfulfilled and
  // Removed, as an empty list draws nothing.
  const lists = isShopifyOrder
    ? { Unfulfilled: unfulfilledProducts, Fulfilled: fulfilledProducts, Removed: removedProducts }
    : { Products: productDetails };
  // Lengths are compared with 0 because a bare 0 would be rendered as text outside a Text, which
  // React Native rejects.
  return (
    <View>
      <View style={[kit.borderTop, styles.actions]}>
        <View style={styles.links}>
          {primaryActionsList
            .filter(({ allowed }) => allowed)
            .map((action) => (
              <OrderActionButton key={action.value} action={action} />
            ))}
        </View>
        {isShopifyOrder && (
          <IconButton
            icon="ellipsis-vertical"
            label="More actions"
            size={16}
            color={colors.brand}
            onPress={openSecondaryActionsModal}
            style={styles.more}
          />
        )}
      </View>
      <View style={[kit.borderTop, styles.attributes]}>
        {summarySectionData.data.map(({ key, value }) => (
          <Attribute key={key} keyName={key} keyValue={value} />
        ))}
      </View>
      {loadState === "incomplete" && (
        <View style={[kit.borderTop, styles.failure]}>
          <LoadFailure what="Some details" />
        </View>
      )}
      {Object.entries(lists).map(
        ([heading, list]) =>
          list.length > 0 && (
            <ProductList
              key={heading}
              heading={heading}
              list={list}
              orderCurrencySYmbol={orderCurrencySYmbol}
            />
          ),
      )}
      <OrderDetailsList data={tableDataFiltered} />
      {otherFields.length > 0 && (
        <View style={[kit.borderTop, styles.attributes]}>
          {otherFields.map(({ label, value }, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a shop may name two fields alike
            <Attribute key={`${label} ${place}`} keyName={label} keyValue={value} />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * 20 is the shared side inset. Where rows bring part of it themselves only the remainder is
 * padded, so a change has to be made in all three styles.
 */
const styles = StyleSheet.create({
  actions: { flexDirection: "row", paddingHorizontal: 20 },
  links: { flex: 1, flexDirection: "row", flexWrap: "wrap", columnGap: spacing.lg },
  // Beside the first line of links. Its dots end with the other rows, not the room around them.
  more: { height: touchTarget, marginRight: -14 },
  failure: { paddingHorizontal: 20 },
  // The rows have an inset of their own.
  attributes: { paddingHorizontal: 20 - spacing.md, paddingVertical: spacing.xs },
});
