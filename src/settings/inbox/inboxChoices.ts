import { FOCUSED_LAYOUT, LATOUT_OPTIONS, SNOOZED_CLOSED_TAB_TYPE } from "@/foundation/constants";
import { readTime } from "@/foundation/dates";
import type { BrandRecord, UserRecord } from "@/foundation/records/workspace";

export interface InboxChoices {
  activeTabFilterType: string;
  layout: string;
  undoMessage: boolean;
  /** Which groups the screen has. No choice changes that. */
  offersTabs: boolean;
  offersUndo: boolean;
}

const STATUS_TABS_FOR_ALL = Date.UTC(2024, 0, 1);

/** Younger workspaces have never known other tabs than those by status. */
export function shouldHideInboxTabsOptions(workspace?: Partial<BrandRecord>): boolean {
  return readTime(workspace?.createdAt) > STATUS_TABS_FOR_ALL;
}

export function firstChoices(
  { activeTabFilterType, layout = "", undoMessage }: Partial<UserRecord>,
  workspace: Partial<BrandRecord>,
): InboxChoices {
  // One that this app does not know goes back as it came.
  const tabs = activeTabFilterType || SNOOZED_CLOSED_TAB_TYPE;
  return {
    activeTabFilterType: tabs,
    layout: LATOUT_OPTIONS.includes(layout) ? layout : FOCUSED_LAYOUT,
    undoMessage: undoMessage === true,
    offersTabs: !(shouldHideInboxTabsOptions(workspace) && tabs === SNOOZED_CLOSED_TAB_TYPE),
    offersUndo: workspace.premiumFeatures?.undoMessage === true,
  };
}
