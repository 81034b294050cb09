/*
 * Lists the agent's views for choosing one, or, while editing, for arranging them. The groups come
 * from the store and go to one of two lists, which share the search text. While the screen is
 * focused, one effect counts the conversations of the views and another fetches the views and the
 * user again; when that changes the groups, the counting starts over. Changes to the arrangement
 * all pass through one function, which lets them run one at a time and reports failures.
 */
import { useIsFocused } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { oncePerBurst } from "@/foundation/debounce";
import { navigate } from "@/foundation/navigation/navigationRef";
import type { ViewRecord } from "@/foundation/records/view";
import { colors, spacing } from "@/foundation/theme/tokens";
import { renderErrorToast } from "@/foundation/toasts";
import { CloseButton } from "@/foundation/ui/buttons/CloseButton";
import { Divider } from "@/foundation/ui/Divider";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { ScreenTitle } from "@/foundation/ui/ScreenTitle";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { askFirst } from "@/platform/askFirst";
import { idle } from "@/store/asyncAction";
import { selectView } from "@/store/filters/actions";
import { getCustomViews } from "@/store/filters/customViews";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { hearEvents } from "@/store/live/liveEvents";
import { getCurrentUser } from "@/store/session/workspaceData";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { ArrangeViews } from "./arranging/ArrangeViews";
import { deleteView, saveViewsOrder, toggleFavourite } from "./arranging/arrangeViews";
import { useFetchViewsCounts } from "./counts/useFetchViewsCounts";
import { useInboxBadge } from "./counts/useInboxBadge";
import { selectBuiltInViews, selectViewGroups } from "./groups/selectViewGroups";
import { EditModeLabel, SaveChangesButton, ViewsActionButton } from "./rows/actionButtons";
import { ViewItem } from "./rows/ViewItem";
import { ViewList } from "./rows/ViewList";

/** Whatever happens to a conversation may change the numbers of a dozen views. */
const BURST_MS = 1000;

/**
 * Names the running change for both unlessRunning and runningTasks. With two different names the
 * loader would not appear while a change runs.
 */
const TASK = "arrange the views";
/** The shorter side of the smallest tablets. */
const TABLET = 600;

