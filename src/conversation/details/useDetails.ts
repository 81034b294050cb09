import { useState } from "react";
import { useGetDetailsWidgetData } from "@/customer/forms/useGetDetailsWidgetData";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { formsLoad } from "@/store/catalogue/catalogue";
import { useAppSelector } from "@/store/hooks";
import { customerIdOf } from "@/store/properties/creator";
import type { OpenConversation } from "../openConversation";

/** The forms of the open conversation, with the values that are loaded. */
export function useDetails(conversation: OpenConversation) {
  const record = useObservable(conversation, (state) => state.conversationDetails);
  const properties = useAppSelector((state) => state.conversationAttributes[record.id]?.attributes);
  const ofCustomer = useAppSelector(
    (state) => state.creatorProperties[customerIdOf(record) ?? ""]?.data,
  );
  return useGetDetailsWidgetData(record, properties, ofCustomer);
}

/**
 * Whether there is something to fill in, as at the opening: no tab comes or goes under the agent's thumb.
 * An app that has just started waits for the forms. Where they cannot be had, the tab says so. A close that
 * is refused for an empty field needs the place to fill it in.
 */
export function useHasForms(conversation: OpenConversation): boolean {
  const hasForms = useDetails(conversation).eligibleForms.length > 0;
  const record = useObservable(conversation, (state) => state.conversationDetails);
  const load = useAppSelector((state) => formsLoad(state, record));
  const [hadForms, setHadForms] = useState<boolean>();
  if (hadForms === undefined && (!load || load.error)) setHadForms(hasForms || Boolean(load));
  const wasRefused = useObservable(conversation, (state) => state.showError);
  return wasRefused || (hadForms ?? hasForms);
}
