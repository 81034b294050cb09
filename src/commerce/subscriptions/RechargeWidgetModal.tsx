/*
 * Shows one Recharge subscription as a screen, with a dialog that lists all its charges. The
 * record from the route fills the head at once, loadRecharge then hands on the subscription,
 * address and charges, and rechargeView turns both sources into texts on each render. The dialog
 * reads the same loaded charges as the summary, so opening it sends no request of its own.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import { useState } from "react";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { WidgetLinkButton } from "@/foundation/ui/widgets/parts";
import { useAppSelector } from "@/store/hooks";
import { LoadNotice } from "../orderScreen/LoadNotice";
import { ChargesTable } from "./ChargesTable";
import { type LoadedRecharge, loadRecharge } from "./loadRecharge";
import { hasRechargeAdmin, rechargeAddress } from "./partnerLinks";
import { rechargeView } from "./rechargeView";
import { SubscriptionScreen } from "./SubscriptionScreen";

/** A subscription that runs through Recharge. */
export function RechargeWidgetModal({ route }: StackScreenProps<RootRoutes, "RechargeModal">) {
  const { orderDetails } = route.params;
  const { id, appClientId = "", hash } = orderDetails;
  // Without a config or an entry for this id the store is undefined, and rechargeAddress then
  // gives no address.
  const store = useAppSelector((state) => state.auth.config?.["get/connector"]?.[appClientId]);
  const allCharges = useModalStates();
  const [loaded, setLoaded] = useState<LoadedRecharge>({});
  // Address and charges load side by side and may come in either order. The updater merges each
  // into the latest state; spreading `loaded` itself would use the value of an older render and
  // lose a part.
  const { hasFailed } = useFirstLoad(() =>
    loadRecharge({ id, appClientId }, (part) => setLoaded((before) => ({ ...before, ...part }))),
  );
  return (
    <SubscriptionScreen
      view={rechargeView(orderDetails, loaded)}
      hasFailed={hasFailed}
      openButton={
        hasRechargeAdmin
          ? { text: "Open in ReCharge", onPress: () => openAddress(rechargeAddress(hash, store)) }
          : undefined
      }
    >
      <WidgetLinkButton text="View all" onPress={allCharges.openModal} />
      <GenericModal
        isOpen={allCharges.isModalOpen}
        onClose={allCharges.closeModal}
        header="All Charges"
      >
        {loaded.charges ? (
          <ChargesTable charges={loaded.charges} />
        ) : (
          <LoadNotice isLoading={!hasFailed} hasFailed={hasFailed} />
        )}
      </GenericModal>
    </SubscriptionScreen>
  );
}
