import { Fragment, useState } from "react";
import { StyleSheet } from "react-native";
import { useAnimatedRef } from "react-native-reanimated";
import { spacing } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { SortableList } from "@/foundation/ui/lists/SortableList";
import {
  filterViews,
  type ListedView,
  VIEW_GROUPS,
  type ViewGroups,
  type ViewOrderField,
} from "../groups/viewGroups";
import { DragListItem, type ViewActions } from "../rows/DragListItem";
import { GroupHeading } from "../rows/GroupHeading";

interface ArrangeViewsProps extends ViewActions {
  groups: ViewGroups;
  query: string;
  saveOrder: (field: ViewOrderField, ids: string[]) => void;
}

const idOf = ({ id }: ListedView) => id;

/** The groups with their rows to pin, drag, edit and delete. */
export function ArrangeViews({ groups, query, saveOrder, ...actions }: ArrangeViewsProps) {
  const scroller = useAnimatedRef<Animated.ScrollView>();
  // A dropped row stays where it is until the groups come anew.
  const [dropped, setDropped] = useState<{ from: ViewGroups; groups: ViewGroups }>();
  const shown = dropped?.from === groups ? dropped.groups : groups;
  const allowReordering = query === "";
  return (
    <Animated.ScrollView
      ref={scroller}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
    >
      {VIEW_GROUPS.map(({ group, heading, field }) => (
        <Fragment key={group}>
          <GroupHeading heading={heading} />
          <SortableList
            items={filterViews(shown[group], query)}
            keyOf={idOf}
            renderRow={(item) => (
              <DragListItem item={item} allowReordering={allowReordering} {...actions} />
            )}
            onDrop={(ids) => {
              const views = new Map(shown[group].map((view) => [view.id, view]));
              const order = ids.flatMap((id) => views.get(id) ?? []);
              setDropped({ from: groups, groups: { ...shown, [group]: order } });
              saveOrder(field, ids);
            }}
            scroller={scroller}
          />
        </Fragment>
      ))}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: spacing.xl } });
