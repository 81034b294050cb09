import type { RetextionSubscriptionDetail } from "@/foundation/records/subscription";
import type { ConnectorRecord } from "@/foundation/records/workspace";
import { originSetting } from "@/foundation/settings";
import { path } from "@/services/http/transport";

const rechargeAdmin = originSetting("EXPO_PUBLIC_RECHARGE_ADMIN_URL");
const retextionApp = originSetting("EXPO_PUBLIC_RETEXTION_APP_URL");

/** A build that does not know a partner's site offers no way there. */
export const hasRechargeAdmin = Boolean(rechargeAdmin);

/** The customer's subscriptions at Recharge. The hash opens them: this address is never logged. */
export function rechargeAddress(
  hash: string | null | undefined,
  store: ConnectorRecord | undefined,
): string | undefined {
  if (!rechargeAdmin || !hash || !store?.name) return undefined;
  return rechargeAdmin + path`/admin/customers/${hash}/subscriptions/?shop=${store.name}`;
}

/** Retextion's site takes the id as it is, with its slashes. */
export function retextionAddress(
  detail: RetextionSubscriptionDetail | null | undefined,
): string | undefined {
  if (!retextionApp || !detail?.id) return undefined;
  return `${retextionApp}/customers/subscriptions/${detail.id}`;
}
