/*
 * Switches the selection of several conversations on and off in the store and animates the change
 * of layout that follows.
 */
import { LayoutAnimation } from "react-native";
import { useAppDispatch } from "@/store/hooks";
import {
  toggleConversationSelection,
  toggleMultiSelect,
} from "@/store/screens/conversationListSlice";

export function useMultiSelectConversations() {
  const dispatch = useAppDispatch();
  const setMultiSelect = (isActive: boolean) => {
    // Must come before the dispatch, since it applies to the next layout. Ticking a single row
    // goes without it.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    dispatch(toggleMultiSelect(isActive));
  };
  return {
    enableMultiSelect: () => setMultiSelect(true),
    /** Also forgets the selection. */
    disableMultiSelect: () => setMultiSelect(false),
    toggleSelection: (conversationId: string) => {
      dispatch(toggleConversationSelection(conversationId));
    },
  };
}
