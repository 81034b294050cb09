import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { ModalList } from "@/foundation/ui/lists/ModalList";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { ASSIST_STATE } from "@/services/assistant/vocabulary";
import type { AssistData } from "../assistData";
import { PROMPT, SUGGEST_REPLY, SUMMARIZE } from "../tabs";
import { LINE } from "./colors";
import { GrowingScroller } from "./GrowingScroller";
import { ModalTextInput } from "./ModalTextInput";
import { SourcesList } from "./SourcesList";
import { PromptSection, SuggestReplySection, SummarizeSection } from "./sections";
import { TabRow } from "./TabRow";

/** A lower screen gives it less: the composer below must stay in reach. */
const MAX_HEIGHT = 400;

const sections = {
  [PROMPT.id]: { Section: PromptSection, state: "instructState" },
  [SUGGEST_REPLY.id]: { Section: SuggestReplySection, state: "draftResponseState" },
  [SUMMARIZE.id]: { Section: SummarizeSection, state: "summaryState" },
} as const;

/** The assistant above the composer: a row of tabs, and what the open one has to say. */
export function AssistPanel({ assist }: { assist: AssistData }) {
  const { selectedTab } = assist;
  const open = selectedTab && sections[selectedTab];
  return (
    <>
      <View role="region" aria-label="AI assistant" style={styles.box}>
        {/* The row moves as the panel opens or closes, and something else is under the finger. */}
        <DoubleTapGuard appearance={assist.isAssistOpen} style={styles.yielding}>
          <TabRow assist={assist} />
          {open && (
            <>
              <View style={styles.line} />
              <GrowingScroller
                key={selectedTab}
                maxHeight={MAX_HEIGHT}
                isGrowing={assist[open.state] === ASSIST_STATE.STREAMING}
              >
                <open.Section assist={assist} />
              </GrowingScroller>
            </>
          )}
        </DoubleTapGuard>
      </View>
      <Dialogs assist={assist} />
      <Sheets assist={assist} />
    </>
  );
}

function Dialogs({ assist }: { assist: AssistData }) {
  const edit = { heading: "Edit", buttonOnexText: "Cancel", buttonTwoText: "Done" };
  return (
    <>
      {assist.isPromptInputModalOpen && (
        <ModalTextInput
          isOpen
          multiline
          heading="Enter 1-2 line prompt for AI"
          value={assist.promptInput}
          onChangeText={assist.onPromptInputChange}
          onClose={assist.closePromptInputModal}
          buttonOnexText="Cancel"
          buttonOneOnPress={assist.closePromptInputModal}
          buttonTwoText="Generate"
          buttonTwoOnPress={assist.onSavePromptInpput}
        />
      )}
      {assist.isDraftEditModalOpen && (
        <ModalTextInput
          {...edit}
          isOpen
          multiline
          value={assist.draftResponseData}
          onChangeText={assist.onEditDraftResponse}
          onClose={assist.closeDraftEditModal}
          buttonOneOnPress={assist.closeDraftEditModal}
          buttonTwoOnPress={assist.closeDraftEditModal}
        />
      )}
      {assist.isInstructEditModalOpen && (
        <ModalTextInput
          {...edit}
          isOpen
          multiline
          value={assist.instructData}
          onChangeText={assist.onEditInstructResponse}
          onClose={assist.closeInstructEditModal}
          buttonOneOnPress={assist.closeInstructEditModal}
          buttonTwoOnPress={assist.closeInstructEditModal}
        />
      )}
    </>
  );
}

function Sheets({ assist }: { assist: AssistData }) {
  const { languageModalData, tonesModalData, sourcesModalData } = assist;
  return (
    <>
      <ModalList
        heading="Select Language"
        isOpen={languageModalData.isModalOpen}
        onClose={languageModalData.closeModal}
        listData={assist.languageData}
      />
      <ModalList
        heading="Select Tone"
        isOpen={tonesModalData.isModalOpen}
        onClose={tonesModalData.closeModal}
        listData={assist.tonesData}
      />
      <BottomSheet
        label="Sources"
        isOpen={sourcesModalData.isModalOpen}
        onClose={sourcesModalData.closeModal}
        backgroundColor={colors.background}
      >
        <SourcesList
          loading={assist.conversationsLoading}
          hasFailed={assist.haveSourcesFailed}
          conversationsList={assist.conversationsList}
          faqsList={assist.faqsList}
          onPressSingleConversation={assist.onPressSingleConversation}
        />
      </BottomSheet>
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
