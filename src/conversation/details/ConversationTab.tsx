/*
 * Renders the recorded data of a conversation as rows: assignee, team and tags first, then the
 * eligible forms with their attributes. Values come from two store entries, one for the
 * conversation and one for its customer, and each row's group name decides which applies. A press
 * takes one of three ways: assignment and tags are handed over through the conversation's state,
 * picker rows open a dialog held here, and other attributes go to the attribute editor. Until the
 * conversation's own properties have arrived or failed, a loader stands in for all of it.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { AttributeEditModal } from "@/customer/attributes/editor/AttributeEditModal";
import { isUnseen } from "@/customer/attributes/profileAttribute";
import { useEditAttribute } from "@/customer/attributes/useEditAttribute";
import type { KnowledgeBaseState } from "@/customer/knowledge/knowledgeState";
import { suggestedTopicIconXml } from "@/customer/knowledge/panel/icons";
import { KnowledgeBase } from "@/customer/knowledge/panel/KnowledgeBase";
import { ASSIGNMENT_TYPE_TEAMS, ASSIGNMENT_TYPE_USERS } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { renderErrorToast } from "@/foundation/toasts";
import { Divider } from "@/foundation/ui/Divider";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { OrangeBanner } from "@/foundation/ui/marks/CustomBanner";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { Text } from "@/foundation/ui/Text";
import { Attribute } from "@/foundation/ui/widgets/attributeRows";
import { HeadingBase, LoadFailure } from "@/foundation/ui/widgets/parts";
import { idle } from "@/store/asyncAction";
import { formsLoad } from "@/store/catalogue/catalogue";
import { useAppSelector } from "@/store/hooks";
import { customerIdOf } from "@/store/properties/creator";
import { areUnseen } from "@/store/properties/propertyCaches";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { WidgetsLoader } from "@/timeline/MessageList";
import { refreshProperties } from "../live/properties";
import type { OpenConversation } from "../openConversation";
import { type Absence, type FormRow, formRows, type Owned, type PickerKind } from "./formRows";
import { emptyMarkXml, filledMarkXml, personIconXml, teamIconXml } from "./icons";
import { OrderSelection } from "./OrderSelection";
import { ProductSelection } from "./ProductSelection";
import { TagsRow } from "./TagsRow";
import { TopicSelection } from "./TopicSelection";
import { useDetails } from "./useDetails";

interface ConversationTabProps {
  conversation: OpenConversation;
  topicsData: KnowledgeBaseState;
}

/** What is recorded about the open conversation. After a refused close it marks what is missing. */
export function ConversationTab({ conversation, topicsData }: ConversationTabProps) {
  const details = useDetails(conversation);
  // Set by setConversationStatus when a close is refused for missing fields; formRows receives it
  // for every form.
  const showError = useObservable(conversation, (state) => state.showError);
  const editing = useEditAttribute();
  const valuesOf = useValues(conversation);
  // Compared by identity and not by kind: each opening is a new object, so a topic dialog opened
  // twice counts as two, and a late close from the first leaves the second alone.
  const [opened, setOpened] = useState<Opened>();
  const record = useObservable(conversation, (state) => state.conversationDetails);
  // Decides only about the spinner and the failure note. The forms themselves come from
  // useDetails, so those already known stay visible while a load runs.
  const forms = useStartupLoad((state) => formsLoad(state, record) ?? idle);
  const absenceOf = (attribute: Owned): Absence | undefined => {
    const values = valuesOf(attribute);
    // Values that have been seen yield no absence, even where their entry carries an error by now;
    // the rows then go on showing them.
    if (!areUnseen(values)) return undefined;
    // An entry that does not exist yet has no error either, and so reads as loading.
    return values?.error ? "Could not be loaded" : "Loading...";
  };
  // Looks at the error alone, unlike absenceOf, so a failure is also retried where older values
  // are still on screen. One call refreshes for both owners.
  useRetry(
    OWNERS.some((owner) => valuesOf(owner)?.error),
    () => void refreshProperties(conversation),
  );
  // This return has to stay below the other hooks: React needs the same hooks in the same order on
  // each render, and no hook may follow it.
  if (!useHasAnswer(conversation.id)) return <WidgetsLoader loaderText="Loading forms..." />;

  const open = (kind: Opened["kind"]) => {
    // What an outage has kept away is needed now.
    conversation.knowledgeBase.load();
    // Only the data that the chosen dialog works with is caught up on; the product dialog and the
    // knowledge base get by with the load above.
    if (kind === "topic") topicsData.catchUpTopic();
    if (kind === "order") topicsData.catchUpOrder();
    setOpened({ kind });
  };
  // Opens nothing in this component. It names the action and its kind, users or teams, in the
  // conversation's state.
  const assign = (assignmentTypeModal: string) =>
    conversation.set({ activeActionType: "assign", assignmentTypeModal });
  // A picker is checked first, so its dialog opens even while the attribute's value is absent. Any
  // other attribute needs its value, since the editor would otherwise start from one that nobody
  // has seen.
  const onPress = ({ picker, attribute }: FormRow) => {
    if (picker) open(picker);
    else if (isUnseen(attribute, valuesOf(attribute))) {
      // The press is answered with an error and a fresh request instead of the editor; the agent
      // can press again once the values are there.
      renderErrorToast();
      refreshProperties(conversation);
    } else editing.onPressAttribute(attribute);
  };
  // These details come with topicsData and go to the attribute editor, whereas the forms' load
  // above uses the record in the conversation's state.
  const { suggestedScenarios, conversationDetails } = topicsData;
  return (
    <View style={styles.tab}>
      <Attribute
        isEditable
        keyName="Assignee"
        keyValue={details.assignedAgentName}
        iconName={personIconXml}
        onPress={() => assign(ASSIGNMENT_TYPE_USERS)}
      />
      <Attribute
        isEditable
        keyName="Team"
        keyValue={details.assignedTeamName}
        iconName={teamIconXml}
        onPress={() => assign(ASSIGNMENT_TYPE_TEAMS)}
      />
      <TagsRow
        tags={details.selectedTags}
        onPress={() => conversation.set({ activeActionType: "tag" })}
      />
      {suggestedScenarios.length > 0 && (
        <View style={styles.banner}>
          <OrangeBanner
            text={`${suggestedScenarios.length} suggested topics`}
            icon={suggestedTopicIconXml}
            onPressBanner={() => open("knowledge base")}
          />
        </View>
      )}
      {forms.isLoading && <Spinner />}
      {(forms.hasFailed || OWNERS.some((owner) => absenceOf(owner) === "Could not be loaded")) && (
        <View style={styles.failure}>
          <LoadFailure />
        </View>
      )}
      {details.eligibleForms.map((form) => (
        <View key={form.formId}>
          <Divider />
          <View style={styles.heading}>
            <HeadingBase value={(form.name ?? "").toUpperCase()} />
            {form.description ? (
              <Text size="xs" color={colors.textMuted}>
                {form.description}
              </Text>
            ) : null}
          </View>
          {formRows(form, details, topicsData, showError, absenceOf).map((row) => (
            <Attribute
              key={row.attribute.propertyName}
              isEditable
              keyName={row.keyName}
              keyValue={row.keyValue}
              showError={row.showError}
              iconName={row.isFilled ? filledMarkXml : emptyMarkXml}
              onPress={() => onPress(row)}
              onLongPress={row.picker ? undefined : () => editing.onPressCopyAction(row.attribute)}
            />
          ))}
        </View>
      ))}
      {editing.attributeEditModalVisible && editing.selectedProperty && (
        <AttributeEditModal
          modalVisible
          closeModal={editing.closeAttributeEditModal}
          selectedProperty={editing.selectedProperty}
          conversationDetails={conversationDetails}
        />
      )}
      {opened && (
        <OpenedDialog
          {...opened}
          topicsData={topicsData}
          // A save that ends late must not close what the agent has opened since.
          closeModal={() => setOpened((current) => (current === opened ? undefined : current))}
        />
      )}
    </View>
  );
}

