import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { recolor } from "@/foundation/icons/recolor";
import { capitalize } from "@/foundation/people";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { Text } from "@/foundation/ui/Text";
import { ASSIST_STATE } from "@/services/assistant/vocabulary";
import type { AssistData } from "../assistData";
import { isReply } from "../flows/draftFlow";
import {
  discardIconXml,
  globeIconXml,
  insertIconXml,
  retryIconXml,
  voiceSparkIconXml,
} from "../icons";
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
      <Reply
        assist={assist}
        text={assist.instructData}
        error={instructError}
        isCompleted={isCompleted}
        wayOut="Retry, or discard this and choose another hint."
        onRetry={assist.retryInstructResponse}
        onDiscard={assist.discardInstructResponse}
      >
        <MessageActionButtons
          onSend={assist.sendResponseAsMessage}
          onInsert={assist.insertInEditor}
          onEdit={assist.openInstructEditModal}
          onDiscard={assist.discardInstructResponse}
        />
      </Reply>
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
      {!isIdle && (
        <Reply
          assist={assist}
          text={assist.draftResponseData}
          error={draftResponseError}
          isCompleted={isCompleted}
          wayOut="Retry, or write one from a hint under Prompt."
          onRetry={assist.retryDraftResponse}
          onDiscard={assist.discardDraftResponse}
        >
          <DraftActions assist={assist} />
        </Reply>
      )}
    </View>
  );
}

interface ReplyProps extends Section {
  text: string;
  /** Why a rework has left the text as it was. */
  error: string;
  isCompleted: boolean;
  /** What the agent can do where the service has no reply. */
  wayOut: string;
  onRetry: () => void;
  onDiscard: () => void;
  /** What can be done with the finished reply. */
  children: ReactNode;
}

function Reply(props: ReplyProps) {
  const { assist, text, error, isCompleted, children } = props;
  if (isCompleted && !isReply(text)) {
    return (
      <View style={styles.card}>
        <Text size={13} accessibilityLiveRegion="polite">
          There is no reply. {props.wayOut}
        </Text>
        <View style={styles.buttons}>
          <GenericVmButton
            title="Retry"
            buttonStyle="outlined"
            iconLeft={recolor(retryIconXml, "#004E96", colors.icon)}
            onPress={props.onRetry}
          />
          <DiscardButton onPress={props.onDiscard} />
        </View>
      </View>
    );
  }
  return (
    <>
      {isCompleted && error !== "" && <ErrorContainer errorText={error} onPress={props.onRetry} />}
      {isCompleted && <OptionsSelection assist={assist} />}
      <View style={styles.card}>
        <ResponseContainer textValue={text} isCompleted={isCompleted} />
        {isCompleted && children}
      </View>
    </>
  );
}

function DiscardButton({ onPress }: { onPress: () => void }) {
  return (
    <GenericVmButton
      title="Discard"
      buttonStyle="outlined"
      iconLeft={discardIconXml}
      iconSize={18}
      onPress={onPress}
    />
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
              <DiscardButton onPress={assist.discardSummary} />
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
