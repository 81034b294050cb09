import { FlatList, StyleSheet } from "react-native";
import type { ViewRecord } from "@/foundation/records/view";
import { spacing } from "@/foundation/theme/tokens";
import { useAppSelector } from "@/store/hooks";
import { filterViews, type ListedView, VIEW_GROUPS, type ViewGroups } from "../groups/viewGroups";
import { GroupHeading } from "./GroupHeading";
import { ROW_HEIGHT } from "./rowHeight";
import { ViewItem } from "./ViewItem";

interface ViewListProps {
  groups: ViewGroups;
  query: string;
  onSelectView: (view: ViewRecord) => void;
}

interface Entry {
  key: string;
  heading: string;
  view?: ListedView;
}

/** A group without views has no heading; one whose views the search leaves out keeps it. */
function entriesOf(groups: ViewGroups, query: string): Entry[] {
  return VIEW_GROUPS.filter(({ group }) => groups[group].length > 0).flatMap(
    ({ group, heading }) => [
      { key: group, heading },
      ...filterViews(groups[group], query).map((view) => ({
        key: `${group} ${view.id}`,
        heading,
        view,
      })),
    ],
  );
}

/** The groups with their views to choose from. */
export function ViewList({ groups, query, onSelectView }: ViewListProps) {
  const selectedView = useAppSelector(({ filters }) => filters.selectedView);
  return (
    <FlatList
      data={entriesOf(groups, query)}
      renderItem={({ item: { heading, view } }) =>
        view ? (
          <ViewItem item={view} selectedView={selectedView} onSelectView={onSelectView} />
        ) : (
          <GroupHeading heading={heading} />
        )
      }
      getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: index * ROW_HEIGHT, index })}
      initialNumToRender={18}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: spacing.xl } });