/** One opening of a dialog: each starts afresh. */
interface Opened {
  /**
   * The picker kinds come from the form rows; the knowledge base is added here because the banner
   * of suggested topics opens it, not a row.
   */
  kind: PickerKind | "knowledge base";
}

interface OpenedDialogProps extends Opened {
  topicsData: KnowledgeBaseState;
  closeModal: () => void;
}

/**
 * Topic and order selections share closeModal with their frame and can thus end the dialog
 * themselves. The knowledge base is given none and is closed through its frame.
 */
function OpenedDialog({ kind, topicsData, closeModal }: OpenedDialogProps) {
  switch (kind) {
    case "topic":
      return (
        <GenericModal isOpen header="Select a Topic" onClose={closeModal}>
          <TopicSelection topicsData={topicsData} closeModal={closeModal} />
        </GenericModal>
      );
    case "order":
      return (
        <GenericModal isOpen header="Select an Order" onClose={closeModal}>
          <OrderSelection topicsData={topicsData} closeModal={closeModal} />
        </GenericModal>
      );
    case "product":
      // Gets no GenericModal here, but takes the open state and the close handler itself.
      return <ProductSelection isOpen topicsData={topicsData} onClose={closeModal} />;
    case "knowledge base":
      return (
        <GenericModal isOpen onClose={closeModal}>
          <KnowledgeBase topicsData={topicsData} />
        </GenericModal>
      );
  }
}

/** Stays true once it is: a later load must not take an open editor away. */
function useHasAnswer(conversationId: string): boolean {
  // A failure counts as an answer too. Without that, the loader would hide the failure note for as
  // long as the properties could not be loaded.
  const hasValues = useAppSelector(({ conversationAttributes }) => {
    const entry = conversationAttributes[conversationId];
    return !areUnseen(entry) || Boolean(entry?.error);
  });
  const [hadValues, setHadValues] = useState(hasValues);
  // Setting state while rendering makes React render again at once. The check of hadValues lets it
  // happen a single time, which keeps this from looping.
  if (hasValues && !hadValues) setHadValues(true);
  // With values first there and then unseen again during a reload, hasValues turns false but
  // hadValues holds the answer at true.
  return hasValues || hadValues;
}

/** An attribute of the conversation, and one of its customer. */
const OWNERS: Owned[] = [{ groupName: "Conversation Data" }, {}];

/** The values among which an attribute has its own, as the store keeps them. */
function useValues(conversation: OpenConversation) {
  // Both entries are read on each render, whichever owner is asked for later, because hooks cannot
  // be called from within the returned function.
  const own = useAppSelector((state) => state.conversationAttributes[conversation.id]);
  const customerId = useObservable(conversation, (state) =>
    customerIdOf(state.conversationDetails),
  );
  const customer = useAppSelector((state) => state.creatorProperties[customerId ?? ""]);
  // Where there is nobody, nothing is to come.
  return ({ groupName }: Owned) =>
    groupName === "Conversation Data" ? own : customerId ? customer : idle;
}

const styles = StyleSheet.create({
  tab: { paddingVertical: spacing.sm },
  failure: { paddingHorizontal: spacing.md },
  banner: { alignSelf: "flex-start", paddingHorizontal: spacing.md, paddingBottom: spacing.md },
  heading: {
    gap: spacing.xxs,
    paddingHorizontal: spacing.md,
    paddingTop: spacing.lg,
    paddingBottom: spacing.xs,
  },
});
