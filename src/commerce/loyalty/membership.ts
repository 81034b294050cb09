/*
 * Turns a loyalty record into the texts of its card, with a fallback for fields that the service
 * leaves out.
 */
import { formatTime } from "@/foundation/dates";
import { capitalize } from "@/foundation/people";
import type { LoyaltyRecord } from "@/foundation/records/person";
import type { WorkspaceConfig } from "@/foundation/records/workspace";

/** What the card of a member says. */
export function membershipTexts(member: LoyaltyRecord, config: WorkspaceConfig | undefined) {
  const { id, appClientId, pointsBalance, createdAt, state, email, vipTierId, referralUrl } =
    member;
  // Compares the connectors' own client ids, not their keys. Without a match the shop's name stays
  // empty.
  const shop = Object.values(config?.["get/connector"] ?? {}).find(
    (connector) => connector.appClientId === appClientId,
  );
  // ?? keeps a balance of 0, while || also turns an empty tier into "-".
  return {
    shop: shop?.name ?? "",
    id: `#${id}`,
    points: String(pointsBalance ?? ""),
    memberSince: formatTime(createdAt, "MMM D, YYYY"),
    state: capitalize(state?.toLowerCase()),
    rows: [
      { label: "Email", value: email ?? "" },
      { label: "VIP Tier", value: vipTierId || "-" },
      { label: "Refferal URL", value: referralUrl ?? "", isLink: true },
    ],
  };
}
