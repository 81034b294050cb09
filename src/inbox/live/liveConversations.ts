import type { ConversationRecord } from "@/foundation/records/conversation";
import { takeNewer } from "@/foundation/takeNewer";
import { Conversation } from "@/services/models/conversation";
import type { ConversationMap, InboxConversation } from "../conversationMap";

type Change = (conversation: InboxConversation) => Partial<InboxConversation>;
type Listener = (conversation: InboxConversation) => void;

/** A conversation that has been asked for. */
interface Arrival {
  /** What has happened to it since, for one that the map had not yet. */
  changes: Change[];
  listeners: Listener[];
}

/** One act of a colleague is several events, which come within this time. */
const BURST_MS = 50;

/**
 * The inbox's conversations as live events see and change them: those in the map, and those that the
 * service is asked for because an event was about them.
 */
export class LiveConversations {
  private readonly map: ConversationMap;
  /** Changes of customers and conversations to ask for: both wait for the end of the burst. */
  private customers = new Map<string, object>();
  private readonly wanted = new Map<string, Listener[]>();
  private readonly arriving = new Map<string, Arrival>();
  private timer?: ReturnType<typeof setTimeout>;

  constructor(map: ConversationMap) {
    this.map = map;
  }

  /** What is still on its way is not waited for any more. */
  stop(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.customers.clear();
    this.wanted.clear();
    this.arriving.clear();
  }

  get size(): number {
    return Object.keys(this.map.get()).length;
  }

  /** Whether it is in the map or on its way there. */
  isKnown(id: string): boolean {
    return id in this.map.get() || this.wanted.has(id) || this.arriving.has(id);
  }

  find(test: (conversation: InboxConversation) => boolean): InboxConversation[] {
    const conversations = this.map.get();
    const found: InboxConversation[] = [];
    for (const id in conversations) {
      const conversation = conversations[id];
      if (conversation && test(conversation)) found.push(conversation);
    }
    return found;
  }

  /** Sets fields of a conversation that is known. */
  change(id: string, change: Change): void {
    this.arriving.get(id)?.changes.push(change);
    this.map.update((conversations) => {
      const conversation: InboxConversation | undefined = conversations[id];
      if (conversation) Object.assign(conversation, change(conversation));
    });
  }

  /** Sets fields of a customer in every conversation: all are looked through, so once per burst. */
  changeCustomer(id: string, fields: object = {}): void {
    this.customers.set(id, { ...this.customers.get(id), ...fields });
    this.waitForBurst();
  }

  remove(ids: string[]): void {
    this.map.update((conversations) => {
      for (const id of ids) {
        delete conversations[id];
        this.wanted.delete(id);
        this.arriving.delete(id);
      }
    });
  }

  /** Calls back at once for a conversation that is there, else when it has come. */
  whenHere(id: string, listener: Listener): void {
    const conversation = this.map.get()[id];
    if (conversation) listener(conversation);
    else (this.wanted.get(id) ?? this.arriving.get(id)?.listeners)?.push(listener);
  }

  /** Gets the service's latest record. */
  fetch(id: string, ...listeners: Listener[]): void {
    this.wanted.set(id, [...(this.wanted.get(id) ?? []), ...listeners]);
    this.waitForBurst();
  }

  private waitForBurst(): void {
    this.timer ??= setTimeout(() => {
      this.timer = undefined;
      this.changeCustomers();
      this.ask();
    }, BURST_MS);
  }

  private changeCustomers(): void {
    const { customers } = this;
    if (!customers.size) return;
    this.customers = new Map();
    for (const { id } of this.find(({ creator }) => customers.has(creator?.id ?? ""))) {
      this.change(id, ({ creator }) => ({
        creator: { ...creator, ...customers.get(creator?.id ?? "") },
      }));
    }
  }

  private ask(): void {
    for (const [id, listeners] of this.wanted) {
      // One that is on its way may be older than the event; it is asked for again when it has come.
      if (this.arriving.has(id)) continue;
      this.wanted.delete(id);
      this.expect(id, Conversation.getConversationById(id), ...listeners);
    }
  }

  /** Adds the conversation that a request yields; a failure adds nothing. */
  async expect(
    id: string,
    request: Promise<ConversationRecord | null>,
    ...listeners: Listener[]
  ): Promise<void> {
    const arrival: Arrival = { changes: [], listeners };
    this.arriving.set(id, arrival);
    const before = this.map.get()[id];
    const record = await request.catch(() => null);
    if (this.arriving.get(id) !== arrival) return;
    this.arriving.delete(id);
    if (record) {
      const now = this.map.get()[id];
      // A list has brought it meanwhile, which may be older or newer than the answer: the next one tells.
      const isUnclear = now && !before;
      if (!isUnclear) {
        this.map.update((conversations) => {
          const latest = withMore(record, now ?? before);
          conversations[id] = now ? takeNewer(before, now, latest) : latest;
        });
      }
      if (!before) for (const change of arrival.changes) this.change(id, change);
      if (isUnclear) this.fetch(id, ...listeners);
      else for (const listener of listeners) this.whenHere(id, listener);
    }
    this.ask();
  }
}

/** The lists know more than the single record: who has a draft, and the customer's macros. */
function withMore(record: ConversationRecord, listed?: InboxConversation): InboxConversation {
  const { creator } = record;
  const isSame = creator && creator.id === listed?.creator?.id;
  return { ...listed, ...record, creator: isSame ? { ...listed?.creator, ...creator } : creator };
}
