/*
 * Lists the sort orders as rows and marks the current one. A press on another order hands its
 * label and value to the caller's setters, then dispatches the value to the store.
 */
import type { ReactNode } from "react";
import type { SortingType } from "@/foundation/constants";
import { SortOrderRow } from "@/foundation/ui/lists/SortOrderRow";
import { setSortBy } from "@/store/filters/actions";
import { useAppDispatch } from "@/store/hooks";

interface SortingModalProps {
  sortingOptions: { value: SortingType; label: string; subLabel: string; icon: ReactNode }[];
  sortingState: SortingType;
  setsortingStateLabel: (label: string) => void;
  setsortingState: (value: SortingType) => void;
  navigation: { goBack: () => void };
}

/** The orders of the inbox, for a route of their own. */
export function SortingModal({
  sortingOptions,
  sortingState,
  setsortingStateLabel,
  setsortingState,
  navigation,
}: SortingModalProps) {
  const dispatch = useAppDispatch();
  return sortingOptions.map((option) => (
    <SortOrderRow
      key={option.value}
      {...option}
      isChosen={option.value === sortingState}
      onPress={() => {
        // The order that is already chosen just closes the route: no setter runs and nothing is
        // dispatched. Going back happens in both cases.
        if (option.value !== sortingState) {
          setsortingStateLabel(option.label);
          setsortingState(option.value);
          dispatch(setSortBy(option.value));
        }
        navigation.goBack();
      }}
    />
  ));
}
