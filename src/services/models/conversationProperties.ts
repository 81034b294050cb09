import { Config } from "@/foundation/config";
import { path } from "../http/transport";
import { ActiveModel, Type } from "./ActiveModel";

interface PropertyChange {
  id: string;
  properties: { name: string; value: unknown }[];
}

/** Tells that an agent became unavailable, or available again. */
export interface AgentStatusNotice {
  agent: { status: boolean; operatorId: string; tenantId: string; assignToOthers?: true };
  shouldReassignTickets?: boolean;
  immediateActionable: true;
  forBoth?: true;
  forLiveChannels?: true;
  forTicketChannels?: true;
}

const service = Config.HELPDESK_SERVICE_URL;

/** The live-event service has a test endpoint beside it, on a port of its own. */
function testEndpoint(): string {
  const url = new URL("/dummy-websocket/socket-disconnected", Config.URL._HELPDESK_SOCKET_URL);
  url.port = "9022";
  return url.href;
}

/** The values that agents give a conversation's properties. */
export class ConversationProperties extends ActiveModel {
  static override API_URL = `${service}/conversation-properties/`;
  static override validations = { name: Type.string.required, actions: Type.array.required };

  static updateConversationProperties = this.rest<unknown, [change: PropertyChange]>(
    "POST",
    ({ id }) => this.API_URL + path`${id}`,
  );

  /** The body's first element holds the values; a conversation without any has none. */
  static getConversationProperties = this.rest<
    Record<string, unknown>[] | undefined,
    [conversation: { id: string }]
  >("POST", `${service}/conversation-properties-fetch`, {
    isRead: true,
    body: ({ id }) => ({ id }),
  });

  static unassignConverastionsOnLogout = this.rest<unknown, [notice: AgentStatusNotice]>(
    "POST",
    `${service}/agent-status-changed/`,
  );

  static socketDisconnectEvent = this.rest<unknown, []>("POST", "websocket/socket-disconnected", {
    body: () => ({}),
  });

  static dummySocketDisconnectEvent = this.rest<unknown, []>("POST", testEndpoint, {
    body: () => ({}),
  });
}
