/*
 * Draws one topic from the top down: its internal note, its reply text with the customer's and the
 * order's values filled in, and a row for each child. A press on a child goes back to the caller,
 * which decides what to show next; nothing is kept here. Groups of topics are drawn the same way,
 * with just their children.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ScenarioRecord } from "@/foundation/records/topic";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Divider } from "@/foundation/ui/Divider";
import { Text } from "@/foundation/ui/Text";
import { MessageHtml } from "@/timeline/html/MessageHtml";
import type { TopicOperations } from "../knowledgeState";
import { getFormattedScenarioDesc } from "../topicText";
import { InsertButton, InternalNote, ScenarioItem } from "./scenarioParts";

interface IssueTreeProps
  extends Pick<TopicOperations, "onPressScenarioItem" | "insertScenarioDataInEditor"> {
  scenario: ScenarioRecord;
  conversationDetails?: Partial<ConversationRecord>;
  /** The values for the order's tokens, by property name. */
  conversationOrderDetails?: object;
  /**
   * Changes only the colour of the child rows.
   */
  isSuggested?: boolean;
}

/** One topic: what agents should know, its text, and the topics below it. */
export function IssueTree({
  scenario,
  conversationDetails,
  conversationOrderDetails,
  isSuggested = false,
  onPressScenarioItem,
  insertScenarioDataInEditor,
}: IssueTreeProps) {
  const { responseText, internalNotes, children = [] } = scenario;
  // Formatted once, for display and for insertion alike, so that what lands in the editor is what
  // the agent has read. The insert button comes only with a text that has no topics below it.
  const text = getFormattedScenarioDesc(
    responseText,
    conversationDetails?.creator,
    conversationOrderDetails,
  );
  return (
    <View style={styles.topic}>
      {internalNotes ? <InternalNote note={internalNotes} /> : null}
      {text ? (
        <>
          <ScrollView nestedScrollEnabled style={styles.text}>
            <MessageHtml html={text} whenCut={<Text>…</Text>} />
          </ScrollView>
          <Divider />
        </>
      ) : null}
      {children.length > 0 && (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.below}>
          {children.map((child) => (
            <ScenarioItem
              key={child.scenarioId}
              scenarioText={child.scenarioName ?? ""}
              showIcon
              color={isSuggested ? colors.warningText : colors.text}
              onPress={() => onPressScenarioItem(child)}
            />
          ))}
        </ScrollView>
      )}
      {text && !children.length ? (
        <InsertButton onPress={() => insertScenarioDataInEditor(text)} />
      ) : null}
    </View>
  );
}

/**
 * Both heights are limits: a longer text or list scrolls within its own box, and
 * `nestedScrollEnabled` lets it do so inside another scroller on Android.
 */
const styles = StyleSheet.create({
  topic: { gap: spacing.sm },
  text: { maxHeight: 300 },
  below: { maxHeight: 150 },
});
