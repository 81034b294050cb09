/*
 * Draws the assistant's tab buttons and, at their end, one button that steps back. The open tab is
 * read from the assistant's observable state and changed through selectTab, where an empty id
 * stands for no open tab. The editor's focus and the visibility of the assistant belong to the app
 * store instead, so those changes go out as dispatched actions. On iOS the row also sits in a pan
 * gesture that blurs the editor.
 */
import type { ReactNode } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { GestureDetector, usePanGesture } from "react-native-gesture-handler";
import { scheduleOnRN } from "react-native-worklets";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppDispatch } from "@/store/hooks";
import { toggleAiAssist } from "@/store/screens/aiAssistSlice";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import type { Assistant } from "../flows/assistant";
import { PROMPT, SUGGEST_REPLY, SUMMARIZE } from "../tabs";
import { CHIP } from "./colors";
import { AssistButton } from "./parts/buttons";

/**
 * The order here is the order on screen.
 */
const TABS = [PROMPT, SUGGEST_REPLY, SUMMARIZE];

export function TabRow({ assistant }: { assistant: Assistant }) {
  const dispatch = useAppDispatch();
  const selectedTab = useObservable(assistant, (state) => state.selectedTab);
  const blurEditor = () => dispatch(blurEditorAction());
  // The last button works in two stages: with a tab open it clears the selection and the row
  // stays, with none open it switches the assistant off in the store. Its label and icon test the
  // same selectedTab as its press and have to change together with it.
  const row = (
    <View style={styles.row}>
      <View role="tablist" style={styles.tabs}>
        {TABS.map((tab) => (
          <AssistButton
            key={tab.id}
            data={tab}
            selectedTab={selectedTab}
            onPress={assistant.selectTab}
            blurEditor={blurEditor}
          />
        ))}
      </View>
      <Tappable
        accessibilityLabel={selectedTab ? "Collapse assistant" : "Hide assistant"}
        onPress={() => (selectedTab ? assistant.selectTab("") : dispatch(toggleAiAssist(false)))}
        style={styles.target}
      >
        <View style={styles.round}>
          <AppIcon name={selectedTab ? "chevron-down" : "close"} size={16} />
        </View>
      </Tappable>
    </View>
  );
  // Other platforms get the bare row, without a gesture detector around it.
  if (Platform.OS !== "ios") return row;
  return <PutsKeyboardAway blurEditor={blurEditor}>{row}</PutsKeyboardAway>;
}

interface PutsKeyboardAwayProps {
  blurEditor: () => void;
  children: ReactNode;
}

/** A drag downwards, as on a keyboard's own edge. */
function PutsKeyboardAway({ blurEditor, children }: PutsKeyboardAwayProps) {
  const pan = usePanGesture({
    onUpdate: ({ translationY }) => {
      "worklet";
      // The callback is a worklet on the UI thread while blurEditor dispatches to the store, so it
      // is scheduled on the React Native thread and not called directly. translationY counts from
      // the start of the drag and grows downwards: 12 blurs, -12 does nothing. Each further update
      // below the start schedules it again, so blurEditor must bear repeated calls.
      if (translationY > 0) scheduleOnRN(blurEditor);
    },
  });
  return <GestureDetector gesture={pan}>{children}</GestureDetector>;
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", paddingLeft: 6 },
  tabs: { flex: 1, flexDirection: "row", gap: spacing.xs },
  // Its empty side lies over the end of the tabs: they just fit on the smallest phones.
  target: {
    marginLeft: -spacing.sm,
    width: touchTarget,
    height: touchTarget,
    alignItems: "center",
    justifyContent: "center",
  },
  round: {
    width: 28,
    height: 28,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 14,
    backgroundColor: CHIP,
  },
});
