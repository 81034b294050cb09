import type { Server as HttpServer } from "node:http";
import { Server, type Socket } from "socket.io";
import type { DemoState } from "./state.ts";
import type { Traffic } from "./traffic.ts";

/** What the app sends; any other name is a mistake. */
const SENT_EVENTS = [
  ...["conversation_new_message_added", "conversation_status_updated"],
  ...["conversation_assignee_updated", "conversation_priority_updated", "conversation_tag_action"],
  ...["operator_viewing", "operator_typing", "OTHER_DATA_UPDATE_EVENTS"],
  ...["AGENT_PROPERTIES_UPDATED", "updateStatus"],
];

interface Surroundings {
  traffic: Traffic;
  problems: string[];
  state: () => DemoState;
}

/** The live events of all workspaces. */
export class Live {
  private readonly around: Surroundings;
  private server?: Server;

  constructor(around: Surroundings) {
    this.around = around;
  }

  get isAttached(): boolean {
    return this.server !== undefined;
  }

  attach(httpServer: HttpServer): void {
    const { traffic } = this.around;
    this.server = new Server(httpServer, {
      path: "/websocket/socket.io",
      serveClient: false,
      allowRequest: (_, decide) => decide(null, !traffic.isDown),
    });
    this.server.of("/operator").on("connection", (socket) => this.welcome(socket));
  }

  /** Sends an event to every connected agent of a workspace. */
  emit(tenantId: string, event: string, data: unknown): void {
    this.server?.of("/operator").to(tenantId).emit(event, data);
  }

  /** As when the network fails: the apps notice, and try again by themselves. */
  interrupt(): void {
    for (const socket of this.server?.of("/operator").sockets.values() ?? []) socket.conn.close();
  }

  /** Leaves the HTTP server to its owner. */
  close(): void {
    this.server?.disconnectSockets(true);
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
    socket.onAny((event: string, data) => {
      const at = state().clock.now();
      traffic.log({ at, method: "EMIT", path: event, query: {}, headers: {}, body: data });
      if (!SENT_EVENTS.includes(event)) problems.push(`Live events: nobody knows "${event}"`);
    });
  }
}
