/*
 * Turns the browser's state into one screen, and holds no state of its own. The last trail entry
 * picks the page by its `scenarioId`, unless a search text is set, which puts the results in the
 * page's place. Presses go out through the handlers in the state, and the screen changes once a
 * new trail or query comes back in. Groups such as all topics or an order's topics are shaped like
 * topics, so that one handler can open them and one tree can draw them.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import {
  HOME_SCENARIO,
  INITIAL_PAGE,
  ORDER_SCENARIOS,
  POPULAR_TOPICS_SCENARIO,
  SUGGESTED_SCENARIOS,
  YOUR_ORDERS,
} from "@/foundation/constants";
import type { ScenarioRecord } from "@/foundation/records/topic";
import { spacing } from "@/foundation/theme/tokens";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { OrangeBanner } from "@/foundation/ui/marks/CustomBanner";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import type { KnowledgeBaseState, TrailEntry } from "../knowledgeState";
import { firstOrderText, getOrderNameToRender } from "../orders";
import { areTopicsUnread, getIfSuggestedScenario } from "../topics";
import { IssueTree } from "./IssueTree";
import { suggestedTopicIconXml } from "./icons";
import { MoreOrdersButton } from "./orderCards";
import { BreadCrumb, NoMatchingTopics, ScenarioHeading, ScenarioItem } from "./scenarioParts";

/** The topic browser. The last entry of the trail is the page that it shows. */
export function ScenarioSelection(state: KnowledgeBaseState) {
  const { breadCrumb, searchQuery, suggestedScenarios } = state;
  // Undefined for an empty trail, in which case no page is drawn below.
  const page = breadCrumb.at(-1);
  // Takes the place of the whole browser, search bar and back button included, so that nothing of
  // the former page can be pressed during the update.
  if (state.updatingScenario) {
    return <ContentLoader rows={9} />;
  }
  // The trail's length decides what stands above the page: with one entry there is no way back to
  // show, and from the third entry on the search bar is gone.
  return (
    <View style={styles.browser}>
      {getIfSuggestedScenario(suggestedScenarios, page) && (
        <SuggestionBanner text="Suggested Topic" />
      )}
      {breadCrumb.length !== 1 && (
        <BreadCrumb breadCrumb={breadCrumb} onPressBackButton={state.onPressBackButton} />
      )}
      {breadCrumb.length < 3 && (
        <SearchBar
          placeholder="Search Topics"
          searchQuery={searchQuery}
          setSearchQuery={state.setSearchQuery}
        />
      )}
      {areTopicsUnread(state) && <LoadFailure />}
      {searchQuery ? (
        <SearchResults
          data={state.searchResults}
          isIncomplete={areTopicsUnread(state)}
          onPressSearchResultItem={state.onPressSearchResultItem}
        />
      ) : (
        page && <Page state={state} page={page} />
      )}
    </View>
  );
}

function SuggestionBanner({ text }: { text: string }) {
  return (
    <View style={styles.banner}>
      <OrangeBanner text={text} icon={suggestedTopicIconXml} />
    </View>
  );
}

interface SearchResultsProps {
  data: ScenarioRecord[];
  /** Some could not be loaded: that none is found says nothing. */
  isIncomplete?: boolean;
  onPressSearchResultItem: (topic: ScenarioRecord) => void;
}

export function SearchResults({ data, isIncomplete, onPressSearchResultItem }: SearchResultsProps) {
  // With topics unread, the load failure that the browser shows above the results is the whole
  // answer; "no matches" would claim too much.
  if (!data.length) return isIncomplete ? null : <NoMatchingTopics />;
  // "handled" lets the first tap reach a row while the search keyboard is open; otherwise that tap
  // would only close the keyboard.
  return (
    <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.results}>
      {data.map((topic) => (
        <ScenarioItem
          key={topic.scenarioId}
          scenarioText={topic.scenarioName ?? ""}
          showIcon
          onPress={() => onPressSearchResultItem(topic)}
        />
      ))}
    </ScrollView>
  );
}

/** The pages that gather topics. */
const groupsOf = (state: KnowledgeBaseState) => ({
  home: {
    scenarioName: "Browse all topics",
    scenarioId: HOME_SCENARIO,
    children: state.allScenarios,
  },
  suggested: {
    scenarioName: "Suggested Topics",
    scenarioId: SUGGESTED_SCENARIOS,
    children: state.suggestedScenarios,
  },
  popular: {
    scenarioName: "Popular Topics",
    scenarioId: POPULAR_TOPICS_SCENARIO,
    children: state.agentFavouritesScenarios,
  },
  ofOrder: {
    scenarioName: "Order Topics",
    scenarioId: ORDER_SCENARIOS,
    children: state.orderTopics,
  },
  orders: { scenarioName: "Your Orders", scenarioId: YOUR_ORDERS },
});

