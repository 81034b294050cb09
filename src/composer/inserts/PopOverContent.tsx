/*
 * Shows the popover of choices while the agent types behind "%", "@" or "/". The active key comes
 * from the store, `choicesFor` makes its list and `findChoices` narrows it by the search. A chosen
 * row sends its payload to the composer through the store. A quick action that has values then
 * opens a second level in the same popover; other choices clear the key and close it.
 */
import { useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View, type ViewInstance } from "react-native";
import { shallowEqual } from "react-redux";
import { INSTA_ACTIONS } from "@/foundation/constants";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { PickerList } from "@/foundation/ui/lists/PickerList";
import { Popover } from "@/foundation/ui/overlays/Popover";
import { idle, type LoadState } from "@/store/asyncAction";
import { setSpecialKeyData } from "@/store/conversations/conversationsSlice";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import type { RootState } from "@/store/store";
import { tagsLoad } from "@/store/tags/tagsSlice";
import { ChoiceHeader, ChoiceRow } from "./choiceParts";
import { type Choice, choiceSources, choicesFor, findChoices } from "./choices";
import { insertInComposer, type SpecialKeyData } from "./embedPayload";
import type { QuickActionKey } from "./quickActions";
import type { TokenSource } from "./tokens";
import { useSpecialKey } from "./useSpecialKey";

const LINE_HEIGHT = 22;

/** Where the values of the quick actions come from. */
const VALUE_LOADS: Partial<Record<QuickActionKey, (state: RootState) => LoadState>> = {
  [INSTA_ACTIONS.TAG]: tagsLoad,
  // Targets already in the store count as idle, whatever state their request is in.
  [INSTA_ACTIONS.HTTP_TARGET]: ({ auth }) =>
    auth.httpTargets.length ? idle : auth.getAllHttpTargets,
};

interface PopOverContentProps extends TokenSource {
  isNewConversation?: boolean;
  /** The text is as high as the screen, so the popover stands at the caret and not above it all. */
  isFull: boolean;
  closePopover: () => void;
}

/** The choices for a typed "%", "@" or "/". It is laid over the editor's text, at which it points. */
export function PopOverContent(props: PopOverContentProps) {
  const key = useSpecialKey();
  return key && <Choices key={`${key.keyType}${key.index}`} {...props} {...key} />;
}

function Choices({
  searchQuery,
  isFull,
  closePopover,
  ...situation
}: PopOverContentProps & SpecialKeyData) {
  const dispatch = useAppDispatch();
  // `choiceSources` builds a new object on each call, so without `shallowEqual` every change of
  // the store would render the list again.
  const state = useAppSelector(choiceSources, shallowEqual);
  const caretTop = useAppSelector(({ editorStates }) => editorStates.editorTopBound);
  const window = useWindowDimensions();
  const anchor = useRef<ViewInstance>(null);
  const [textHeight, setTextHeight] = useState(0);
  /** `leftBehind` was typed for the second level, and does not filter the first. */
  const [{ step, leftBehind }, setLevel] = useState<{ step?: QuickActionKey; leftBehind?: string }>(
    {},
  );

  const load = useStartupLoad((all) => (step && VALUE_LOADS[step]?.(all)) ?? idle);
  const { title = "", choices = [] } = choicesFor(state, { ...situation, step }) ?? {};
  // Going back from the tags with "vi" typed lists the whole first level; typing on to "vip"
  // differs from `leftBehind` and filters again.
  const found = findChoices(choices, searchQuery === leftBehind ? "" : searchQuery);
  // A quick action without any values keeps its way back.
  const isOpen = found.length > 0 || (step !== undefined && !searchQuery);
  const hasHeader = situation.keyType !== "@";
  const rowHeight = touchTarget + StyleSheet.hairlineWidth;
  // An empty list keeps the height of two rows. A long one stops at a quarter of the window, so at
  // 200 in a window 800 high.
  const listHeight = Math.min((found.length || 2) * rowHeight, window.height / 4);

  const close = () => {
    dispatch(setSpecialKeyData(""));
    closePopover();
  };
  // The payload must go out before `close` clears the key. The composer replaces the key and its
  // search at the position it still holds; with the key gone, the text would land at the caret and
  // "%sho" would stay in front of it.
  const insertinEditor = (choice: Choice) => {
    dispatch(insertInComposer(situation.conversationDetails.id, choice.payload));
    // A choice with a step carries "clearsearch", which turns "/ta" into "/" and leaves the key
    // active, so further typing filters the values.
    if (choice.step) setLevel({ step: choice.step });
    else close();
  };
  // The layer takes no touches, so the text beneath stays within reach. `collapsable={false}`
  // keeps the empty anchor a native view on Android, where it could otherwise be flattened away
  // and not be measured.
  return (
    <View
      pointerEvents="none"
      onLayout={({ nativeEvent }) => setTextHeight(nativeEvent.layout.height)}
      style={StyleSheet.absoluteFill}
    >
      <View
        ref={anchor}
        collapsable={false}
        style={isFull ? { top: caretTop, height: LINE_HEIGHT } : styles.fill}
      />
      <Popover
        isOpen={isOpen}
        onClose={close}
        anchor={anchor}
        anchorPlace={`${textHeight} ${caretTop}`}
        label={title}
        side={isFull ? "below" : "above"}
        offset={isFull ? spacing.xs : 0}
        width={window.width - 2 * spacing.sm}
        height={listHeight + (hasHeader ? touchTarget : 0)}
      >
        {hasHeader && (
          <ChoiceHeader
            title={title}
            onBack={step && (() => setLevel({ leftBehind: searchQuery }))}
            onClose={close}
          />
        )}
        <PickerList
          key={title}
          items={found}
          keyOf={({ id }) => id}
          query={searchQuery}
          load={load}
          renderRow={(choice) => <ChoiceRow {...choice} onPress={() => insertinEditor(choice)} />}
        />
      </Popover>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
