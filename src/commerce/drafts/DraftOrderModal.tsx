/*
 * Shows one draft order, fetched anew: of the record in the route just the two ids are used.
 * loadDraft finds the store in the workspace config and asks for the draft. Until there is one the
 * empty screen stands in and receives the rest of the loading state; afterwards the container is
 * filled from the draft.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import type { RootRoutes } from "@/foundation/navigation/routes";
import type { OrderRecord } from "@/foundation/records/order";
import { getWorkspaceConfig } from "@/foundation/storeAccess";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import { DraftOrder } from "@/services/models/draftOrder";
import { EmptyOrderScreen, OrderModalContainer } from "../orderScreen/OrderModalContainer";
import { draftHead, draftPriceRows, draftSummary } from "./draftTexts";

/** A draft order, as the shop holds it now. */
export function DraftOrderModal({ route }: StackScreenProps<RootRoutes, "DraftOrderModal">) {
  const { appClientId, orderDbKey } = route.params.orderDetails;
  const goBack = useGoBack();
  const workspaceSymbol = useCurrencySymbol();
  const { result: draft, ...loading } = useFirstLoad(() => loadDraft({ appClientId, orderDbKey }));
  // From here on the draft is there, so the helpers below need not deal with a missing one.
  if (!draft) return <EmptyOrderScreen {...loading} title="Order #" goBack={goBack} />;
  return (
    <OrderModalContainer
      {...draftHead(draft, workspaceSymbol)}
      goBack={goBack}
      summarySectionData={draftSummary(draft)}
      itemsSectionData={{
        headerValue: "Items",
        headerIcon: "list",
        productDetails: draft.products ?? [],
        orderCurrencySYmbol: draft.currencySymbol || workspaceSymbol || "",
        tableData: draftPriceRows(draft, workspaceSymbol),
      }}
    />
  );
}

async function loadDraft({ appClientId = "", orderDbKey }: Partial<OrderRecord>) {
  const store = getWorkspaceConfig()?.["get/connector"]?.[appClientId];
  // Without a named store or an id nothing is sent, and undefined leads to the empty screen just
  // as an answer without data does.
  if (!store?.name || !orderDbKey) return undefined;
  const draft = { connectorName: "shopify", name: store.name, id: orderDbKey };
  return (await DraftOrder.fetchSignleDraftOrder(draft)).data?.data;
}
