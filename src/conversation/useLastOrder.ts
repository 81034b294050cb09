import { shallowEqual } from "react-redux";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppSelector } from "@/store/hooks";
import { namedLastOrder, type OrderReference } from "@/store/properties/creator";
import type { OpenConversation } from "./openConversation";

/** The last order as the customer's properties name it. */
export function useNamedLastOrder(conversation: OpenConversation): OrderReference | undefined {
  const record = useObservable(conversation, (state) => state.conversationDetails);
  return useAppSelector((state) => namedLastOrder(record, state), shallowEqual);
}

/** The order whose values fill the tokens of replies. */
export function useLastOrder(conversation: OpenConversation): OrderReference | undefined {
  const loaded = useObservable(conversation, (state) => state.lastShopifyOrder);
  return useNamedLastOrder(conversation) ?? loaded;
}