/** Every view that the agent can use: to choose one for the inbox, and to arrange them. */
export function ViewsScreen() {
  const dispatch = useAppDispatch();
  const groups = useAppSelector(selectViewGroups);
  const { allSystemViews } = useAppSelector(selectBuiltInViews);
  const selectedView = useAppSelector(({ filters }) => filters.selectedView);
  // With custom views already in the store the state counts as idle, so a refresh that fails does
  // not put a failure above a list that can be used. With none, the state of the request itself
  // decides.
  const load = useStartupLoad(({ filters }) =>
    filters.customViews.length ? idle : filters.getcustomviews,
  );
  const isFocused = useIsFocused();
  const [isEditing, setIsEditing] = useState(false);
  // Held here and not in a list, so the search survives the switch between ViewList and
  // ArrangeViews, which replace each other.
  const [query, setQuery] = useState("");
  const isBusy = useObservable(runningTasks, (tasks) => tasks.has(TASK));
  // The screen can stay mounted behind another one, so leaving it has to end the editing. Setting
  // state during render is allowed here because the condition is false on the next pass; without
  // the check of isEditing it would loop.
  if (isEditing && !isFocused) setIsEditing(false);
  useInboxBadge();

  // Its value is not read. It stands in the dependencies of both effects, so that a change of it
  // runs them again.
  const refreshes = useAppSelector(({ system }) => system.triggertRefresh);
  const { fetchViewsCounts } = useFetchViewsCounts();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reconnection is a reason to ask
  useEffect(() => {
    // Out of sight, nothing is counted and no events are heard. Losing focus runs the cleanup of
    // the last run, which is what hearEvents returned.
    if (!isFocused) return;
    const count = () => fetchViewsCounts(groups, allSystemViews);
    // The first count does not wait for an event. Later ones go through oncePerBurst, so a flood
    // of events does not start a count for each.
    count();
    return hearEvents(oncePerBurst(count, BURST_MS));
  }, [isFocused, groups, allSystemViews, fetchViewsCounts, refreshes]);

  // Nobody tells of the views that colleagues change, nor of what the agent arranges on another phone.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reconnection is a reason to ask
  useEffect(() => {
    // Coming back to the screen fetches both again, even when the store already has views.
    if (!isFocused) return;
    dispatch(getCustomViews());
    dispatch(getCurrentUser());
  }, [dispatch, isFocused, refreshes]);

  const onSelectView = (view: ViewRecord) => {
    // The choice is dispatched before the move, so the inbox is not opened ahead of it.
    dispatch(selectView(view));
    navigate("Inbox");
  };
  // Ordering, marking favourites and deleting share one task name, so none of them starts while
  // another runs. A failure ends in a toast and is not passed on, so a caller that awaits this
  // cannot tell it from success.
  const change = (task: () => Promise<void>) =>
    unlessRunning(TASK, () => task().catch(() => void renderErrorToast()));
  // The editing ends when the attempt is over, whether or not the view could be deleted. Called
  // from ArrangeViews only after the agent has confirmed.
  const remove = async (view: ViewRecord) => {
    await change(() => dispatch(deleteView(view)));
    setIsEditing(false);
  };

  // useTopMargin is a hook called inside the markup. That holds as long as no early return stands
  // above it, which would change the order of hooks. A failed load is told above the list and does
  // not replace it.
  return (
    <View style={[styles.screen, { paddingTop: useTopMargin() }]}>
      <View style={styles.title}>
        <ScreenTitle text="Views" style={styles.fill} />
        <CloseButton onPress={() => navigate("Inbox")} />
      </View>
      <View style={styles.search}>
        <SearchBar searchQuery={query} setSearchQuery={setQuery} placeholder="Search Views" />
      </View>
      <View style={styles.actions}>
        {isEditing ? (
          <>
            <EditModeLabel />
            <SaveChangesButton onPress={() => setIsEditing(false)} />
          </>
        ) : (
          <>
            <ViewsActionButton
              text="Create View"
              iconName="add"
              onPress={() => navigate("FiltersModal", { mode: "new-view" })}
            />
            <ViewsActionButton text="Edit" iconName="pencil" onPress={() => setIsEditing(true)} />
          </>
        )}
      </View>
      <Divider />
      {load.hasFailed && (
        <View style={styles.search}>
          <LoadFailure />
        </View>
      )}
      {isEditing ? (
        <ArrangeViews
          groups={groups}
          query={query}
          saveOrder={(field, ids) => change(() => dispatch(saveViewsOrder(field, ids)))}
          toggleFavourite={(view) => change(() => dispatch(toggleFavourite(view)))}
          editSingleView={(view) => navigate("FiltersModal", { mode: "new-view", viewData: view })}
          deleteView={(view) =>
            askFirst("Are you sure you want to delete this view?", () => void remove(view))
          }
        />
      ) : (
        <ViewList
          groups={groups}
          query={query}
          renderRow={(view) => (
            <ViewItem item={view} selectedView={selectedView} onSelectView={onSelectView} />
          )}
        />
      )}
      <VMLoader isLoading={isBusy} />
    </View>
  );
}

function useTopMargin(): number {
  const { top } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  // The shorter side is compared, so turning a phone does not make it a tablet: 844 by 390 still
  // gives 390. Such a phone with an inset of 47 gets 47, one without an inset gets 16, and a
  // tablet of 820 by 1180 gets 56 whatever its inset.
  return Math.min(width, height) >= TABLET ? 56 : Math.max(top, 16);
}

/**
 * The search style also gives the failure notice its margins, so a change to it moves both.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background },
  title: {
    flexDirection: "row",
    alignItems: "center",
    paddingLeft: spacing.lg,
    paddingRight: spacing.sm,
  },
  fill: { flex: 1 },
  search: { paddingHorizontal: spacing.lg, paddingTop: spacing.xs },
  actions: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
});
