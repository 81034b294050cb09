/*
 * Builds the body of each tab from the assistant's observable state: a reply written from a hint,
 * a drafted reply and a summary. The two replies share Reply, which picks its part of the state by
 * name and leads it from the loader over the growing text to a finished card with actions. Presses
 * go back as calls on the assistant or, for sending and inserting, to helpers that take the
 * assistant and the name of the result. No section keeps state of its own.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { capitalize } from "@/foundation/people";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Text } from "@/foundation/ui/Text";
import { ASSIST_STATE } from "@/services/assistant/vocabulary";
import { type Assistant, CHOICES, type ReplyName } from "../flows/assistant";
import { isReply } from "../flows/draftFlow";
import { discardIconXml, globeIconXml, insertIconXml, voiceSparkIconXml } from "../icons";
import { insertInEditor, sendResponseAsMessage } from "../results/sendAndInsert";
import { GROUND, LINE } from "./colors";
import {
  HintInput,
  MessageActionButtons,
  OptionsButton,
  PromptOption,
  RetryButton,
  SupportiveAction,
} from "./parts/buttons";
import { Loader } from "./parts/Loader";
import { ErrorContainer, GenericResponseBanner, SourcesBanner } from "./parts/notices";
import { ContactReasonContainer, ResponseContainer } from "./parts/texts";

const { IDLE, COMPLETED } = ASSIST_STATE;

interface SectionProps {
  assistant: Assistant;
}

export function PromptSection({ assistant }: SectionProps) {
  // Two parts of the state feed this tab: instruct is the reply being written, hints are the
  // suggestions it can start from.
  const { state, contactReason } = useObservable(assistant, ({ instruct }) => instruct);
  // Each hint is its own key in the list below, so the options have to differ from one another.
  const { options, isLoading } = useObservable(assistant, ({ hints }) => hints);
  // Only the idle state offers the hints and the field; COMPLETED goes on to Reply like the states
  // before it. The hooks stand above this return because they must run in the same order on every
  // render.
  if (state === IDLE) {
    return (
      <View style={[styles.section, styles.start]}>
        <View style={styles.hints}>
          {options.map((hint) => (
            <PromptOption key={hint} item={hint} onPress={assistant.writeFrom} />
          ))}
        </View>
        <HintInput
          onPress={() => assistant.openOverlay("hint", "instruct")}
          onClose={() => assistant.discard("instruct")}
        />
      </View>
    );
  }
  return (
    <View style={styles.section}>
      {isLoading && <Loader loadingText="Loading prompts for this conversation" />}
      <Reply
        assistant={assistant}
        name="instruct"
        contactReason={contactReason}
        wayOut="Retry, or discard this and choose another hint."
      />
    </View>
  );
}

export function SuggestReplySection({ assistant }: SectionProps) {
  // The whole draft is taken, since the tab needs its contact reason, its generic mark and its
  // requested data, while Reply reads the text and the progress for itself.
  const draft = useObservable(assistant, (state) => state.draft);
  // The links are passed as children, which Reply draws only under a finished reply. "Regenerate"
  // appears when the draft lists requested data, and reworks it as info_received. "Add a Hint"
  // opens the same overlay as the prompt tab, with "draft" as the reply it is for.
  return (
    <View style={styles.section}>
      <Reply
        assistant={assistant}
        name="draft"
        contactReason={capitalize(draft.contactReason)}
        notice={draft.isGeneric && <GenericResponseBanner />}
        wayOut="Retry, or write one from a hint under Prompt."
      >
        <View>
          {draft.requestedData.length > 0 && (
            <SupportiveAction
              textValue="Already have the requested details? "
              buttonText="Regenerate"
              onPress={() => assistant.rework("draft", { type: "info_received" })}
            />
          )}
          <SupportiveAction
            textValue="Not happy with this reply? "
            buttonText="Add a Hint"
            onPress={() => assistant.openOverlay("hint", "draft")}
          />
        </View>
      </Reply>
    </View>
  );
}

interface ReplyProps extends SectionProps {
  /**
   * Both the key into the assistant's state and the argument of each action, which keeps what is
   * shown and what is acted on in the same flow.
   */
  name: ReplyName;
  contactReason: string;
  /**
   * Stands below the contact reason at every stage of the reply. A value of false draws nothing.
   */
  notice?: ReactNode;
  /** What the agent can do where the service has no reply. */
  wayOut: string;
  /** What else can be done with the finished reply. */
  children?: ReactNode;
}

