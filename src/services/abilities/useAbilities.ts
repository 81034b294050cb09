/*
 * Connects the ability rules to React and the store. The root builds the signed-in agent's set
 * from the user's record and provides it through `AbilityContext`; `useRolesAndAbilites` reads it
 * there and adds the team memberships to decide on a reply. The other hooks read single facts from
 * the same `auth` state.
 */
import { use } from "react";
import { useSelector } from "react-redux";
import { TENANT_OWNER } from "@/foundation/constants";
import { permissionFiltersOf } from "@/foundation/filters/permissions";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { PermissionFilters } from "@/foundation/records/view";
import type { UserRecord } from "@/foundation/records/workspace";
import type { SharedState } from "@/foundation/storeAccess";
import { teamMemberships } from "@/foundation/teams";
import { AbilityContext } from "./AbilityContext";
import { maySendReply } from "./replyRights";
import defineRulesFor, { type AbilitySet } from "./roleRules";

const operatorIdOf = ({ auth }: SharedState) => (auth.token ? auth.token.operatorId : "");

/** The signed-in agent's abilities, for the root of the app; others read `AbilityContext`. */
export function useCreateAbilityInstance(): AbilitySet {
  const user = useSelector((state: SharedState) => state.auth.users[operatorIdOf(state)]);
  // An absent `isChatAccess` goes on as undefined, which counts as true; null would take sending
  // away from an agent.
  return defineRulesFor(user?.role ?? "", user?.userId ?? "", user?.isChatAccess);
}

/** Empty until the workspace is loaded; an absent `isSendMessageAllowed` means no. */
export function useRolesAndAbilites({
  conversationDetails,
}: {
  conversationDetails: Pick<ConversationRecord, "assignee">;
}): { isSendMessageAllowed?: boolean } {
  const abilities = use(AbilityContext);
  const config = useSelector((state: SharedState) => state.auth.config);
  // Stands after the hooks, as React needs them called in the same order at each render.
  if (!abilities || !config) return {};
  const { assignee } = conversationDetails;
  return { isSendMessageAllowed: maySendReply(abilities, assignee, teamMemberships(config)) };
}

export function useGetOwnerDetails(): UserRecord | undefined {
  return useSelector(({ auth }: SharedState) =>
    Object.values(auth.users).find((user) => user.role === TENANT_OWNER),
  );
}

export function usePermissionFilters(): PermissionFilters {
  // Three selectors, because one that built an object of the three would give a new one each time
  // and render at every change of the store.
  const operatorId = useSelector(operatorIdOf);
  const users = useSelector((state: SharedState) => state.auth.users);
  const config = useSelector((state: SharedState) => state.auth.config);
  return permissionFiltersOf(operatorId, users, config);
}

export function useCurrencySymbol(): string | undefined {
  return useSelector(({ auth }: SharedState) => {
    // "$" stands in only while there is no localization; one without a currency gives undefined.
    const localization = auth.config?.["get/localization"];
    return localization ? localization.currency?.symbol : "$";
  });
}
