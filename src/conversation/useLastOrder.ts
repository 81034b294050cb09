import { useEffect } from "react";
import { shallowEqual } from "react-redux";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { namedLastOrder, type OrderReference } from "@/store/properties/creator";
import { fetchOrderTokens } from "@/store/properties/propertyCaches";
import type { OpenConversation } from "./openConversation";

/** The last order as the customer's properties name it. */
function useNamedLastOrder(conversation: OpenConversation): OrderReference | undefined {
  const record = useObservable(conversation, (state) => state.conversationDetails);
  return useAppSelector((state) => namedLastOrder(record, state), shallowEqual);
}

/** The order whose values fill the tokens of replies. */
export function useLastOrder(conversation: OpenConversation): OrderReference | undefined {
  const loaded = useObservable(conversation, (state) => state.lastShopifyOrder);
  return useNamedLastOrder(conversation) ?? loaded;
}

/** Loads what the tokens of that order stand for. */
export function useLastOrderTokens(conversation: OpenConversation): void {
  const dispatch = useAppDispatch();
  const { orderId: id, appClientId } = useNamedLastOrder(conversation) ?? {};
  useEffect(() => {
    if (id && appClientId) dispatch(fetchOrderTokens({ id, appClientId }));
  }, [id, appClientId, dispatch]);
}