interface PageProps {
  state: KnowledgeBaseState;
  page: TrailEntry;
}

function Page({ state, page }: PageProps) {
  const { onPressScenarioItem, conversationOrderDetails, breadCrumb } = state;
  // Built anew from the state at each render. A group that is pressed is handed on as it is at
  // that moment, its children included.
  const { home, suggested, popular, ofOrder, orders } = groupsOf(state);
  // The values at hand are not those of another order, which the agent may have picked on the way.
  const picked = breadCrumb.find(({ orderId }) => orderId)?.orderId;
  // Without a picked order the linked order's values hold. With "A1" linked and "A2" picked this
  // is true, and `tree` passes no order values, so A2's topics never show those of A1. It is also
  // true when an order is picked and none is linked.
  const isOtherOrder = picked && picked !== (conversationOrderDetails || undefined)?.id;
  const tree = (scenario: ScenarioRecord, isSuggested = false) => (
    <IssueTree
      scenario={scenario}
      isSuggested={isSuggested}
      conversationDetails={state.conversationDetails}
      conversationOrderDetails={isOtherOrder ? undefined : state.orderValues}
      onPressScenarioItem={onPressScenarioItem}
      insertScenarioDataInEditor={state.insertScenarioDataInEditor}
    />
  );

  switch (page.scenarioId) {
    case INITIAL_PAGE:
      // Suggested and popular topics appear only when there are some, as their headings would
      // otherwise stand over nothing. The row for all topics is always there, so this page has a
      // way on even without them.
      return (
        <>
          {suggested.children.length > 0 && (
            <>
              <SuggestionBanner text="SUGGESTED TOPICS" />
              {tree(suggested, true)}
            </>
          )}
          {popular.children.length > 0 && (
            <>
              <ScenarioHeading value="POPULAR TOPICS" />
              {tree(popular)}
            </>
          )}
          <ScenarioHeading value="ALL TOPICS" />
          <ScenarioItem
            scenarioText={home.scenarioName}
            showIcon
            onPress={() => onPressScenarioItem(home)}
          />
        </>
      );

    case HOME_SCENARIO: {
      const { allOrdersCount, firstOrder } = state;
      // The heading needs at least one row below it. A known first order gives a row from a count
      // of 1. Without it the only row is "Previous Orders", which needs 2, so a count of 1 shows
      // neither heading nor row.
      const hasOrders = allOrdersCount > (firstOrder ? 0 : 1);
      return (
        <>
          {hasOrders && <ScenarioHeading value="ORDER TOPICS" />}
          <View>
            {hasOrders && firstOrder && (
              <ScenarioItem
                scenarioText={firstOrderText(firstOrder)}
                showIcon
                onPress={() => onPressScenarioItem(ofOrder)}
              />
            )}
            {allOrdersCount > 1 && (
              <ScenarioItem
                scenarioText="Previous Orders"
                showIcon
                onPress={() => onPressScenarioItem(orders)}
              />
            )}
          </View>
          <ScenarioHeading value="ALL TOPICS" />
          {tree(home)}
        </>
      );
    }

    case YOUR_ORDERS: {
      const openOrder = (orderId: string) => {
        // In place of the list: the way back leads past it.
        state.onPressBackButton();
        // The step back has to come before this press: the other way round, it would take away the
        // entry that was just opened. The topics are the same for each order; `orderId` is what
        // marks the entry, and `picked` above finds it there to tell whether the order values fit.
        onPressScenarioItem({ ...ofOrder, orderId });
      };
      // A row falls back from the order's name to its number, then to its `orderId`, and at last
      // to "#" with the record's id, so none is blank. Further pages are added at the end of this
      // list.
      return (
        <>
          <ScenarioHeading value="ALL ORDERS" />
          <View>
            {state.allOrdersDetails.map((order) => (
              <ScenarioItem
                key={order.id}
                scenarioText={getOrderNameToRender(order) || `#${order.id}`}
                showIcon
                onPress={() => openOrder(order.id)}
              />
            ))}
          </View>
          <MoreOrdersButton
            isFetchingOrders={state.isFetchingOrders}
            loadMoreOrders={state.loadMoreOrders}
          />
        </>
      );
    }

    default:
      // Real topics end up here, and so do the groups without a case of their own, such as an
      // order's topics. They are drawn from what the trail entry itself carries.
      return tree(page);
  }
}

/**
 * `flex-start` keeps the banner as wide as its text; by default it would stretch across the
 * column.
 */
const styles = StyleSheet.create({
  browser: { gap: spacing.sm, padding: spacing.md },
  banner: { alignSelf: "flex-start" },
  results: { maxHeight: 250 },
});
