/*
 * Carries live events between the agents of a workspace through the Socket.IO namespace /operator.
 * On connecting, welcome checks the agent and puts the socket in a room named after the workspace.
 * Each event it then sends is logged, checked and given to relay, which translates it and emits
 * the results to the room. Until attach has run there is no server, and emit reaches nobody
 * without failing.
 */
import type { Server as HttpServer } from "node:http";
import { Server, type Socket } from "socket.io";
import type { DemoState } from "./state.ts";
import type { Traffic } from "./traffic.ts";

export type EventData = Record<string, unknown>;

/**
 * What the app sends, and what the service makes of it for everybody in the workspace, the sender
 * included. Any other name is a mistake.
 */
const TRANSLATIONS: Record<
  string,
  (data: EventData, lastViewed: unknown) => Record<string, EventData>
> = {
  // A note goes out under another event name than a message, with the same data.
  conversation_new_message_added: (data) => ({
    [data.type === "note" ? "PRIVATE_NOTE_ADDED" : "conversation_new_message_added"]: {
      ...data,
      channel: data.currentConversationChannel,
    },
  }),
  conversation_status_updated: (data) => ({
    conversation_status_updated: data,
    VIEWS_COUNT_CHANGED: {},
  }),
  conversation_assignee_updated: (data) => ({
    conversation_assignee_updated: data,
    VIEWS_COUNT_CHANGED: {},
  }),
  conversation_priority_updated: (data) => ({ conversation_priority_updated: data }),
  conversation_tag_action: (data) => ({ conversation_tag_action: data }),
  // On an agent's first view lastViewed is undefined, and the event goes out without
  // previousConversationId.
  operator_viewing: ({ operatorId, conversationId }, lastViewed) => ({
    operator_viewing: {
      operatorId,
      currentConversationId: conversationId,
      previousConversationId: lastViewed,
    },
  }),
  operator_typing: (data) => ({ operator_typing: data }),
  // Sends nothing, but the entry must exist: without it, welcome would report the name as unknown.
  OTHER_DATA_UPDATE_EVENTS: () => ({}),
  AGENT_PROPERTIES_UPDATED: (data) => ({ AGENT_PROPERTIES_UPDATED: data }),
  updateStatus: ({ id, ...data }) => ({
    CONVERSATION_SNOOZE_EVENT: { ...data, conversationId: id },
    VIEWS_COUNT_CHANGED: {},
  }),
};

interface Surroundings {
  traffic: Traffic;
  problems: string[];
  /**
   * A function, so that sockets connected long ago still work with the present state after it has
   * been replaced.
   */
  state: () => DemoState;
}

/** The live events of all workspaces. */
export class Live {
  private readonly around: Surroundings;
  private server?: Server;
  /** The conversation that each agent has open. */
  private readonly viewed = new Map<unknown, unknown>();

  constructor(around: Surroundings) {
    this.around = around;
  }

  get isAttached(): boolean {
    return this.server !== undefined;
  }

  get listeners(): number {
    return this.server?.of("/operator").sockets.size ?? 0;
  }

  attach(httpServer: HttpServer): void {
    const { traffic } = this.around;
    this.server = new Server(httpServer, {
      path: "/websocket/socket.io",
      serveClient: false,
      // While the traffic is down, new connections are refused. Open ones are not touched by this;
      // interrupt closes those.
      allowRequest: (_, decide) => decide(null, !traffic.isDown),
    });
    this.server.of("/operator").on("connection", (socket) => this.welcome(socket));
  }

  /** Sends an event to every connected agent of a workspace. */
  emit(tenantId: string, event: string, data: unknown): void {
    this.server?.of("/operator").to(tenantId).emit(event, data);
  }

  /** Tells a workspace what an agent has done, as the agent's app puts it. */
  relay(tenantId: string, event: string, data: EventData): void {
    // Spread after the data below, this time replaces any updatedAt the app has sent.
    const updatedAt = this.around.state().clock.now();
    const { operatorId, conversationId } = data;
    // The last view must be read before the next line overwrites it. An agent going from
    // conversation-1 to conversation-2 is told of with conversation-1 as the previous one; in the
    // other order both would be conversation-2.
    const told = TRANSLATIONS[event]?.({ ...data, updatedAt }, this.viewed.get(operatorId)) ?? {};
    if (event === "operator_viewing") this.viewed.set(operatorId, conversationId);
    for (const [name, translated] of Object.entries(told)) this.emit(tenantId, name, translated);
  }

  /** As when the network fails: the apps notice, and try again by themselves. */
  interrupt(): void {
    // Closes the connection beneath the socket. After socket.disconnect() the client would take it
    // as the server's wish and not reconnect by itself.
    for (const socket of this.server?.of("/operator").sockets.values() ?? []) socket.conn.close();
  }

  /** Leaves the HTTP server to its owner. */
  close(): void {
    this.server?.disconnectSockets(true);
    // Closes the engine only, because the server's own close() would close the HTTP server too.
    this.server?.engine.close();
  }

  private welcome(socket: Socket): void {
    const { traffic, problems, state } = this.around;
    const { operatorId, tenantId } = socket.handshake.query;
    const workspace = state().workspaces.find(({ id }) => id === tenantId);
    if (!workspace?.users[String(operatorId)]) {
      problems.push(`Live events: no agent ${operatorId} in the workspace ${tenantId}`);
      socket.disconnect();
      return;
    }
    socket.join(workspace.id);
    socket.onAny((event: string, data: EventData) => {
      // Logged before the checks, so that refused events show up in the traffic as well.
      const at = state().clock.now();
      traffic.log({ at, method: "EMIT", path: event, query: {}, headers: {}, body: data });
      // Object.hasOwn keeps inherited names such as "toString" from passing as known events.
      if (!Object.hasOwn(TRANSLATIONS, event)) {
        problems.push(`Live events: nobody knows "${event}"`);
      } else if (data.operatorId !== operatorId || data.tenantId !== tenantId) {
        problems.push(`Live events: "${event}" does not name its agent and workspace`);
      } else {
        this.relay(workspace.id, event, data);
      }
    });
  }
}
