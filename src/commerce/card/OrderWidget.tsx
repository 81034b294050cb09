/*
 * Draws a customer's orders as a paged list of cards: the hook's page state goes whole to
 * PagedCards, and the rows of its data become the cards inside. Each card has a boundary of its
 * own, so one that throws while rendering leaves its neighbours standing.
 */
import { View } from "react-native";
import { ORDERS_WIDGET } from "@/foundation/constants";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { PagedCards } from "@/foundation/ui/widgets/PagedCards";
import { WidgetHeading } from "@/foundation/ui/widgets/parts";
import { OrderCard } from "./OrderCard";
import { useOrders } from "./useOrders";

interface OrderWidgetProps {
  heading?: string;
  /** The customer's. */
  creatorId?: string;
}

/** A customer's shop orders. */
export function OrderWidget({ heading = ORDERS_WIDGET, creatorId }: OrderWidgetProps) {
  const pages = useOrders({ creatorId });
  return (
    <View>
      <WidgetHeading value={heading} />
      <PagedCards pages={pages}>
        {pages.data.map((order) => (
          <ErrorBoundary key={order.id}>
            <OrderCard orderDetails={order} creatorId={creatorId} />
          </ErrorBoundary>
        ))}
      </PagedCards>
    </View>
  );
}
