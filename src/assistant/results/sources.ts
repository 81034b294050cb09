import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ScenarioGroups, ScenarioRecord } from "@/foundation/records/topic";
import type { AssistSource } from "@/services/assistant/assistStreamEvent";
import { Conversation } from "@/services/models/conversation";

/** A topic that a reply was based on. */
export interface FaqSource extends ScenarioRecord {
  /** The names of the topics above it and its own, joined by " > ". */
  scenarioJourneyName?: string;
}

interface SourceRecords {
  conversationsList: ConversationRecord[];
  faqsList: FaqSource[];
}

/** The topic with the way to it, wherever it stands in a tree. */
export function findScenarioById(
  list: ScenarioRecord[] = [],
  id: string,
  path = "",
): FaqSource | null {
  for (const topic of list) {
    const name = topic.scenarioName ?? "";
    const scenarioJourneyName = path ? `${path} > ${name}` : name;
    if (topic.scenarioId === id) return { ...topic, scenarioJourneyName };
    const found = findScenarioById(topic.children, id, scenarioJourneyName);
    if (found) return found;
  }
  return null;
}

/** What a reply was based on, without what is gone by now. */
export async function loadSources(
  sources: AssistSource[],
  topics: ScenarioGroups = {},
): Promise<SourceRecords> {
  const idsOf = (kind: string) => sources.filter(({ type }) => type === kind).map(({ id }) => id);
  const conversations = await Promise.all(
    idsOf("conversation").map((id) => Conversation.getConversationById(id)),
  );
  const faqs = idsOf("faq").map(
    (id) => findScenarioById(topics.HELPANDSUPPORT, id) ?? findScenarioById(topics.ORDER, id),
  );
  return {
    conversationsList: conversations.filter((found) => found !== null),
    faqsList: faqs.filter((found) => found !== null),
  };
}
