import type { ChargeRecord } from "@/foundation/records/person";
import type { RechargeAddressRecord, SubscriptionRecord } from "@/foundation/records/subscription";
import { SourcePerson } from "@/services/models/sourcePerson";
import { Subscription } from "@/services/models/subscription";

/** What is absent is on its way; what is empty could not be had. */
export interface LoadedRecharge {
  subscription?: SubscriptionRecord | null;
  address?: RechargeAddressRecord;
  charges?: ChargeRecord[];
}

/** Hands on each part as it comes. */
export async function loadRecharge(
  listed: { id: string; appClientId: string },
  take: (part: LoadedRecharge) => void,
): Promise<void> {
  const subscription = await Subscription.fetchSingleRechargeSubscription(listed).catch(() => null);
  take({ subscription });
  // Without a subscription there is nothing to ask by.
  const { id, appClientId, addressId, customerId } = subscription ?? {};
  if (addressId) {
    Subscription.fetchRechargeSubscriptionAddress({ addressId, appClientId, customerId })
      .then((found) => take({ address: found?.[0] }))
      .catch(() => {});
  }
  const charges = id
    ? await SourcePerson.fetchChargeSubscription({ subscriptionId: id, appClientId }).catch(
        () => [],
      )
    : [];
  take({ charges: charges ?? [] });
}
