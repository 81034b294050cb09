import { useGetDetailsWidgetData } from "@/customer/forms/useGetDetailsWidgetData";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppSelector } from "@/store/hooks";
import { creatorIdOf } from "@/store/properties/creator";
import type { OpenConversation } from "../openConversation";

/** The forms of the open conversation, with the values that are loaded. */
export function useDetails(conversation: OpenConversation) {
  const record = useObservable(conversation, (state) => state.conversationDetails);
  const properties = useAppSelector((state) => state.conversationAttributes[record.id]?.attributes);
  const ofCustomer = useAppSelector(
    (state) => state.creatorProperties[creatorIdOf(record) ?? ""]?.data,
  );
  return useGetDetailsWidgetData(record, properties, ofCustomer);
}
