/*
 * Shows the conversations and FAQs behind a suggested reply, under a fixed heading. The caller
 * owns the loading and passes its outcome in as props; nothing is fetched or kept here. While
 * loading is true a spinner stands in for both lists, and after that each list goes through Group,
 * which vanishes when its list is empty. A pressed conversation is handed back whole to the
 * caller, whereas an FAQ is a card with its text and no press handler.
 */
import type { ReactNode } from "react";
import { ScrollView, StyleSheet, useWindowDimensions, View } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import { CompactListItem } from "@/foundation/ui/widgets/CompactListItem";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { MessageHtml } from "@/timeline/html/MessageHtml";
import type { FaqSource } from "../results/sources";
import { LINE } from "./colors";

interface SourcesListProps {
  conversationsList?: ConversationRecord[];
  faqsList?: FaqSource[];
  loading: boolean;
  /**
   * Independent of loading: the failure notice stands above the spinner or the lists, so entries
   * that did arrive still show beneath it.
   */
  hasFailed?: boolean;
  onPressSingleConversation: (conversation: ConversationRecord) => void;
}

export function SourcesList({
  conversationsList = [],
  faqsList = [],
  loading,
  hasFailed,
  onPressSingleConversation,
}: SourcesListProps) {
  // Taken from the hook so that the cap on the scrolling part follows a rotation: a window 800
  // high allows 400, one turned to 360 allows 180.
  const { height } = useWindowDimensions();
  return (
    <View style={styles.content}>
      <Text size={20} weight={600} color={colors.heading} accessibilityRole="header">
        AI used these sources to suggest the reply
      </Text>
      {hasFailed && <LoadFailure />}
      {loading ? (
        <Spinner />
      ) : (
        <ScrollView style={{ maxHeight: height / 2 }} contentContainerStyle={styles.groups}>
          <Group heading="Conversations">
            {conversationsList.map((conversation) => (
              <CompactListItem
                key={conversation.id}
                item={conversation}
                onPress={() => onPressSingleConversation(conversation)}
              />
            ))}
          </Group>
          <Group heading="FAQs">
            {faqsList.map((topic) => (
              <FaqItem key={topic.scenarioId} item={topic} />
            ))}
          </Group>
        </ScrollView>
      )}
    </View>
  );
}

/**
 * The children have to be an array, which a mapped list is even without entries. Its length
 * decides about the heading, so an empty list leaves no bare title.
 */
function Group({ heading, children }: { heading: string; children: ReactNode[] }) {
  if (!children.length) return null;
  return (
    <View style={styles.group}>
      <Text size="md" weight={500} color={colors.heading} accessibilityRole="header">
        {heading}
      </Text>
      {children}
    </View>
  );
}

/**
 * An empty scenarioName counts as absent, and the title then takes scenarioJourneyName.
 */
function FaqItem({ item }: { item: FaqSource }) {
  return (
    <View style={styles.card}>
      <Text weight={500} color={colors.heading}>
        FAQ: {item.scenarioName || item.scenarioJourneyName}
      </Text>
      <MessageHtml html={item.responseText} whenCut={<Text>…</Text>} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: {
    flexShrink: 1,
    gap: spacing.lg,
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.lg,
  },
  groups: { gap: spacing.lg },
  group: { gap: spacing.sm },
  card: {
    gap: spacing.xs,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: LINE,
    borderRadius: radii.md,
  },
});