function Reply({ assistant, name, contactReason, notice, wayOut, children }: ReplyProps) {
  const reply = useObservable(assistant, (state) => state[name]);
  const { text, error, sources } = reply;
  // Every state but COMPLETED counts as still being written. The contact reason has a state of its
  // own and may lose its cursor earlier, but a finished reply ends that cursor in any case.
  const isCompleted = reply.state === COMPLETED;
  // Used by the card without a reply and by the error strip, which are never shown together.
  const retry = () => assistant.retry(name);
  const discard = () => assistant.discard(name);
  // Unfinished, there is the loader and the text so far, with no actions. Finished with a text
  // that isReply refuses, a card offers the way out with Retry and Discard. Finished with a reply,
  // the options and actions appear. If an error is set as well, its strip stands above them and
  // the earlier text can still be sent, inserted or edited.
  return (
    <>
      {!isCompleted && <Loader loadingText="Generating reply" />}
      <ContactReasonContainer
        textValue={contactReason}
        isCompleted={isCompleted || reply.contactReasonState === COMPLETED}
      />
      {notice}
      {sources.length > 0 && (
        <SourcesBanner sources={sources} onPress={() => assistant.openOverlay("sources", name)} />
      )}
      {isCompleted && !isReply(text) ? (
        <View style={styles.card}>
          <Text size={13} accessibilityLiveRegion="polite">
            There is no reply. {wayOut}
          </Text>
          <View style={styles.buttons}>
            <RetryButton onPress={retry} />
            <DiscardButton onPress={discard} />
          </View>
        </View>
      ) : (
        <>
          {/* Why a rework has left the text as it was. */}
          {isCompleted && error !== "" && <ErrorContainer errorText={error} onPress={retry} />}
          {isCompleted && <OptionsSelection assistant={assistant} name={name} />}
          <View style={styles.card}>
            <ResponseContainer textValue={text} isCompleted={isCompleted} />
            {isCompleted && (
              <>
                {children}
                <MessageActionButtons
                  onSend={() => sendResponseAsMessage(assistant, name)}
                  onInsert={() => insertInEditor(assistant, name)}
                  onEdit={() => assistant.openOverlay("edit", name)}
                  onDiscard={discard}
                />
              </>
            )}
          </View>
        </>
      )}
    </>
  );
}

/**
 * Shared by the card without a reply and by the summary; a finished reply has its discard among
 * MessageActionButtons.
 */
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

export function SummarizeSection({ assistant }: SectionProps) {
  const { state, text } = useObservable(assistant, ({ summary }) => summary);
  // The text is shown as soon as there is some, but inserting and discarding wait for this, so
  // half a summary cannot be put into the editor from here. A finished summary with empty text
  // shows the heading line alone.
  const isCompleted = state === COMPLETED;
  return (
    <View style={styles.section}>
      {isCompleted ? (
        <Text size={13}>Here's the summary of this conversation</Text>
      ) : (
        <Loader loadingText="Generating summary of this conversation" />
      )}
      {text !== "" && (
        <View style={styles.card}>
          <Text size={13}>{text}</Text>
          {isCompleted && (
            <View style={styles.buttons}>
              <GenericVmButton
                title="Insert as Private Note"
                buttonStyle="outlined"
                iconLeft={insertIconXml}
                onPress={() => insertInEditor(assistant, "summary")}
              />
              <DiscardButton onPress={() => assistant.discard("summary")} />
            </View>
          )}
        </View>
      )}
    </View>
  );
}

interface OptionsSelectionProps extends SectionProps {
  name: ReplyName;
}

/** The language and the tone in which a reply is reworked. */
function OptionsSelection({ assistant, name }: OptionsSelectionProps) {
  // Read without a selector, because the two chosen values and the open overlay are all needed.
  const state = useObservable(assistant);
  // Makes the props that differ between the two buttons. CHOICES leads from the type to the field
  // holding the selection, so choice("tone") reads state[CHOICES.tone], opens the "tone" overlay
  // for this reply and counts as open while the overlay's kind is "tone".
  const choice = (type: "language" | "tone") => ({
    selectedValue: state[CHOICES[type]],
    onPress: () => assistant.openOverlay(type, name),
    isModalVisible: state.overlay?.kind === type,
  });
  return (
    <View style={styles.options}>
      <OptionsButton label="Language" icon={voiceSparkIconXml} {...choice("language")} />
      <OptionsButton label="Tone" icon={globeIconXml} {...choice("tone")} />
    </View>
  );
}

/**
 * start has to follow section in the style array, as the later background wins over GROUND. The
 * negative margin of options draws that row closer to its neighbours than the gap of the section
 * would.
 */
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
