/*
 * Shows orders as cards, either as a list to pick from or as the one that is already chosen. Both
 * are built on the same card, which fetches the products of its order by itself and shows a
 * placeholder until they are there. Picking an order and asking for more are passed up to the
 * caller, whose flags come back down to switch the list and the button to their loading looks. The
 * button for more orders also serves the topic browser.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { formatTime } from "@/foundation/dates";
import { capitalize } from "@/foundation/people";
import type { OrderLineItem, OrderRecord } from "@/foundation/records/order";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { WidgetLinkButton } from "@/foundation/ui/widgets/parts";
import { OrderCardLoader } from "@/foundation/ui/widgets/placeholders";
import type { KnowledgeBaseState } from "../knowledgeState";
import { getImageUrl, getOrderNameToRender } from "../orders";
import { useGetProductsOfOrder } from "../useGetProductsOfOrder";
import { ProductImageCard } from "./productTiles";
import { ScenarioActionButton } from "./scenarioParts";

function titleOf(order: OrderRecord, [first, ...others]: OrderLineItem[]): string {
  // Three products of which the first is "Vase" give "Vase + 2", and a lone one gives "Vase".
  // Without products the order's own name stands in.
  if (!first) return getOrderNameToRender(order);
  return others.length ? `${first.name} + ${others.length}` : (first.name ?? "");
}

/** An order by its first product, to choose from. */
export function ScenarioOrderCard({ orderDetails }: { orderDetails: OrderRecord }) {
  // The hook has to run before the early return below, as React needs the same hooks in the same
  // order at each render.
  const { loading, productsList } = useGetProductsOfOrder(orderDetails);
  if (loading) return <OrderCardLoader />;
  const { createdAt, status, fulfillmentStatus } = orderDetails;
  const [first] = productsList;
  // The fulfilment status is used only where the order has no status.
  const parts = [
    getOrderNameToRender(orderDetails),
    formatTime(createdAt, "MMM DD, YYYY", ""),
    capitalize(status || fulfillmentStatus),
  ];
  return (
    <View style={styles.card}>
      <ProductImageCard productImage={first && getImageUrl(first)} />
      <View style={styles.texts}>
        <Text size="xs" weight={600} numberOfLines={2}>
          {titleOf(orderDetails, productsList)}
        </Text>
        <Text size="1xs" color={colors.textMuted} numberOfLines={1}>
          {parts.join(" • ")}
        </Text>
      </View>
    </View>
  );
}

interface SelectedOrderCardProps {
  conversationOrderDetails: OrderRecord;
  buttonText: string;
  onPress: () => void;
}

/** The chosen order, with what can be done to the choice. */
export function SelectedOrderCard({
  conversationOrderDetails,
  buttonText,
  onPress,
}: SelectedOrderCardProps) {
  // `selected` comes after `frame` so that its border colour wins.
  return (
    <View style={[styles.frame, styles.selected]}>
      <View style={styles.texts}>
        {/* It loads once: of another order nothing may stay. */}
        <ScenarioOrderCard
          key={conversationOrderDetails.id}
          orderDetails={conversationOrderDetails}
        />
      </View>
      <WidgetLinkButton text={buttonText} onPress={onPress} />
    </View>
  );
}

type OrderPages = Pick<KnowledgeBaseState, "loadMoreOrders" | "isFetchingOrders">;

interface AllOrdersListProps extends OrderPages {
  allOrdersDetails?: OrderRecord[];
  changeConversationOrder: (order: OrderRecord) => void;
  updatingOrder: boolean;
}

/** The customer's orders, of which one is to be linked. */
export function AllOrdersList({
  allOrdersDetails = [],
  changeConversationOrder,
  updatingOrder,
  ...pages
}: AllOrdersListProps) {
  // While a choice is being saved, placeholders replace the cards and the button, so no second
  // order can be tapped meanwhile.
  if (updatingOrder) {
    return (
      <View style={styles.list}>
        <OrderCardLoader />
        <OrderCardLoader />
        <OrderCardLoader />
      </View>
    );
  }
  // Keyed by order id, the cards already shown keep their products when another page is added, and
  // just the new ones load.
  return (
    <View style={styles.list}>
      <ScrollView nestedScrollEnabled style={styles.scroller} contentContainerStyle={styles.list}>
        {allOrdersDetails.map((order) => (
          <Tappable
            key={order.id}
            onPress={() => runQuietly(() => changeConversationOrder(order))}
            style={styles.frame}
          >
            <ScenarioOrderCard orderDetails={order} />
          </Tappable>
        ))}
      </ScrollView>
      <MoreOrdersButton {...pages} />
    </View>
  );
}

/**
 * Stays in view after the last page, too: a press then brings a message that there are no more
 * orders. A press during a fetch starts no second one.
 */
export function MoreOrdersButton({ loadMoreOrders, isFetchingOrders }: OrderPages) {
  return (
    <ScenarioActionButton
      buttonText="Load More Orders"
      isLoading={isFetchingOrders}
      onPress={loadMoreOrders}
    />
  );
}

/**
 * `flex: 1` with `minWidth: 0` lets the texts shrink to the room beside the picture, so that long
 * titles are cut by `numberOfLines`.
 */
const styles = StyleSheet.create({
  card: { flexDirection: "row", alignItems: "center", gap: spacing.md, minHeight: touchTarget },
  texts: { flex: 1, minWidth: 0, gap: spacing.xxs },
  frame: {
    padding: spacing.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.md,
  },
  selected: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    borderColor: colors.accent,
    backgroundColor: colors.selected,
  },
  list: { gap: spacing.sm },
  scroller: { maxHeight: 320 },
});
