/*
 * Loads one order by the ids in the route and lays it out as a screen to read. Until the order is
 * there, an empty screen shows the loading state, the failure or that nothing was found.
 * LoadedOrder is mounted after that and starts two more loads, for products and for parcels, whose
 * notices stand in their own sections. It then works out symbols, labels and price rows and hands
 * them all to OrderModalContainer.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import { formatTime } from "@/foundation/dates";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import { getBgColor } from "@/foundation/orders/orderLabels";
import { capitalize } from "@/foundation/people";
import type { OrderRecord } from "@/foundation/records/order";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import { Order } from "@/services/models/order";
import { Shipment } from "@/services/models/shipment";
import { useAppSelector } from "@/store/hooks";
import { getOrderAddressLine } from "../order/addresses";
import { customerSymbol } from "../order/decimals";
import { generateEditOrderURL } from "../order/editOrderUrl";
import { packageIconXml } from "../order/icons";
import { itemsSymbol, screenPriceRows, shownAmount } from "../order/priceTables";
import { LoadNotice } from "./LoadNotice";
import { EmptyOrderScreen, OrderModalContainer } from "./OrderModalContainer";
import { itemsCountText, summarySection } from "./orderSections";

/** An order that was shared in a conversation. */
export function OrderModal({ route }: StackScreenProps<RootRoutes, "OrderModal">) {
  // The ids are turned into text below because that is how they are passed to the request; a
  // missing appClientId goes in as an empty text.
  const { orderDbId, appClientId } = route.params.orderDetails;
  const goBack = useGoBack();
  const loading = useFirstLoad(async () =>
    orderDbId ? Order.getOne(String(orderDbId), String(appClientId ?? "")) : null,
  );
  // LoadedOrder is a component of its own so that its hooks can count on an order: they run first
  // when there is one.
  if (loading.result) return <LoadedOrder order={loading.result} goBack={goBack} />;
  return <EmptyOrderScreen {...loading} title="Order #" goBack={goBack} />;
}

/** Its products and its parcels come later, each into their own place. */
function LoadedOrder({ order, goBack }: { order: OrderRecord; goBack: () => void }) {
  const workspaceSymbol = useCurrencySymbol();
  const products = useFirstLoad(() => Order.getProductsInOrder(order));
  // Kept apart from the products, so that one load can fail or lag without holding back the
  // other's section.
  const parcels = useFirstLoad(() =>
    Shipment.getFulfillmentDetailsByOrderId({ orderId: order.id, appId: order.appClientId ?? "" }),
  );
  // Each step is optional because the config or the entry for this shop may be absent. The
  // platform is then called "Store" and the button reads "Open in Store".
  const store = useAppSelector(
    (state) => state.auth.config?.["get/connector"]?.[order.appClientId ?? ""],
  );
  const platform = store?.connectorName || "Store";
  // The order's own symbol goes before that of the workspace. An empty text is the last resort, so
  // amounts never begin with "undefined".
  const symbol = order.currencySymbol || workspaceSymbol || "";
  const symbols = { shop: symbol, customer: customerSymbol(order, symbol) };
  const total = shownAmount(symbols, order.presentmentAmount, order.amount);
  const isShopifyOrder = platform === "Shopify";
  // An order without a status of its own shows its fulfillment status, and the badge color follows
  // the same choice.
  const status = order.status || order.fulfillmentStatus;
  // An empty list stands in until the products come, and the price rows are already built from it.
  // That is why the filter below drops "Items total" while there is no result; it finds the row by
  // that exact label.
  const productDetails = products.result ?? [];
  const priceRows = screenPriceRows({ order, products: productDetails, isShopifyOrder }, symbols);
  // The copies made for the rows put presentmentPrice in the place of price where there is one: 12
  // beside a price of 10 shows 12, in the row and in its details. The symbol is picked from the
  // products before that change.
  return (
    <OrderModalContainer
      orderNumber={`Order #${order.id}`}
      orderStatus={capitalize(status)}
      statusBackgroundColor={getBgColor(status).background}
      showPaymentStatus={order.paymentStatus}
      paymentStatus={capitalize(order.paymentStatus)}
      paymentStatusBackgroundColor={getBgColor(order.paymentStatus).background}
      goBack={goBack}
      noOfItems={itemsCountText(order)}
      orderAmount={`${total.symbol}${total.amount ?? ""}`}
      orderCreatedDate={formatTime(order.createdAt, "MMM D, YYYY", "")}
      openStoreButtonText={`Open in ${platform}`}
      onPressOpenStoreButton={() => void openAddress(generateEditOrderURL(order, store))}
      summarySectionData={summarySection(order)}
      itemsSectionData={{
        headerValue: "Items",
        headerIcon: "list",
        notice: <LoadNotice {...products} />,
        productDetails: productDetails.map((product) => ({
          ...product,
          price: product.presentmentPrice || product.price,
        })),
        orderCurrencySYmbol: itemsSymbol(productDetails, symbols),
        // Without the products their sum is not known, and a 0 in its place would be read as one.
        tableData: priceRows.filter(({ key }) => products.result || key !== "Items total"),
      }}
      shipmentSectionData={{
        headerValue: "Tracking",
        headerIcon: packageIconXml,
        isIconSvg: true,
        notice: <LoadNotice {...parcels} />,
        shipmentDetails: parcels.result ?? [],
        fullOrderDetails: order,
        shippingAddress: getOrderAddressLine("shipping", order),
      }}
    />
  );
}
