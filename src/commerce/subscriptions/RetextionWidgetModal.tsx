import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useState } from "react";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import type { RetextionSubscriptionDetail } from "@/foundation/records/subscription";
import { Subscription } from "@/services/models/subscription";
import { retextionAddress } from "./partnerLinks";
import { retextionView } from "./retextionView";
import { SubscriptionScreen } from "./SubscriptionScreen";

/** A subscription that runs through Retextion. */
export function RetextionWidgetModal({ route }: StackScreenProps<RootRoutes, "RetextionModal">) {
  const { orderDetails, appClientId } = route.params;
  const { id } = orderDetails;
  const [detail, setDetail] = useState<RetextionSubscriptionDetail | null>();
  useEffect(() => {
    Subscription.fetchSingleRetextionSubscription({ id, appClientId })
      .catch(() => null)
      .then(setDetail);
  }, [id, appClientId]);
  const address = retextionAddress(detail);
  return (
    <SubscriptionScreen
      view={retextionView(orderDetails, detail)}
      openButton={
        address
          ? { text: "Open in Retextion", onPress: () => void openAddress(address) }
          : undefined
      }
    />
  );
}
