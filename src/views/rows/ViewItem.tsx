/*
 * Draws a view's row for choosing: its icon and name, then a spinner or the count.
 * `useViewItemData` supplies the count, the loading state and whether this view is the selected
 * one, and that last flag sets the background, the weight of the text and the state announced to
 * screen readers. A press passes the whole view to `onSelectView`; the row does not select itself.
 */
import { StyleSheet } from "react-native";
import { convertToKMFormat } from "@/foundation/money";
import type { ViewRecord } from "@/foundation/records/view";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { CountDisplay } from "@/foundation/ui/marks/CountDisplay";
import { Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";
import { useAgentSpecificViewsIds } from "@/store/views/useAgentSpecificViewsIds";
import { useViewItemData } from "../counts/useViewItemData";
import { ROW_HEIGHT } from "./rowHeight";
import { ViewName } from "./ViewName";

interface ViewItemProps {
  item: ViewRecord;
  selectedView: ViewRecord;
  onSelectView: (view: ViewRecord) => void;
}

/** A view to choose, with the number of its conversations. */
export function ViewItem({ item, selectedView, onSelectView }: ViewItemProps) {
  const { count, loading, isThisViewSelected } = useViewItemData(item, selectedView);
  // Only the row whose id equals this one gets the live unread count, in addition to its ordinary
  // count.
  const { assignedViewId } = useAgentSpecificViewsIds();
  return (
    <Tappable
      aria-selected={isThisViewSelected}
      onPress={() => onSelectView(item)}
      style={[styles.row, isThisViewSelected && styles.selected]}
    >
      <ViewName item={item} isThisViewSelected={isThisViewSelected} />
      <CountBox isThisViewSelected={isThisViewSelected} count={count} loading={loading} />
      {item.id === assignedViewId && <LiveUnread />}
    </Tappable>
  );
}

interface CountBoxProps {
  isThisViewSelected: boolean;
  count?: number;
  loading: boolean;
}

function CountBox({ isThisViewSelected, count, loading }: CountBoxProps) {
  // Loading is tested first, so the spinner also takes the place of a count that is already known.
  if (loading) return <Spinner size="small" />;
  // Only an undefined count leaves the box out. The test is not for a falsy value, so a count of 0
  // goes on to be formatted and shown.
  if (count === undefined) return null;
  return (
    <Text
      size="xs"
      weight={isThisViewSelected ? 600 : 400}
      color={isThisViewSelected ? colors.text : colors.textMuted}
      numberOfLines={1}
    >
      {convertToKMFormat(count)}
    </Text>
  );
}

/**
 * Being a component of its own, it reads the store only where it is mounted. A change of the live
 * count therefore does not redraw the other rows through this selector.
 */
function LiveUnread() {
  return <CountDisplay count={useAppSelector(({ filters }) => filters.myLiveUnreadCounts.count)} />;
}

const styles = StyleSheet.create({
  row: {
    height: ROW_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
  },
  selected: { backgroundColor: colors.selected },
});
