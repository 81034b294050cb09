/*
 * Loads the topics of a conversation's brand, keeps them with the search text and the trail in one
 * observable value, and changes the conversation's topic. `load` asks for the catalogue, the
 * favourites and the order side by side and notes in `unread` what failed, so that a later call
 * asks again. Changes of the topic run through `changes`, which raises `updatingScenario`
 * meanwhile, and reach the conversation by the host's `showTopic`. Loads and topic changes each
 * have their own turns, which keep late answers out.
 */
import { insertInComposer } from "@/composer/inserts/embedPayload";
import { getBrandIdAndDetails } from "@/foundation/brands/brands";
import { createTurns } from "@/foundation/newestRequest";
import { createObservable, type ReadonlyObservable } from "@/foundation/observable";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderSuccessToast } from "@/foundation/toasts";
import { Conversation } from "@/services/models/conversation";
import type { StoreApi } from "@/store/store";
import { type Change, catchUp, createChanges } from "./changes";
import {
  type KnowledgePart,
  missed,
  type TopicOperations,
  type TopicsData,
} from "./knowledgeState";
import type { ConversationOrder } from "./linked/conversationOrder";
import { getAgentFavoriteScenarios, getAllScenarios } from "./scenarioServices";
import { filterScenariosByRules, getMembers, getVisibleAgentFavourites } from "./topics";
import { FIRST_TRAIL, trailTo } from "./trail";

export type ConversationTopic = Pick<ConversationRecord, "scenarioId" | "scenarioName">;

/** The open conversation, as far as the knowledge base needs it. */
interface KnowledgeHost extends StoreApi {
  /**
   * A function, so that code which has waited can read the record as it is by then.
   */
  conversationDetails: () => ConversationRecord;
  /** The topics that are shown hang on it. */
  order: ConversationOrder;
  /** Shows a topic that the service has accepted. */
  showTopic: (topic: ConversationTopic) => void;
}

/** The topics of a brand beside one open conversation. It outlives the panels that show it. */
export class KnowledgeBase implements ReadonlyObservable<TopicsData> {
  private readonly data = createObservable<TopicsData>({
    loading: true,
    unread: [],
    allScenarios: [],
    agentFavouritesScenarios: [],
    searchQuery: "",
    breadCrumb: FIRST_TRAIL,
    updatingScenario: false,
  });
  private readonly host: KnowledgeHost;
  private readonly changes = createChanges<"updatingScenario">((flag, isRunning) =>
    this.set({ [flag]: isRunning }),
  );
  /**
   * True while a load is on its way and after one that left nothing unread. A failure or another
   * customer sets it back, which opens `load` again.
   */
  private isAskedFor = false;
  private readonly loadTurns = createTurns();
  private readonly topicTurns = createTurns();

  constructor(host: KnowledgeHost) {
    this.host = host;
  }

  get = (): TopicsData => this.data.get();

  subscribe = (listener: () => void): (() => void) => this.data.subscribe(listener);

  /** Loads everything, the order too, once. After an outage the next call asks again. */
  async load(): Promise<void> {
    // A call during a running load returns at once and does not wait for it. An order that became
    // unread after a complete load gets past this line too.
    if (this.isAskedFor && !this.host.order.get().isOrderUnread) return;
    this.isAskedFor = true;
    this.set({ loading: true });
    const isNewest = this.loadTurns();
    const unread = new Set<KnowledgePart>();
    // The requests inside catch their own failures. This catch is for whatever else throws on the
    // way: `topics` is then undefined, its spread adds nothing, and the topics from before stay.
    const topics = await this.loadTopics(unread).catch(missed(unread, "topics"));
    // A load overtaken by a newer one must leave `isAskedFor` and the data alone, as they may
    // belong to another customer by now.
    if (!isNewest()) return;
    this.isAskedFor = !unread.size;
    this.set({ ...topics, loading: false, unread: [...unread] });
  }

  /** The conversation has gone to another customer: nothing of the orders before may stay. */
  async changeCustomer(): Promise<void> {
    // Before the first load there are none.
    if (!this.isAskedFor && this.get().loading) return;
    // Comes before any wait, so the old orders do not stay on screen during the load. `isAskedFor`
    // must be false by then, or the guard in `load` would return.
    this.host.order.forget();
    this.isAskedFor = false;
    await this.load();
  }

  /** One of the customer's orders has been changed. */
  refreshOrder(): Promise<void> {
    return this.host.order.refresh();
  }

