/*
 * Shows one Retextion subscription as a screen. The list record from the route supplies the head
 * and the charges at once, and the record fetched by id adds the rest through retextionView.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { Subscription } from "@/services/models/subscription";
import { retextionAddress } from "./partnerLinks";
import { retextionView } from "./retextionView";
import { SubscriptionScreen } from "./SubscriptionScreen";

/** A subscription that runs through Retextion. */
export function RetextionWidgetModal({ route }: StackScreenProps<RootRoutes, "RetextionModal">) {
  const { orderDetails, appClientId } = route.params;
  const { id } = orderDetails;
  const { result: detail, hasFailed } = useFirstLoad(async () => {
    const found = await Subscription.fetchSingleRetextionSubscription({ id, appClientId });
    // An empty answer has to count as a failure: otherwise the items would stay absent with no
    // failure set, and the screen would go on showing their loader.
    if (!found) throw new Error("There is no such subscription");
    return found;
  });
  // Undefined until the detail is there, so the button appears only after the load.
  const address = retextionAddress(detail);
  return (
    <SubscriptionScreen
      view={retextionView(orderDetails, detail)}
      hasFailed={hasFailed}
      openButton={
        address
          ? { text: "Open in Retextion", onPress: () => void openAddress(address) }
          : undefined
      }
    />
  );
}
