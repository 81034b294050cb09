import { View } from "react-native";
import { getPaginatedData } from "@/foundation/lists";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { PagedCards, type Pages } from "@/foundation/ui/widgets/PagedCards";
import { WidgetHeading } from "@/foundation/ui/widgets/parts";
import type { PictureSource } from "../order/completeOrder";
import { CompactOrderCard } from "./CompactOrderCard";
import type { CompactCardData } from "./compactCard";

interface CardProps<Item> {
  onPressOrderCard: (order: Item) => void;
  getCardImage: (order: Item) => PictureSource;
  getFormattedData: (order: Item) => CompactCardData;
}

interface OrderCardContainerProps<Item extends { id: string }> extends CardProps<Item> {
  heading: string;
  pages: Pages<Item>;
  /** The service sends every record: the page is cut from them here. */
  manualPagination?: boolean;
}

/** A widget of the profile that lists records of a shop as compact cards, two a page. */
export function OrderCardContainer<Item extends { id: string }>({
  heading,
  pages,
  manualPagination = false,
  ...card
}: OrderCardContainerProps<Item>) {
  const shown = manualPagination ? getPaginatedData(pages.page, pages.data) : pages.data;
  return (
    <View role="region" aria-label={heading}>
      <WidgetHeading value={heading} />
      <PagedCards pages={pages}>
        {shown.map((order) => (
          <ErrorBoundary key={order.id}>
            <RecordCard order={order} {...card} />
          </ErrorBoundary>
        ))}
      </PagedCards>
    </View>
  );
}

/** Builds the texts inside the boundary, so that a broken record costs its own card alone. */
function RecordCard<Item>({ order, getFormattedData, ...rest }: CardProps<Item> & { order: Item }) {
  return (
    <CompactOrderCard
      orderDetails={order}
      formattedDataToRender={getFormattedData(order)}
      {...rest}
    />
  );
}
