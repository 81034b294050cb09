import type { ReactNode } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { GestureDetector, usePanGesture } from "react-native-gesture-handler";
import { scheduleOnRN } from "react-native-worklets";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import type { AssistData } from "../assistData";
import { PROMPT, SUGGEST_REPLY, SUMMARIZE } from "../tabs";
import { CHIP } from "./colors";
import { AssistButton } from "./parts/buttons";

const TABS = [PROMPT, SUGGEST_REPLY, SUMMARIZE];

export function TabRow({ assist }: { assist: AssistData }) {
  const { selectedTab, isAssistOpen, setSelectedTab, blurEditor } = assist;
  const row = (
    <View style={styles.row}>
      <View role="tablist" style={styles.tabs}>
        {TABS.map((tab) => (
          <AssistButton
            key={tab.id}
            data={tab}
            selectedTab={selectedTab}
            onPress={setSelectedTab}
            blurEditor={blurEditor}
          />
        ))}
      </View>
      <Tappable
        accessibilityLabel={isAssistOpen ? "Collapse assistant" : "Hide assistant"}
        onPress={isAssistOpen ? assist.onPressArrowButton : assist.hideAiAssist}
        style={styles.target}
      >
        <View style={styles.round}>
          <AppIcon name={isAssistOpen ? "chevron-down" : "close"} size={16} />
        </View>
      </Tappable>
    </View>
  );
  if (Platform.OS !== "ios") return row;
  return <PutsKeyboardAway blurEditor={blurEditor}>{row}</PutsKeyboardAway>;
}

/** A drag downwards, as on a keyboard's own edge. */
function PutsKeyboardAway({
  blurEditor,
  children,
}: Pick<AssistData, "blurEditor"> & { children: ReactNode }) {
  const pan = usePanGesture({
    onUpdate: ({ translationY }) => {
      "worklet";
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
