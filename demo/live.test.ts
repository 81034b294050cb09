/*
 * Tests the live events over real websocket connections to a served demo. Two agents of one
 * workspace connect once, before the first test: ben speaks, and ann's events are gathered in
 * heard. Before each test the demo is reset and heard emptied, but the connections stay open, so
 * what the server remembers of them carries over.
 */
import { io } from "socket.io-client";
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { serve } from "./serve.ts";
import { createDemo } from "./server.ts";

/**
 * The clock stands still, so that the table below can expect updatedAt to be exactly this value.
 */
const now = Date.parse("2026-03-02T10:00:00Z");
const demo = createDemo({ conversations: 20, now: () => now });
const { origin, close } = await serve(demo);

/**
 * forceNew gives each agent a connection of its own, whose handshake carries its own operatorId.
 */
const connect = (operatorId: string) =>
  io(`${origin}/operator`, {
    path: "/websocket/socket.io",
    transports: ["websocket"],
    query: { operatorId, tenantId: "tenant-tidewick", awayMode: false },
    forceNew: true,
  });
const ann = connect("agent-ann");
const ben = connect("agent-ben");
// An event reaches only those already connected, so no test may begin before both are.
await vi.waitFor(() => expect(ann.connected && ben.connected).toBe(true));

let heard: [event: string, data: Record<string, unknown>][] = [];
ann.onAny((...event: (typeof heard)[number]) => heard.push(event));
const names = () => heard.map(([event]) => event).join(" ");

beforeEach(() => {
  demo.commands.reset();
  heard = [];
});
afterAll(() => {
  ann.close();
  ben.close();
  close();
});

const by = { operatorId: "agent-ben", tenantId: "tenant-tidewick" };
const id = "conversation-1";

// The rows run in order, and the second depends on the first: its previousConversationId is the
// conversation ben opened in the row before. Run alone, it would fail.
test.each([
  ["operator_viewing", { conversationId: id }, { currentConversationId: id }],
  [
    "operator_viewing",
    { conversationId: "none" },
    { currentConversationId: "none", previousConversationId: id },
  ],
  ["conversation_status_updated", { id, status: "CLOSED" }, { status: "CLOSED", updatedAt: now }],
  ["updateStatus", { id, status: "OPEN" }, { conversationId: id, status: "OPEN" }],
  [
    "conversation_new_message_added",
    { id: "m", type: "note" },
    { id: "m", operatorId: by.operatorId },
  ],
])("what an agent's app tells as %s with %o reaches the others", async (event, data, told) => {
  ben.emit(event, { ...data, ...by });
  // Only the first event is compared. A change of status also sends VIEWS_COUNT_CHANGED, which
  // comes after it.
  await vi.waitFor(() => expect(heard[0]?.[1]).toMatchObject(told));
  expect(demo.problems).toEqual([]);
});

// The first event names ann on ben's connection, the second has a name without a translation. Each
// adds one problem and is not passed on.
test("an event without its agent, or with an unknown name, is a mistake", async () => {
  ben.emit("operator_typing", { ...by, operatorId: "agent-ann" });
  ben.emit("conversation_closed", by);
  await vi.waitFor(() => expect(demo.problems).toHaveLength(2));
  expect(heard).toEqual([]);
});

test("customers and colleagues change the workspace, and everybody hears of it", async () => {
  const { commands } = demo;
  const { conversationId } = commands.customerStarts({ text: "Hello?" });
  const place = { conversationId };
  commands.colleagueWrites({ ...place, text: "Hello!" });
  commands.colleagueWrites({ ...place, text: "Ann?", mentions: ["agent-ann"] });
  commands.colleagueChanges({ ...place, status: "CLOSED", assignee: "agent-ann" });
  commands.colleagueTags({ ...place, tagId: String(demo.state.workspaces[0].tags[0]?.tagId) });
  commands.customerWrites({ ...place, text: "One more thing" });
  // Nine events are named below; the other six are the counts that the pattern strips, so their
  // places among the nine are not tested.
  await vi.waitFor(() => expect(heard).toHaveLength(15));
  expect(names().replaceAll(/ (VIEWS_COUNT_CHANGED|AGENT_UNREAD\w+)/g, "")).toBe(
    "new_conversation_started conversation_new_message_added conversation_new_message_added " +
      "PRIVATE_NOTE_ADDED conversation_status_updated conversation_assignee_updated " +
      "conversation_tag_action conversation_new_message_added conversation_status_updated",
  );

  const workspace = demo.state.workspaces[0];
  expect(workspace.conversations.get(conversationId)).toMatchObject({
    ...{ status: "OPEN", assignee: "agent-ann", agentUnReadMessagesCount: 2 },
    ...{ lastMessageText: "One more thing", lastMessageSenderType: "customer" },
  });
  expect(workspace.messagesOf(conversationId).map(({ type }) => type)).toEqual([
    "text",
    "text",
    "note",
    "activity",
    "activity",
    "text",
  ]);
});
