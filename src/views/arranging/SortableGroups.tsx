/*
 * Lays all groups out in one scroll view, each with its own sortable list, and draws their rows in
 * portions. The drawn count runs through the groups in the order of VIEW_GROUPS, and an effect
 * raises it until it covers every view. Holding a row pauses that growth, and a drop reports the
 * whole group, drawn or not.
 */
import { type ReactElement, startTransition, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useAnimatedRef } from "react-native-reanimated";
import { spacing } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { SortableList } from "@/foundation/ui/lists/SortableList";
import {
  type ListedView,
  VIEW_GROUPS,
  type ViewGroupName,
  type ViewGroups,
} from "../groups/viewGroups";
import { GroupHeading } from "../rows/GroupHeading";
import { ROW_HEIGHT } from "../rows/rowHeight";

interface SortableGroupsProps {
  groups: ViewGroups;
  renderRow: (view: ListedView) => ReactElement;
  /** Gets all ids of the group in their new order. */
  onDrop: (group: ViewGroupName, ids: string[]) => void;
}

/** As many rows as a screen shows. */
const AT_ONCE = 14;
const AT_A_TIME = 4;

const idOf = ({ id }: ListedView) => id;

/** The groups, each with its rows to drag. */
export function SortableGroups({ groups, renderRow, onDrop }: SortableGroupsProps) {
  const scroller = useAnimatedRef<Animated.ScrollView>();
  const [drawn, setDrawn] = useState(AT_ONCE);
  const [isHeld, setIsHeld] = useState(false);
  const total = Object.values(groups).flat().length;
  // A row to drag costs a lot: the first ones come at once, the others as there is time for them.
  useEffect(() => {
    // Each raise runs the effect again, 14, 18, 22 and so on, as a transition that gives way to
    // urgent updates. No rows are added during a drag.
    if (drawn < total && !isHeld) startTransition(() => setDrawn(drawn + AT_A_TIME));
  }, [drawn, total, isHeld]);

  return (
    <Animated.ScrollView
      ref={scroller}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
    >
      {VIEW_GROUPS.map(({ group, heading }, place) => {
        // Views not drawn yet still count: their height is reserved below, and their ids follow
        // the dragged ones on a drop.
        const views = groups[group];
        const above = VIEW_GROUPS.slice(0, place).flatMap((one) => groups[one.group]).length;
        // With 14 drawn and groups of 10 and 8, the second shows 14 - 10 = 4. Without the 0 a
        // negative end would make slice count from the back.
        const shown = views.slice(0, Math.max(drawn - above, 0));
        return (
          <View key={group}>
            <GroupHeading heading={heading} />
            <View style={{ minHeight: views.length * ROW_HEIGHT }}>
              <SortableList
                items={shown}
                keyOf={idOf}
                renderRow={renderRow}
                onDrop={(ids) => onDrop(group, [...ids, ...views.slice(shown.length).map(idOf)])}
                onHold={setIsHeld}
                scroller={scroller}
              />
            </View>
          </View>
        );
      })}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: spacing.xl } });
