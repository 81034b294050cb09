/*
 * Draws orders as groups of product tiles to choose from. The scrolling list renders one group for
 * each order, and each group asks a hook for the products of its order, so one may still show its
 * loader while another already has tiles. The choice lives with the caller: selectedProducts comes
 * down to mark the tiles, and a press goes back up through onPressProduct.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { formatTime } from "@/foundation/dates";
import type { OrderRecord } from "@/foundation/records/order";
import { spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { OrderCardLoader } from "@/foundation/ui/widgets/placeholders";
import type { KnowledgeBaseState, LinkableProduct } from "../knowledgeState";
import { isChosen } from "../linked/productChoice";
import { getImageUrl, getOrderNameToRender } from "../orders";
import { useGetProductsOfOrder } from "../useGetProductsOfOrder";
import { MoreOrdersButton } from "./orderCards";
import { ProductCard } from "./productTiles";

/**
 * The pressed product is handed over whether or not it is chosen already, so the receiver has to
 * decide between adding and removing.
 */
interface ProductChoice {
  selectedProducts?: LinkableProduct[];
  onPressProduct: (product: LinkableProduct) => void;
}

interface ProductsListOfOrderProps extends ProductChoice {
  orderDetails: OrderRecord;
  showOrderName?: boolean;
}

/** The products of one order, to choose from. */
export function ProductsListOfOrder({
  orderDetails,
  showOrderName = false,
  selectedProducts = [],
  onPressProduct,
}: ProductsListOfOrderProps) {
  // The hook has to stay above the early return, because React needs the same hooks in the same
  // order at each render.
  const { loading, hasFailed, productsList } = useGetProductsOfOrder(orderDetails);
  if (loading) return <OrderCardLoader />;
  const date = formatTime(orderDetails.createdAt, "MMM DD, YYYY", "");
  // After a failure the heading leaves out the count, so the order does not read as having 0
  // items. The tiles are still mapped then, so productsList must be a list in that case too.
  return (
    <View style={styles.order}>
      {showOrderName && (
        <Text size="xs">
          <Text size="xs" weight={600}>{` ${date} `}</Text>
          {getOrderNameToRender(orderDetails)}
          {!hasFailed && ` • ${productsList.length} items`}
        </Text>
      )}
      {hasFailed && <LoadFailure />}
      <View style={styles.tiles}>
        {productsList.map((product, place) => (
          <ProductCard
            // biome-ignore lint/suspicious/noArrayIndexKey: two lines may hold one variant
            key={`${product.id} ${place}`}
            product={product}
            productImage={getImageUrl(product)}
            isSelected={isChosen(selectedProducts, product)}
            onPress={() => onPressProduct(product)}
          />
        ))}
      </View>
    </View>
  );
}

interface AllOrdersWithProductsListProps
  extends ProductChoice,
    Pick<KnowledgeBaseState, "loadMoreOrders" | "isFetchingOrders"> {
  allOrdersDetails?: OrderRecord[];
}

export function AllOrdersWithProductsList({
  allOrdersDetails = [],
  selectedProducts,
  onPressProduct,
  ...pages
}: AllOrdersWithProductsListProps) {
  // The button stands outside the scroller, so it stays in view however far the orders are
  // scrolled. An absent selectedProducts is passed on as undefined, which the group's default
  // turns into an empty list.
  return (
    <View style={styles.order}>
      <ScrollView nestedScrollEnabled style={styles.scroller} contentContainerStyle={styles.orders}>
        {allOrdersDetails.map((order) => (
          <ProductsListOfOrder
            key={order.id}
            orderDetails={order}
            showOrderName
            selectedProducts={selectedProducts}
            onPressProduct={onPressProduct}
          />
        ))}
      </ScrollView>
      <MoreOrdersButton {...pages} />
    </View>
  );
}

const styles = StyleSheet.create({
  order: { gap: spacing.sm },
  orders: { gap: 20 },
  scroller: { maxHeight: 320 },
  tiles: { flexDirection: "row", flexWrap: "wrap", gap: spacing.sm },
});
