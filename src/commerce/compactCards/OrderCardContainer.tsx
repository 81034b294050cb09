import { StyleSheet, View } from "react-native";
import { getPaginatedData } from "@/foundation/lists";
import { spacing } from "@/foundation/theme/tokens";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { PaginationComponent } from "@/foundation/ui/widgets/PaginationComponent";
import { WidgetHeading } from "@/foundation/ui/widgets/parts";
import { OrderCardLoader } from "@/foundation/ui/widgets/placeholders";
import type { PictureSource } from "../order/completeOrder";
import { CompactOrderCard } from "./CompactOrderCard";
import type { CompactCardData } from "./compactCard";

export interface OrderCardContainerProps<Item extends { id: string }> {
  heading: string;
  initialLoading: boolean;
  /** The page could not be loaded. */
  isMissing?: boolean;
  orders: Item[];
  /** Of all records, not of those shown. */
  orderCount: number;
  /** From 1. */
  orderPage: number;
  maxOrderPage: (count: number) => number;
  onPressPrevious: () => void;
  onPressNext: () => void;
  onPressOrderCard: (order: Item) => void;
  getCardImage: (order: Item) => PictureSource;
  getFormattedData: (order: Item) => CompactCardData;
  /** `orders` holds every record: the page is cut from it here. */
  manualPagination?: boolean;
}

/** A widget of the profile that lists records of a shop as compact cards, two a page. */
export function OrderCardContainer<Item extends { id: string }>({
  heading,
  initialLoading,
  isMissing,
  orders,
  orderCount,
  orderPage,
  maxOrderPage,
  onPressPrevious,
  onPressNext,
  manualPagination = false,
  ...card
}: OrderCardContainerProps<Item>) {
  const shown = manualPagination ? getPaginatedData(orderPage, orders) : orders;
  return (
    <View role="region" aria-label={heading}>
      <WidgetHeading value={heading} />
      {initialLoading ? (
        <View style={styles.loaders}>
          <OrderCardLoader />
          <OrderCardLoader />
        </View>
      ) : (
        <>
          {shown.map((order) => (
            <ErrorBoundary key={order.id}>
              <RecordCard order={order} {...card} />
            </ErrorBoundary>
          ))}
          <PaginationComponent
            onPressPrevious={onPressPrevious}
            onPressNext={onPressNext}
            page={orderPage}
            maxPage={maxOrderPage}
            count={orderCount}
            isMissing={isMissing}
          />
        </>
      )}
    </View>
  );
}

interface RecordCardProps<Item extends { id: string }>
  extends Pick<
    OrderCardContainerProps<Item>,
    "onPressOrderCard" | "getCardImage" | "getFormattedData"
  > {
  order: Item;
}

/** Builds the texts inside the boundary, so that a broken record costs its own card alone. */
function RecordCard<Item extends { id: string }>({
  order,
  getFormattedData,
  ...rest
}: RecordCardProps<Item>) {
  return (
    <CompactOrderCard
      orderDetails={order}
      formattedDataToRender={getFormattedData(order)}
      {...rest}
    />
  );
}

const styles = StyleSheet.create({ loaders: { gap: spacing.sm } });
