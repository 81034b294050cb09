/*
 * Lists the ways to sort the inbox, as data alone. The sheet draws a row from each entry, and the
 * header finds the label of the current order here.
 */
import {
  SORTING_TYPE_NEWEST_VALUE,
  SORTING_TYPE_OLDEST_VALUE,
  SORTING_TYPE_PRIORITY_FIRST_VALUE,
  SORTING_TYPE_UPDATED_AT_VALUE,
  SORTING_TYPE_WAITING_LONGEST_VALUE,
  type SortingType,
} from "@/foundation/constants";
import type { GlyphName } from "@/foundation/ui/AppIcon";

/**
 * The value is what gets stored and compared, and also the key of the row, so no two entries may
 * share one.
 */
interface SortOrder {
  value: SortingType;
  label: string;
  subLabel: string;
  icon: GlyphName;
}

/**
 * The rows appear in the order of this array.
 */
export const sortOrders: readonly SortOrder[] = [
  {
    value: SORTING_TYPE_NEWEST_VALUE,
    label: "Newest",
    subLabel: "Latest conversations will be on top",
    icon: "arrow-down",
  },
  {
    value: SORTING_TYPE_WAITING_LONGEST_VALUE,
    label: "Waiting Longest",
    subLabel: "Conversations with longest wait time will come on top",
    icon: "time-outline",
  },
  {
    value: SORTING_TYPE_PRIORITY_FIRST_VALUE,
    label: "Priority First",
    subLabel: "Conversation with top priority will come on top",
    icon: "star-outline",
  },
  {
    value: SORTING_TYPE_OLDEST_VALUE,
    label: "Oldest",
    subLabel: "Oldest conversations will be on top",
    icon: "arrow-up",
  },
  {
    value: SORTING_TYPE_UPDATED_AT_VALUE,
    label: "Last Updated",
    subLabel: "Latest conversations will be on top",
    icon: "sync-outline",
  },
];
