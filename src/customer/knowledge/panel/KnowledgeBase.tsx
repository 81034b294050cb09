/*
 * Puts a fixed heading over one of three bodies: a hint when there is no state, a loader while the
 * topics load, or else the topic browser, which gets the whole state as its props.
 */
import { View } from "react-native";
import { KNOWLEDGE_BASE_WIDGET } from "@/foundation/constants";
import { EmptyState, WidgetContainer, WidgetHeading } from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import type { KnowledgeBaseState } from "../knowledgeState";
import { ScenarioSelection } from "./ScenarioSelection";

/** The topics of a brand, to read and to put into the reply. */
export function KnowledgeBase({ topicsData }: { topicsData?: KnowledgeBaseState }) {
  const draw = () => {
    // Comes first, as `loading` can be read only from a state that is there.
    if (!topicsData) return <EmptyState heading="Topics show beside a conversation." />;
    return (
      <WidgetContainer>
        {topicsData.loading ? <ContentLoader /> : <ScenarioSelection {...topicsData} />}
      </WidgetContainer>
    );
  };
  return (
    <View>
      <WidgetHeading value={KNOWLEDGE_BASE_WIDGET} />
      {draw()}
    </View>
  );
}
