/*
 * Stacks three strips: the selected view, a row of tools and the tabs. The tools give way to the
 * count of selected conversations while multi-select is active. The active tab and the chosen
 * status belong to the parent and come in as props; the view, the counts, the sort order and the
 * selection are read from the store, by each part for itself, so that a change there redraws only
 * the parts that show it.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { ConversationStatus, InboxTab } from "@/foundation/constants";
import { navigate } from "@/foundation/navigation/navigationRef";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { TabBars } from "@/foundation/ui/lists/TabBars";
import { CountDisplay } from "@/foundation/ui/marks/CountDisplay";
import { Text } from "@/foundation/ui/Text";
import { setSortBy } from "@/store/filters/actions";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { useAgentSpecificViewsIds } from "@/store/views/useAgentSpecificViewsIds";
import { useMultiSelectConversations } from "../row/useMultiSelectConversations";
import { SortModal } from "./SortModal";
import { SortOrFilterButton } from "./SortOrFilterButton";
import { sortOrders } from "./sortOrders";
import { type InboxStatusTab, isNarrowedByStatus, statusTabs } from "./statusTabs";

/**
 * Travels as one piece from the parent through HeaderComponent and FilterAndSort into the
 * parameters of the FiltersModal route, setter included.
 */
interface StatusChoice {
  /** The status that is shown where the view names none. */
  statusTypeState: ConversationStatus;
  setStatusTypeState: (status: ConversationStatus) => void;
}

interface HeaderComponentProps extends StatusChoice {
  activeTab: InboxTab;
  setActiveTab: (tab: InboxTab) => void;
}

/** The top of the inbox: which view it shows, how, and its tabs. */
export function HeaderComponent({
  activeTab,
  setActiveTab,
  ...statusChoice
}: HeaderComponentProps) {
  // statusTabs builds a new array at each run. Without readTheSame as the comparison, every change
  // anywhere in the store would look like new tabs and redraw the whole header.
  const tabs = useAppSelector(
    ({ auth, filters }) =>
      statusTabs(auth.currentUser.activeTabFilterType, filters, statusChoice.statusTypeState),
    readTheSame,
  );
  const isSelecting = useAppSelector(({ conversationList }) => conversationList.multiSelectActive);
  return (
    <View style={styles.header}>
      <SelectedView />
      <View style={styles.tools}>
        {isSelecting ? <Selection /> : <FilterAndSort {...statusChoice} />}
      </View>
      <View style={styles.tabs}>
        <TabBars tabs={tabs} activeTab={activeTab} setActiveTab={setActiveTab} />
      </View>
    </View>
  );
}

/**
 * Titles carry the counts, so "All (3)" and "All (4)" differ and are drawn anew, while a change
 * that leaves the rounded number alone is not. Keys are not compared: a tab that comes to differ
 * in anything but its title needs that added here.
 */
function readTheSame(some: InboxStatusTab[], others: InboxStatusTab[]): boolean {
  return some.map(({ title }) => title).join() === others.map(({ title }) => title).join();
}

function SelectedView() {
  const { id, name = "" } = useAppSelector(({ filters }) => filters.selectedView);
  const { assignedViewId } = useAgentSpecificViewsIds();
  // Read whatever view is selected, but shown only when that view is the one with assignedViewId.
  const unread = useAppSelector(({ filters }) => filters.myLiveUnreadCounts.count);
  return (
    <Tappable
      accessibilityLabel={`${name}, choose another view`}
      onPress={() => navigate("Views")}
      style={styles.view}
    >
      <AppIcon name="menu" size={28} color={colors.iconDark} />
      <Text
        size="xl"
        weight={700}
        numberOfLines={1}
        allowFontScaling={false}
        style={styles.viewName}
      >
        {name}
      </Text>
      {id === assignedViewId && <CountDisplay count={unread} />}
    </Tappable>
  );
}

function Selection() {
  // Only the length is selected, so swapping one chosen conversation for another does not redraw
  // this.
  const count = useAppSelector(
    ({ conversationList }) => conversationList.selectedConversations.length,
  );
  const { disableMultiSelect } = useMultiSelectConversations();
  return (
    <>
      <Text size="lg" weight={700} style={styles.selection}>
        {count} selected
      </Text>
      <IconButton
        icon="close"
        label="End selection"
        size={28}
        color={colors.iconDark}
        onPress={disableMultiSelect}
      />
    </>
  );
}

/**
 * The dot on Filter lights for custom filters or for a status that changes what the view shows:
 * CLOSED chosen on a view of open conversations lights it, but on a view that names its own status
 * it does not.
 */
function FilterAndSort(statusChoice: StatusChoice) {
  const dispatch = useAppDispatch();
  // The choice of a status outlives the view for which it was made, and must not do so unseen.
  const isNarrowed = useAppSelector(
    ({ auth, filters }) =>
      filters.hasCustomFilters ||
      isNarrowedByStatus(
        auth.currentUser.activeTabFilterType,
        filters.selectedView,
        statusChoice.statusTypeState,
      ),
  );
  const sortBy = useAppSelector(({ filters }) => filters.sortBy);
  // Kept here and not in the store, so an open sheet is forgotten when the selection takes the
  // place of these tools.
  const [isSorting, setIsSorting] = useState(false);
  // The button shows the chosen order itself, such as "Newest"; a stored value that is not in
  // sortOrders falls back to "Sort".
  const sortLabel = sortOrders.find(({ value }) => value === sortBy)?.label ?? "Sort";
  return (
    <>
      <SortOrFilterButton
        iconName="filter"
        label="Filter"
        showIndicator={isNarrowed}
        onPress={() => navigate("FiltersModal", { mode: "filters", ...statusChoice })}
      />
      <View style={styles.split} />
      <SortOrFilterButton
        iconName="swap-vertical"
        label={sortLabel}
        accessibilityLabel={`Sort by: ${sortLabel}`}
        onPress={() => setIsSorting(true)}
      />
      <SortModal
        isOpen={isSorting}
        onClose={() => setIsSorting(false)}
        chosen={sortBy}
        onChoose={(order) => dispatch(setSortBy(order))}
      />
    </>
  );
}

/**
 * A long view name shrinks to leave room for the unread count, and the selection's text takes all
 * free width, which pushes the close button to the far edge.
 */
const styles = StyleSheet.create({
  header: { borderBottomWidth: 1, borderBottomColor: colors.divider },
  view: {
    minHeight: touchTarget + spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
  },
  viewName: { flexShrink: 1 },
  tools: {
    flexDirection: "row",
    alignItems: "center",
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: colors.divider,
  },
  selection: { flex: 1, paddingLeft: spacing.lg },
  split: { width: 1, height: 24, backgroundColor: colors.divider },
  tabs: { padding: spacing.sm, backgroundColor: colors.surface },
});
