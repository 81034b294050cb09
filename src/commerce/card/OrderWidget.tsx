import { StyleSheet, View } from "react-native";
import { ORDERS_WIDGET } from "@/foundation/constants";
import { spacing } from "@/foundation/theme/tokens";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { PaginationComponent } from "@/foundation/ui/widgets/PaginationComponent";
import { WidgetHeading } from "@/foundation/ui/widgets/parts";
import { OrderCardLoader } from "@/foundation/ui/widgets/placeholders";
import { OrderCard } from "./OrderCard";
import { useOrders } from "./useOrders";

interface OrderWidgetProps {
  heading?: string;
  /** The customer's. */
  creatorId?: string;
}

/** A customer's shop orders. */
export function OrderWidget({ heading = ORDERS_WIDGET, creatorId }: OrderWidgetProps) {
  const { initialLoading, orders, orderCount, orderPage, maxOrderPage, ...pager } = useOrders({
    creatorId,
  });
  return (
    <View>
      <WidgetHeading value={heading} />
      <View style={styles.cards}>
        {initialLoading ? (
          <>
            <OrderCardLoader />
            <OrderCardLoader />
          </>
        ) : (
          <>
            {orders.map((order) => (
              <ErrorBoundary key={order.id}>
                <OrderCard orderDetails={order} creatorId={creatorId} />
              </ErrorBoundary>
            ))}
            <PaginationComponent
              onPressPrevious={pager.onPressPrevious}
              onPressNext={pager.onPressNext}
              page={orderPage}
              maxPage={maxOrderPage}
              count={orderCount}
              isMissing={pager.isMissing}
            />
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ cards: { gap: spacing.md } });