  readonly operations: TopicOperations = {
    setSearchQuery: (searchQuery) => this.set({ searchQuery }),

    onPressScenarioItem: (entry) => this.set({ breadCrumb: [...this.get().breadCrumb, entry] }),
    onPressBackButton: () => this.keepTrail(this.get().breadCrumb.length - 1),
    onPressHomeButton: () => this.keepTrail(1),
    onPressBreadCrumbItem: (index) => this.keepTrail(index + 1),
    onPressSearchResultItem: ({ scenarioId }) => {
      const { breadCrumb, allScenarios } = this.get();
      this.set({ searchQuery: "", breadCrumb: trailTo(breadCrumb, allScenarios, scenarioId) });
    },

    insertScenarioDataInEditor: (value) => {
      const { dispatch, conversationDetails } = this.host;
      dispatch(insertInComposer(conversationDetails().id, { embedType: "text", value }));
      renderSuccessToast({ description: "Topic content inserted in editor" });
    },

    selectScenario: ({ scenarioId, scenarioName = "" }) =>
      this.saveTopic({ scenarioId, scenarioName }, "Topic updated"),
    removeScenario: () => this.saveTopic({ scenarioId: "", scenarioName: "" }, "Topic removed"),
    catchUpTopic: () => this.catchUp(),
  };

  private set(fields: Partial<TopicsData>): void {
    this.data.set({ ...this.get(), ...fields });
  }

  /**
   * Shortens the trail but keeps its first entry. With three entries, back leaves two; with one,
   * nothing is set. Pressing the entry at index 1 keeps two.
   */
  private keepTrail(length: number): void {
    const { breadCrumb } = this.get();
    if (breadCrumb.length > 1) this.set({ breadCrumb: breadCrumb.slice(0, Math.max(1, length)) });
  }

  private saveTopic(topic: Required<ConversationTopic>, told: string): Change {
    return this.changes.run("updatingScenario", async () => {
      // Takes a turn without keeping it: a `catchUp` whose read is still on its way is then no
      // longer the newest and shows nothing.
      this.topicTurns();
      const { id } = this.host.conversationDetails();
      await Conversation.updateConversationScenario({ id, ...topic }).catch(async (failure) => {
        // Perhaps only the answer got lost.
        if ((await fetchTopic(id)).scenarioId !== topic.scenarioId) throw failure;
      });
      this.host.showTopic(topic);
      renderSuccessToast({ description: told });
    });
  }

  private catchUp(): Change {
    return this.changes.run("updatingScenario", async () => {
      const { conversationDetails, showTopic } = this.host;
      const isNewest = this.topicTurns();
      const { id, scenarioId: before = "" } = conversationDetails();
      await catchUp(fetchTopic(id), (stored) => {
        // Read afresh, as this may run after the change has ended. The stored topic is shown only
        // if no later turn was taken, the topic is still the one from the start, and the service
        // has a different one.
        const { scenarioId = "" } = conversationDetails();
        const isAsBefore = isNewest() && scenarioId === before;
        if (isAsBefore && stored.scenarioId !== scenarioId) showTopic(stored);
      });
    });
  }

  private async loadTopics(unread: Set<KnowledgePart>) {
    const { getState, conversationDetails, order } = this.host;
    const record = conversationDetails();
    const { auth, channels } = getState();
    const { brandId, brandDetails } = getBrandIdAndDetails(record, auth.config, channels);
    const [catalogue, favourites, topicsOrder] = await Promise.all([
      getAllScenarios(brandDetails, brandId).catch(missed(unread, "topics")),
      getAgentFavoriteScenarios(brandId).catch(missed(unread, "topics")),
      order.load(unread),
    ]);
    const { ORDER = [], HELPANDSUPPORT = [] } = catalogue?.LIVE ?? {};
    const orderProperties = topicsOrder?.values;
    // Without order values `scenariosData` is undefined, and the topics about orders are left out.
    const visible = await filterScenariosByRules({
      scenariosData: orderProperties && ORDER,
      orderProperties,
      creator: record.creator,
    });
    const allScenarios = [...visible, ...HELPANDSUPPORT].flatMap(getMembers);
    return {
      allScenarios,
      agentFavouritesScenarios: getVisibleAgentFavourites(allScenarios, favourites),
    };
  }
}

/** The topic of a conversation by now. Fails where the service does not tell. */
async function fetchTopic(conversationId: string): Promise<Required<ConversationTopic>> {
  // Absent fields become empty strings, the form in which a removal is saved, so the comparison in
  // `saveTopic` works for removals too.
  const stored = await Conversation.getConversationById(conversationId);
  if (!stored) throw new Error("The conversation is gone");
  return { scenarioId: stored.scenarioId ?? "", scenarioName: stored.scenarioName ?? "" };
}
