/*
 * Shows the groups and their views as one flat, scrolling list. Each group is filtered by the
 * query and turned into a heading entry followed by its view entries; the caller's `renderRow`
 * draws the views.
 */
import type { ReactElement } from "react";
import { FlatList, StyleSheet } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { NothingFound } from "@/foundation/ui/lists/NothingFound";
import { filterViews, type ListedView, VIEW_GROUPS, type ViewGroups } from "../groups/viewGroups";
import { GroupHeading } from "./GroupHeading";
import { ROW_HEIGHT } from "./rowHeight";

interface ViewListProps {
  groups: ViewGroups;
  query: string;
  /**
   * The row must be ROW_HEIGHT tall, or the positions given by `getItemLayout` no longer match
   * what is drawn.
   */
  renderRow: (view: ListedView) => ReactElement;
  /** Groups without a view have a heading too. One whose views the search leaves out always has. */
  showsEmptyGroups?: boolean;
}

/** The groups with those of their views that the search finds. */
export function ViewList({ groups, query, renderRow, showsEmptyGroups = false }: ViewListProps) {
  // Groups are picked by their length before the search, so a heading stays when the query empties
  // its group. Groups of two and one views give heading 0, views 1 and 2, heading 3, view 4. The
  // key includes the group because a favourite can also stand in another group.
  const entries = VIEW_GROUPS.filter(({ group }) => showsEmptyGroups || groups[group].length > 0)
    .map(({ group, heading }) => ({ group, heading, views: filterViews(groups[group], query) }))
    .flatMap(({ group, heading, views }): Entry[] => [
      { key: group, heading },
      ...views.map((view) => ({ key: `${group} ${view.id}`, view })),
    ]);
  // The footer looks for view entries, not for an empty list, so `NothingFound` also appears below
  // headings that have no views.
  return (
    <FlatList
      data={entries}
      renderItem={({ item }) =>
        "view" in item ? renderRow(item.view) : <GroupHeading heading={item.heading} />
      }
      getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: index * ROW_HEIGHT, index })}
      initialNumToRender={18}
      windowSize={5}
      keyboardShouldPersistTaps="handled"
      ListFooterComponent={entries.some((entry) => "view" in entry) ? undefined : <NothingFound />}
      contentContainerStyle={styles.content}
    />
  );
}

type Entry = { key: string } & ({ heading: string } | { view: ListedView });

const styles = StyleSheet.create({ content: { paddingBottom: spacing.xl } });
