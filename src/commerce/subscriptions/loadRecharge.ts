/*
 * Loads a Recharge subscription in two steps: first the record itself, then its address and
 * charges together. Each part goes to `take` on arrival, so the caller can show it before the rest
 * is there.
 */
import type { ChargeRecord } from "@/foundation/records/person";
import type { RechargeAddressRecord, SubscriptionRecord } from "@/foundation/records/subscription";
import { SourcePerson } from "@/services/models/sourcePerson";
import { Subscription } from "@/services/models/subscription";

export interface LoadedRecharge {
  subscription?: SubscriptionRecord;
  /** Without one, an empty record. */
  address?: Partial<RechargeAddressRecord>;
  charges?: ChargeRecord[];
}

/** Hands on each part as it comes, and fails where one does not. */
export async function loadRecharge(
  listed: { id: string; appClientId: string },
  take: (part: LoadedRecharge) => void,
): Promise<void> {
  // This has to finish first, since the address needs the ids in its answer.
  const subscription = await Subscription.fetchSingleRechargeSubscription(listed);
  if (!subscription) throw new Error("There is no such subscription");
  take({ subscription });
  const { id, appClientId, addressId, customerId } = subscription;
  const takeAddress = async () => {
    // Without an address id no request is sent, and the empty list leads to the empty record
    // below.
    const found = addressId
      ? await Subscription.fetchRechargeSubscriptionAddress({ addressId, appClientId, customerId })
      : [];
    // The empty record says that the answer is in; undefined would read as still loading.
    take({ address: found?.[0] ?? {} });
  };
  const takeCharges = async () => {
    const found = await SourcePerson.fetchChargeSubscription({ subscriptionId: id, appClientId });
    take({ charges: found ?? [] });
  };
  // The first rejection rejects the whole load, but the other request runs on and may still call
  // `take`.
  await Promise.all([takeAddress(), takeCharges()]);
}
