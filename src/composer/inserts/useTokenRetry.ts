/*
 * Asks again for the three loads that token values depend on: the customer's properties, the
 * values of one order and the definitions of order properties. Each is a condition selected from
 * the store, paired with the dispatch that repeats the load, and useRetry gets both.
 */
import { TYPE_USER } from "@/foundation/constants";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { creatorIdOf } from "@/store/properties/creator";
import { fetchOrderTokens, getCreatorProperties } from "@/store/properties/propertyCaches";
import { repeatFailedLoads } from "@/store/startup/startup";
import { areOrderTokensUnknown, type TokenSource } from "./tokens";

/** For whoever shows tokens without a value: what could not be loaded is asked for again. */
export function useTokenRetry(source: TokenSource): void {
  const { conversationDetails, orderId = "", appClientId = "" } = source;
  const dispatch = useAppDispatch();
  const creatorId = creatorIdOf(conversationDetails) ?? "";
  const type = conversationDetails.creator?.type ?? TYPE_USER;
  useRetry(
    useAppSelector((state) => Boolean(state.creatorProperties[creatorId]?.error)),
    () => void dispatch(getCreatorProperties({ id: creatorId, type })),
  );
  useRetry(
    useAppSelector((state) => Boolean(state.orderTokenAttributes[appClientId]?.[orderId]?.error)),
    () => void dispatch(fetchOrderTokens({ id: orderId, appClientId })),
  );
  // This condition also holds while the first load is still running and the list is empty, not
  // just after an error.
  useRetry(useAppSelector(areOrderTokensUnknown), () => void dispatch(repeatFailedLoads()));
}
