/*
 * Lets a topic be picked, replaced or removed for a conversation, through three lists that take
 * turns in one place. The main list leads to the topics of an order, directly or by way of the
 * list of orders, and the back button returns to the main one. The search text lives in
 * topicsData, not here, so it is cleared on each switch and on choosing. Choosing and removing
 * both wait for the change before closing the modal.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { KnowledgeBaseState } from "@/customer/knowledge/knowledgeState";
import { firstOrderText, getOrderNameToRender } from "@/customer/knowledge/orders";
import { MoreOrdersButton } from "@/customer/knowledge/panel/orderCards";
import {
  NoMatchingTopics,
  ScenarioBackButton,
  ScenarioHeading,
  ScenarioItem,
} from "@/customer/knowledge/panel/scenarioParts";
import { areTopicsUnread } from "@/customer/knowledge/topics";
import type { ScenarioRecord } from "@/foundation/records/topic";
import { spacing } from "@/foundation/theme/tokens";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import { topicOf } from "./formRows";

interface TopicSelectionProps {
  topicsData: KnowledgeBaseState;
  closeModal: () => void;
}

type List = "main" | "topics of an order" | "orders";

/** Chooses the topic of a conversation. */
export function TopicSelection({ topicsData, closeModal }: TopicSelectionProps) {
  const { searchQuery, setSearchQuery } = topicsData;
  // Declared before the early return below, so the current list is remembered while the
  // placeholder shows. The placeholder also takes the topics off screen during an update, so a
  // second one cannot be pressed meanwhile.
  const [list, setList] = useState<List>("main");
  if (topicsData.loading || topicsData.updatingScenario) {
    return <ContentLoader rows={9} />;
  }

  // One search box serves topics and orders. Without the reset, an order number typed in "orders"
  // would still be the query when the topics appear.
  const show = (next: List) => {
    setSearchQuery("");
    setList(next);
  };
  const choose = async (topic: ScenarioRecord) => {
    // It would go on hiding the topics of the knowledge base, which shares it.
    setSearchQuery("");
    // Closing waits for the promise but does not look at what it resolves to; a rejection would
    // skip it.
    await topicsData.selectScenario(topic);
    closeModal();
  };
  // The key gives each list a fresh guard. A failed read is reported once here, above whichever
  // list is showing.
  return (
    <View>
      <View style={styles.top}>
        {list !== "main" && <ScenarioBackButton onPress={() => show("main")} />}
        <View style={styles.search}>
          <SearchBar
            placeholder={list === "orders" ? "Search Orders" : "Search Topics"}
            searchQuery={searchQuery}
            setSearchQuery={setSearchQuery}
          />
        </View>
      </View>
      {areTopicsUnread(topicsData) && <LoadFailure />}
      <DoubleTapGuard key={list}>
        {list === "main" && <MainList {...{ topicsData, closeModal, show, choose }} />}
        {list === "topics of an order" && (
          <Topics
            heading="ORDER TOPICS"
            topics={topicsData.orderTopics}
            isIncomplete={areTopicsUnread(topicsData)}
            choose={choose}
          />
        )}
        {list === "orders" && <Orders topicsData={topicsData} show={show} />}
      </DoubleTapGuard>
    </View>
  );
}

interface ListProps {
  topicsData: KnowledgeBaseState;
  show: (list: List) => void;
}

interface MainListProps extends ListProps {
  closeModal: () => void;
  choose: (topic: ScenarioRecord) => void;
}

/**
 * The order section depends on the count: 0 hides it, 1 offers the first order alone, and 2 or
 * more add "Previous Orders". firstOrder is checked separately, as the count can be above 0
 * without it.
 */
function MainList({ topicsData, closeModal, show, choose }: MainListProps) {
  const { allOrdersCount, firstOrder } = topicsData;
  const topic = topicOf(topicsData);
  const remove = async () => {
    await topicsData.removeScenario();
    closeModal();
  };
  return (
    <>
      {topic && (
        <>
          <ScenarioHeading value="SELECTED" />
          <ScenarioItem
            scenarioText={topic.scenarioName}
            showIcon
            iconName="close"
            onPress={remove}
          />
        </>
      )}
      {allOrdersCount > 0 && (
        <>
          <ScenarioHeading value="ORDER TOPICS" />
          {firstOrder && (
            <ScenarioItem
              scenarioText={firstOrderText(firstOrder)}
              showIcon
              onPress={() => show("topics of an order")}
            />
          )}
          {allOrdersCount > 1 && (
            <ScenarioItem scenarioText="Previous Orders" showIcon onPress={() => show("orders")} />
          )}
        </>
      )}
      <Topics
        heading="GENERAL TOPICS"
        topics={topicsData.generaltopics}
        isIncomplete={areTopicsUnread(topicsData)}
        choose={choose}
      />
    </>
  );
}

interface TopicsProps {
  heading: string;
  topics: ScenarioRecord[];
  isIncomplete: boolean;
  /**
   * Receives the whole record, not its id, since selectScenario is given the record.
   */
  choose: (topic: ScenarioRecord) => void;
}

/**
 * An empty list is called "no match" just when the topics were read in full. Otherwise the heading
 * stands alone, and the failure message from TopicSelection explains the gap.
 */
function Topics({ heading, topics, isIncomplete, choose }: TopicsProps) {
  return (
    <>
      <ScenarioHeading value={heading} />
      {!topics.length && !isIncomplete && <NoMatchingTopics />}
      {topics.map((topic) => (
        <ScenarioItem
          key={topic.scenarioId}
          scenarioText={topic.scenarioName ?? ""}
          showIcon
          onPress={() => choose(topic)}
        />
      ))}
    </>
  );
}

/** Every order leads to the same topics. */
function Orders({ topicsData, show }: ListProps) {
  // filteredOrders counts just while there is a query; an empty one shows all loaded orders. An
  // order without a usable name is listed by id, so id 12 reads "#12".
  const { searchQuery, filteredOrders, allOrdersDetails } = topicsData;
  return (
    <>
      <ScenarioHeading value="ALL ORDERS" />
      {(searchQuery ? filteredOrders : allOrdersDetails).map((order) => (
        <ScenarioItem
          key={order.id}
          scenarioText={getOrderNameToRender(order) || `#${order.id}`}
          showIcon
          onPress={() => show("topics of an order")}
        />
      ))}
      <MoreOrdersButton {...topicsData} />
    </>
  );
}

const styles = StyleSheet.create({
  top: { flexDirection: "row", alignItems: "center", gap: spacing.xs },
  search: { flex: 1 },
});
