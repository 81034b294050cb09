import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useState } from "react";
import { formatTime } from "@/foundation/dates";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import { getBgColor } from "@/foundation/orders/orderLabels";
import { capitalize } from "@/foundation/people";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import { useAppSelector } from "@/store/hooks";
import { getOrderAddressLine } from "../order/addresses";
import { generateEditOrderURL } from "../order/editOrderUrl";
import { packageIconXml } from "../order/icons";
import { screenPriceRows } from "../order/priceTables";
import { type LoadedOrderScreen, loadOrderScreen } from "./loadOrderScreen";
import { OrderModalContainer } from "./OrderModalContainer";
import { itemsCountText, summarySection } from "./orderSections";

/** An order that was shared in a conversation. */
export function OrderModal({ route }: StackScreenProps<RootRoutes, "OrderModal">) {
  const { orderDbId, appClientId } = route.params.orderDetails;
  const goBack = useGoBack();
  const workspaceSymbol = useCurrencySymbol();
  const [loaded, setLoaded] = useState<LoadedOrderScreen>({
    order: {},
    products: [],
    shipments: [],
    isLoading: true,
  });
  useEffect(() => {
    loadOrderScreen(String(orderDbId ?? ""), String(appClientId ?? ""), (found) =>
      setLoaded((before) => ({ ...before, ...found })),
    );
  }, [orderDbId, appClientId]);

  const { order, products, shipments, isLoading } = loaded;
  const store = useAppSelector(
    (state) => state.auth.config?.["get/connector"]?.[order.appClientId ?? ""],
  );
  const platform = store?.connectorName || "Store";
  const symbol = order.currencySymbol || workspaceSymbol || "";
  const symbols = { shop: symbol, customer: order.presentmentCurrencySymbol || symbol };
  const isShopifyOrder = platform === "Shopify";
  const status = order.status || order.fulfillmentStatus;
  return (
    <OrderModalContainer
      isLoading={isLoading}
      orderNumber={`Order #${order.id ?? ""}`}
      orderStatus={capitalize(status)}
      statusBackgroundColor={getBgColor(status).background}
      showPaymentStatus={order.paymentStatus}
      paymentStatus={capitalize(order.paymentStatus)}
      paymentStatusBackgroundColor={getBgColor(order.paymentStatus).background}
      goBack={goBack}
      noOfItems={itemsCountText(order)}
      orderAmount={`${symbol}${order.amount ?? ""}`}
      orderCreatedDate={formatTime(order.createdAt, "MMM D, YYYY", "")}
      openStoreButtonText={`Open in ${platform}`}
      onPressOpenStoreButton={() => void openAddress(generateEditOrderURL(order, store))}
      summarySectionData={summarySection(order)}
      itemsSectionData={{
        headerValue: "Items",
        headerIcon: "list",
        productDetails: products,
        orderCurrencySYmbol: symbol,
        // An order that could not be loaded is none over $0.
        tableData: order.id ? screenPriceRows({ order, products, isShopifyOrder }, symbols) : [],
      }}
      shipmentSectionData={{
        headerValue: "Tracking",
        headerIcon: packageIconXml,
        isIconSvg: true,
        shipmentDetails: shipments,
        fullOrderDetails: order,
        shippingAddress: getOrderAddressLine("shipping", order),
      }}
    />
  );
}
