import { createContext, useContext, useEffect, useReducer } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import { Animated } from "@/foundation/ui/animated";
import { useShieldOnClose } from "@/foundation/ui/overlays/TapShield";
import { scrollsUpAndDown } from "@/foundation/ui/scrollsUpAndDown";
import type { RowActions } from "../actions/rowActions";
import { rowChoices } from "../actions/rowChoices";
import type { ConversationMap, InboxConversation } from "../conversationMap";
import { ConversationCard } from "../row/ConversationCard";
import { followPull, onTouch, type RowSwipes } from "./rowSwipes";
import { LeftSwipeActions, RightSwipeActions } from "./SwipeActions";
import { LEFT_ACTIONS, RIGHT_ACTIONS } from "./swipedPlaces";

/** What all rows of a list share; it stays the same. */
export interface RowSurroundings {
  map: ConversationMap;
  actions: RowActions;
  swipes: RowSwipes;
}

/**
 * The list reuses its rows. Whatever shows the conversation takes it from here, so that another one
 * draws that alone: the machinery of swiping would cost as much again.
 */
const Item = createContext<InboxConversation>({ id: "" });

interface InboxRowProps extends RowSurroundings {
  item: InboxConversation;
}

/** A conversation of the inbox with its actions behind it. */
export function InboxRow({ item, map, actions, swipes }: InboxRowProps) {
  return (
    <Item value={item}>
      <SwipeableRow map={map} actions={actions} swipes={swipes} />
    </Item>
  );
}

function SwipeableRow({ map, actions, swipes }: RowSurroundings) {
  // Most rows are never swiped: their actions come with the first move.
  const [{ drawn, drops }, follow] = useReducer(followPull, { drops: 0 });
  const close = () => swipes.close(follow);
  return (
    <View {...onTouch(() => swipes.touch(follow))} style={[scrollsUpAndDown, styles.row]}>
      {drawn && (
        <>
          <View style={[styles.actions, styles.left]}>
            <Actions side={LeftSwipeActions} actions={actions} close={close} />
          </View>
          <View style={[styles.actions, styles.right]}>
            <Actions side={RightSwipeActions} actions={actions} close={close} />
          </View>
        </>
      )}
      {/* Without its pull a view stays wherever that has moved it: another one takes its place. */}
      <Animated.View key={drops} style={drawn?.style}>
        <Card map={map} actions={actions} onReuse={() => swipes.reuse(follow)} />
        {drawn?.isOpen && <Cover close={close} />}
      </Animated.View>
    </View>
  );
}

/** A tap on the row that stands open closes it, and opens no conversation. */
function Cover({ close }: { close: () => void }) {
  useShieldOnClose();
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={close} style={StyleSheet.absoluteFill} />
  );
}

interface ActionsProps {
  side: typeof LeftSwipeActions;
  actions: RowActions;
  close: () => void;
}

function Actions({ side: Side, ...rest }: ActionsProps) {
  return <Side item={useContext(Item)} {...rest} />;
}

interface CardProps {
  map: ConversationMap;
  actions: RowActions;
  /** The row goes to another conversation, whose actions nobody has asked for. */
  onReuse: () => void;
}

function Card({ map, actions, onReuse }: CardProps) {
  const item = useContext(Item);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each other conversation is a new use
  useEffect(() => onReuse, [item.id, onReuse]);
  return (
    <ConversationCard
      item={item}
      choices={Object.values(rowChoices(item, actions)).flat()}
      setconversationData={map.update}
      setConversationAsRead={actions.setConversationAsRead}
    />
  );
}

const styles = StyleSheet.create({
  row: { overflow: "hidden" },
  actions: { position: "absolute", top: 0, bottom: 0, flexDirection: "row" },
  left: { left: 0, width: LEFT_ACTIONS },
  right: { right: 0, width: RIGHT_ACTIONS },
});
