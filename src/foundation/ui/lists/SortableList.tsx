import { createContext, type ReactElement, type ReactNode, useContext } from "react";
import { StyleSheet, View } from "react-native";
import type { AnimatedRef } from "react-native-reanimated";
import Sortable from "react-native-sortables";
import { colors, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import type { Animated } from "../animated";

interface SortableListProps<Item> {
  items: Item[];
  keyOf: (item: Item) => string;
  renderRow: (item: Item) => ReactElement;
  /** Gets the keys in their new order. */
  onDrop: (keys: string[]) => void;
  /** Rows that come or go while one is held put that one back where it was. */
  onHold?: (isHeld: boolean) => void;
  /** The `Animated.ScrollView` around it, which rolls on while a row is held at its edge. */
  scroller: AnimatedRef<Animated.ScrollView>;
}

/** Moves a row by so many places. */
const MoveRow = createContext((_key: string, _step: number) => {});
/** The row around a handle. It stands apart, or every row would be drawn again with each that comes. */
const RowKey = createContext("");

/** Rows that are dragged by their `DragHandle`. The library is large: draw it once it is needed. */
export function SortableList<Item>({
  items,
  keyOf,
  renderRow,
  onDrop,
  onHold,
  scroller,
}: SortableListProps<Item>) {
  function move(key: string, step: number) {
    const keys = items.map(keyOf);
    const place = keys.indexOf(key) + step;
    if (!(place in keys)) return;
    const others = keys.filter((one) => one !== key);
    onDrop([...others.slice(0, place), key, ...others.slice(place)]);
  }
  return (
    <MoveRow value={move}>
      <Sortable.Grid
        data={items}
        keyExtractor={keyOf}
        renderItem={({ item }) => <RowKey value={keyOf(item)}>{renderRow(item)}</RowKey>}
        onDragStart={() => onHold?.(true)}
        onDragEnd={({ indexToKey }) => {
          onHold?.(false);
          // A mere tap on a handle comes here too, with the order as it was.
          const hasMoved = items.some((item, place) => keyOf(item) !== indexToKey[place]);
          if (hasMoved) onDrop(indexToKey);
        }}
        scrollableRef={scroller}
        customHandle
        overDrag="vertical"
        // On its handle a row follows at once, also a thumb that is quicker than the first frame.
        dragActivationDelay={0}
        dragActivationFailOffset={100}
        activeItemScale={1.03}
        inactiveItemOpacity={1}
      />
    </MoveRow>
  );
}

interface DragHandleProps {
  /** The name of the row. */
  of: string;
  width?: number;
}

/** For those who can't drag: what a screen reader offers, and the arrow keys. */
const MOVES = [
  { name: "up", label: "Move up", key: "ArrowUp", step: -1 },
  { name: "down", label: "Move down", key: "ArrowDown", step: 1 },
] as const;

export function DragHandle({ of, width = touchTarget }: DragHandleProps): ReactNode {
  const moveRow = useContext(MoveRow);
  const row = useContext(RowKey);
  return (
    <Sortable.Handle>
      <View
        accessible
        accessibilityLabel={`Move ${of}`}
        accessibilityActions={MOVES}
        onAccessibilityAction={({ nativeEvent: { actionName } }) => {
          const chosen = MOVES.find(({ name }) => name === actionName);
          if (chosen) moveRow(row, chosen.step);
        }}
        tabIndex={0}
        onKeyDown={(event) => {
          const pressed = MOVES.find(({ key }) => key === event.nativeEvent.key);
          if (!pressed) return;
          event.preventDefault();
          moveRow(row, pressed.step);
        }}
        style={[styles.handle, { width }]}
      >
        <AppIcon name="reorder-three-outline" color={colors.placeholder} />
      </View>
    </Sortable.Handle>
  );
}

const styles = StyleSheet.create({
  handle: { height: touchTarget, alignItems: "center", justifyContent: "center" },
});
