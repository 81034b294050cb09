import { StyleSheet, View } from "react-native";
import { capitalize } from "@/foundation/people";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { Text } from "@/foundation/ui/Text";
import { ASSIST_STATE } from "@/services/assistant/vocabulary";
import type { AssistData } from "../assistData";
import { discardIconXml, globeIconXml, insertIconXml, voiceSparkIconXml } from "../icons";
import { GROUND, LINE } from "./colors";
import {
  HintInput,
  MessageActionButtons,
  OptionsButton,
  PromptOption,
  SupportiveAction,
} from "./parts/buttons";
import { Loader } from "./parts/Loader";
import { ErrorContainer, GenericResponseBanner, SourcesBanner } from "./parts/notices";
import { ContactReasonContainer, ResponseContainer } from "./parts/texts";

const { IDLE, COMPLETED } = ASSIST_STATE;

interface Section {
  assist: AssistData;
}

export function PromptSection({ assist }: Section) {
  const { instructState, instructError, instructSourcesData } = assist;
  if (instructState === IDLE) {
    if (instructError)
      return <ErrorContainer errorText={instructError} onPress={assist.retryInstructResponse} />;
    return (
      <View style={[styles.section, styles.start]}>
        <View style={styles.hints}>
          {assist.instructOptions.map((hint) => (
            <PromptOption key={hint} item={hint} onPress={assist.getInstructResponseWithOption} />
          ))}
        </View>
        <HintInput onPress={assist.openPromptInputModal} onClose={assist.discardInstructResponse} />
      </View>
    );
  }
  const isCompleted = instructState === COMPLETED;
  return (
    <View style={styles.section}>
      {assist.instructOptionsLoading && (
        <Loader loadingText="Loading prompts for this conversation" />
      )}
      {!isCompleted && <Loader loadingText="Generating reply" />}
      <ContactReasonContainer
        textValue={assist.instructContactReason}
        isCompleted={assist.instructContactReasonState === COMPLETED}
      />
      {instructSourcesData.length > 0 && (
        <SourcesBanner sources={instructSourcesData} onPress={assist.fetchSourcesDetails} />
      )}
      {isCompleted && <OptionsSelection assist={assist} />}
      <View style={styles.card}>
        <ResponseContainer textValue={assist.instructData} isCompleted={isCompleted} />
        {isCompleted && (
          <MessageActionButtons
            onSend={assist.sendResponseAsMessage}
            onInsert={assist.insertInEditor}
            onEdit={assist.openInstructEditModal}
            onDiscard={assist.discardInstructResponse}
          />
        )}
      </View>
    </View>
  );
}

export function SuggestReplySection({ assist }: Section) {
  const { draftResponseState, draftResponseError, draftSourcesData } = assist;
  const isIdle = draftResponseState === IDLE;
  if (isIdle && draftResponseError)
    return <ErrorContainer errorText={draftResponseError} onPress={assist.retryDraftResponse} />;
  const isCompleted = draftResponseState === COMPLETED;
  return (
    <View style={styles.section}>
      {!isCompleted && <Loader loadingText="Generating reply" />}
      <ContactReasonContainer
        textValue={capitalize(assist.contactReasonData)}
        isCompleted={assist.contactReasonState === COMPLETED}
      />
      {assist.isDraftResponseGeneric && <GenericResponseBanner />}
      {draftSourcesData.length > 0 && (
        <SourcesBanner sources={draftSourcesData} onPress={assist.fetchSourcesDetails} />
      )}
      {isCompleted && <OptionsSelection assist={assist} />}
      {!isIdle && (
        <View style={styles.card}>
          <ResponseContainer textValue={assist.draftResponseData} isCompleted={isCompleted} />
          {isCompleted && <DraftActions assist={assist} />}
        </View>
      )}
    </View>
  );
}

function DraftActions({ assist }: Section) {
  return (
    <>
      <View>
        {assist.requestedData.length > 0 && (
          <SupportiveAction
            textValue="Already have the requested details? "
            buttonText="Regenerate"
            onPress={assist.fetchDraftResponseForRequestedInfo}
          />
        )}
        <SupportiveAction
          textValue="Not happy with this reply? "
          buttonText="Add a Hint"
          onPress={assist.openPromptInputModal}
        />
      </View>
      <MessageActionButtons
        onSend={assist.sendResponseAsMessage}
        onInsert={assist.insertInEditor}
        onEdit={assist.openDraftEditModal}
        onDiscard={assist.discardDraftResponse}
      />
    </>
  );
}

export function SummarizeSection({ assist }: Section) {
  const { summaryState, summaryData, summaryError } = assist;
  if (summaryError && summaryState === IDLE)
    return <ErrorContainer errorText={summaryError} onPress={assist.summarizeConversation} />;
  const isCompleted = summaryState === COMPLETED;
  return (
    <View style={styles.section}>
      {isCompleted ? (
        <Text size={13}>Here's the summary of this conversation</Text>
      ) : (
        <Loader loadingText="Generating summary of this conversation" />
      )}
      {summaryData !== "" && (
        <View style={styles.card}>
          <Text size={13}>{summaryData}</Text>
          {isCompleted && (
            <View style={styles.buttons}>
              <GenericVmButton
                title="Insert as Private Note"
                buttonStyle="outlined"
                iconLeft={insertIconXml}
                onPress={assist.insertInEditor}
              />
              <GenericVmButton
                title="Discard"
                buttonStyle="outlined"
                iconLeft={discardIconXml}
                iconSize={18}
                onPress={assist.discardSummary}
              />
            </View>
          )}
        </View>
      )}
    </View>
  );
}

/** The language and the tone in which a reply is reworked. */
function OptionsSelection({ assist }: Section) {
  const { languageModalData, tonesModalData } = assist;
  return (
    <View style={styles.options}>
      <OptionsButton
        label="Language"
        icon={voiceSparkIconXml}
        selectedValue={assist.selectedLanguage}
        onPress={languageModalData.openModal}
        isModalVisible={languageModalData.isModalOpen}
      />
      <OptionsButton
        label="Tone"
        icon={globeIconXml}
        selectedValue={assist.selectedTone}
        onPress={tonesModalData.openModal}
        isModalVisible={tonesModalData.isModalOpen}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: spacing.sm, padding: spacing.sm, backgroundColor: GROUND },
  start: { backgroundColor: colors.background },
  hints: { flexDirection: "row", flexWrap: "wrap", columnGap: 6 },
  options: { flexDirection: "row", marginVertical: -spacing.xs },
  card: {
    gap: spacing.sm,
    padding: spacing.sm,
    borderWidth: 1,
    borderColor: LINE,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  buttons: { flexDirection: "row", flexWrap: "wrap", gap: spacing.sm },
});
