/*
 * Answers what agents do to single conversations: taking back a message, reading and writing
 * properties, and passing work on when an agent goes away. The changes go straight into the
 * workspace's maps and records, where other requests read them. Filled-in values are kept in
 * workspace.details by conversation, and what is noted about a visitor in workspace.visitors by
 * person. The hand-over also emits events.
 */
import { done, Problem, Refusal } from "../answers.ts";
import type { Workspace } from "../data/workspace.ts";
import { customerOf } from "../graphql/people.ts";
import type { Body, Call, Row } from "../rows.ts";
import { conversationOf, placeOf, showLastMessage } from "../timeline.ts";

/** What agents do to a conversation outside of GraphQL. */
export const conversationWorkRows: Row[] = [
  {
    method: "POST",
    path: "helpdesk-agent/undo-sent-message",
    body: ["messageId"],
    answer({ workspace, customers, body }) {
      const { conversation, messages, message } = placeOf(workspace, String(body.messageId));
      // Asked before anything is removed, so a refusal leaves the conversation as it was.
      if (!customers.takeBack(message.id)) throw new Refusal("The message cannot be taken back.");
      messages.splice(messages.indexOf(message), 1);
      // Has to follow the splice, because it works from the messages that remain.
      showLastMessage(conversation, messages);
      return done();
    },
  },
  {
    method: "POST",
    path: "helpdesk-agent/conversation-properties-fetch",
    body: ["id"],
    answer({ workspace, body }) {
      const creator = creatorProperties(workspace, String(body.id));
      const values = { ...(creator && { creator }), ...valuesOf(workspace, String(body.id)) };
      // The answer is a list with one object, or an empty list if nothing is known.
      return Object.keys(values).length ? [values] : [];
    },
  },
  {
    method: "POST",
    path: "helpdesk-agent/conversation-properties/:id",
    body: ["id", "properties"],
    answer({ workspace, params: { id = "" }, body }) {
      conversationOf(workspace, id);
      const details = workspace.details.get(id) ?? {};
      for (const { name, value } of body.properties as { name: string; value: unknown }[]) {
        // Merges by name: properties that are not mentioned stay, and a name given twice keeps its
        // last value.
        details.properties = { ...details.properties, [name]: value };
      }
      // Needed for a conversation that had no details yet, since the object made above is not in
      // the map.
      workspace.details.set(id, details);
      return done();
    },
  },
  {
    method: "POST",
    path: "helpdesk-agent/update_lead_helpdesk/:id",
    body: ["properties"],
    answer({ workspace, params: { id = "" }, body }) {
      // Stored under the customer's id where one is found, which is where visitorValues in the
      // customers' rows looks. Otherwise the id is used as it came.
      const visitor = customerOf(workspace, id)?.id ?? id;
      workspace.visitors.set(visitor, {
        ...workspace.visitors.get(visitor),
        ...(body.properties as Body),
      });
      // Conversations carry their own copy of the creator, so the new values are written there
      // too.
      for (const { cookieId, creator } of workspace.conversations.values()) {
        const isMeant = cookieId === id || creator?.id === id;
        if (isMeant && creator) Object.assign(creator, body.properties as Body);
      }
      return done();
    },
  },
  {
    method: "POST",
    path: "helpdesk-agent/agent-status-changed/",
    body: [
      ...["agent", "immediateActionable", "shouldReassignTickets?"],
      ...["forBoth?", "forLiveChannels?", "forTicketChannels?"],
    ],
    answer(call) {
      const { status, assignToOthers } = call.body.agent as Body;
      // Conversations move only if the status is exactly false and the agent asked for it.
      // Otherwise the request is just acknowledged.
      if (status === false && assignToOthers) handOver(call);
      return done();
    },
  },
];

/** Which of the agent's conversations go, and what a colleague takes who gets them. */
const SCOPES = {
  // The keys are the names of the flags in the request body, and handOver looks them up there.
  forBoth: () => true,
  forLiveChannels: (isLive: boolean) => isLive,
  forTicketChannels: (isLive: boolean) => !isLive,
};

/** Gives an agent's open conversations to the colleagues who take such ones, in turn. */
function handOver({ workspace, agent, body, emit }: Call): void {
  const named = Object.entries(SCOPES).filter(([scope]) => body[scope] === true);
  // The defaults leave isMeant undefined when no flag is set, which the next line turns into a
  // Problem. Two flags at once are refused as well.
  const [[, isMeant] = []] = named;
  if (!isMeant || named.length > 1) throw new Problem("A hand-over needs one scope");
  const liveChannels = workspace.brands[0]?.liveChannelsList ?? [];
  // Colleagues who are away or cannot be assigned conversations are left out for live and ticket
  // channels alike.
  const others = Object.values(workspace.users).filter(
    (user) => user.id !== agent.id && !user.awayMode && user.canBeAssignedToConversations,
  );
  // One counter runs through live and ticket conversations together.
  let turn = 0;
  for (const conversation of workspace.conversations.values()) {
    const { id, type = "", status, assignee } = conversation;
    const isLive = liveChannels.includes(type);
    if (status !== "OPEN" || assignee !== agent.id || !isMeant(isLive)) continue;
    const takers = others.filter((user) =>
      isLive ? user.canAcceptLiveChannels : user.canAcceptTicketChannels,
    );
    // With takers A and B, three conversations go to A, B and A. With no takers the remainder is
    // NaN, the lookup finds nothing, and the conversation becomes "unassigned".
    conversation.assignee = takers[turn++ % takers.length]?.id ?? "unassigned";
    emit("conversation_assignee_updated", { id, assignee: conversation.assignee });
  }
  // Sent once after the loop, and only if at least one conversation was moved.
  if (turn) emit("VIEWS_COUNT_CHANGED", {});
}

/** What agents have filled in, and in words what they have chosen. */
function valuesOf(workspace: Workspace, conversationId: string): Body {
  const { scenarioId, scenarioName } = workspace.conversations.get(conversationId) ?? {};
  const { order, products, properties } = workspace.details.get(conversationId) ?? {};
  // Object() lets a null or plain value in the list be read without throwing.
  const names = products?.map((product) => Object(product).itemLabel) ?? [];
  // Later entries win, so the scenario, order and products replace filled-in properties of the
  // same name. A part that is missing adds no key.
  return {
    ...properties,
    ...(scenarioId && { scenarioId, scenarioName }),
    ...(order && { order: String(order.orderId) }),
    ...(names.length && { product: names.join(", ") }),
  };
}

/** Kept with the conversations on Facebook, and with all of a customer who was ever blocked there. */
function creatorProperties(workspace: Workspace, conversationId: string) {
  const { type, creator, appClientId } = workspace.conversations.get(conversationId) ?? {};
  // The customer's record goes before the copy in the conversation.
  const blocked =
    workspace.customers.get(creator?.id ?? "")?.properties.blocked ?? creator?.blocked;
  // A value of false also counts as known, so a customer who was unblocked still gets these
  // properties outside Facebook, with blocked as "false".
  if (blocked === undefined && !type?.startsWith("facebook")) return undefined;
  return { id: creator?.id, type: creator?.type, appClientId, blocked: String(blocked ?? false) };
}
