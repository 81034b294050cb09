/*
 * Draws the assistant's box: the row of tabs, the open tab's content in a scroller of limited
 * height, and the overlays beside it. The selected tab picks a section and the name of a flow from
 * one table; that flow's state decides whether the section or an error with a retry is shown, and
 * whether the scroller follows growing text.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { ASSIST_STATE } from "@/services/assistant/vocabulary";
import type { Assistant } from "../flows/assistant";
import type { AssistTab } from "../tabs";
import { LINE } from "./colors";
import { GrowingScroller } from "./GrowingScroller";
import { Overlays } from "./Overlays";
import { ErrorContainer } from "./parts/notices";
import { PromptSection, SuggestReplySection, SummarizeSection } from "./sections";
import { TabRow } from "./TabRow";

const MAX_HEIGHT = 400;
/** Of the screen: the messages above stay readable beside the reply to them. */
const MAX_SHARE = 0.4;

/**
 * The name is used both to read the flow from the assistant's state and to retry it, so it must be
 * a key that both accept. The const assertion keeps the names literal for that.
 */
const SECTIONS = {
  PROMPT: { Section: PromptSection, name: "instruct" },
  SUGGEST_REPLY: { Section: SuggestReplySection, name: "draft" },
  SUMMARIZE: { Section: SummarizeSection, name: "summary" },
} as const;

/** The assistant above the composer: a row of tabs, and what the open one has to say. */
export function AssistPanel({ assistant }: { assistant: Assistant }) {
  // An empty string means that no tab is open, which leaves just the row.
  const selectedTab = useObservable(assistant, (state) => state.selectedTab);
  return (
    <>
      <View role="region" aria-label="AI assistant" style={styles.box}>
        {/* The row moves as the panel opens or closes, and something else is under the finger. */}
        <DoubleTapGuard appearance={selectedTab !== ""} style={styles.yielding}>
          <TabRow assistant={assistant} />
          {selectedTab && <OpenTab key={selectedTab} assistant={assistant} tab={selectedTab} />}
        </DoubleTapGuard>
      </View>
      <Overlays assistant={assistant} />
    </>
  );
}

/**
 * Keyed by its tab above, so a switch mounts it anew and the scroller starts without the last
 * tab's position or its memory of growing.
 */
function OpenTab({ assistant, tab }: { assistant: Assistant; tab: AssistTab["id"] }) {
  const { Section, name } = SECTIONS[tab];
  // An error takes the section's place only while the flow is idle; a retry that sets the flow
  // streaming brings the section back.
  const flow = useObservable(assistant, (state) => state[name]);
  // Read through the hook so that the limit follows a rotation. A height of 800 gives 320; from
  // 1000 upwards MAX_HEIGHT caps it at 400.
  const { height } = useWindowDimensions();
  return (
    <>
      <View style={styles.line} />
      <GrowingScroller
        maxHeight={Math.min(MAX_HEIGHT, height * MAX_SHARE)}
        isGrowing={flow.state === ASSIST_STATE.STREAMING}
      >
        {flow.state === ASSIST_STATE.IDLE && flow.error ? (
          <ErrorContainer errorText={flow.error} onPress={() => assistant.retry(name)} />
        ) : (
          <Section assistant={assistant} />
        )}
      </GrowingScroller>
    </>
  );
}

const styles = StyleSheet.create({
  box: {
    flexShrink: 1,
    marginHorizontal: spacing.sm,
    marginVertical: spacing.xs,
    borderWidth: 1,
    borderColor: LINE,
    borderRadius: radii.md,
    backgroundColor: colors.background,
    overflow: "hidden",
  },
  yielding: { flexShrink: 1 },
  line: { height: 1, backgroundColor: LINE },
});
