/*
 * Checks the requests that model calls send, without a real service. Rows of the first table give
 * a POST path and a full body; rows of the second give the GraphQL variables that a call's
 * arguments become. In both, `fakeBackend` is set up before the call and returns the list in which
 * the sent requests are then found.
 */
import { expect, test } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { Conversation } from "./conversation";
import { ConversationProperties } from "./conversationProperties";
import { Cookie } from "./cookie";
import { Message } from "./message";

/**
 * The slash in the id shows the escaping: it becomes `a%2Fb` in the path, while the body carries
 * the id as it is.
 */
const change = { id: "a/b", properties: [{ name: "size", value: "XL" }] };

test.each<[string, () => Promise<unknown>, string, unknown]>([
  [
    "getConversations",
    () => Conversation.getConversations({ status: "OPEN" }),
    "/helpdesk-agent/views/conversations",
    { filters: { status: "OPEN" } },
  ],
  [
    "exportConversations",
    () => Conversation.exportConversations({ status: "OPEN" }, "ann@demo.test"),
    "/helpdesk-agent/views/export",
    { filters: { status: "OPEN" }, operatorEmail: "ann@demo.test" },
  ],
  [
    "undoMessage",
    () => Message.undoMessage("m"),
    "/helpdesk-agent/undo-sent-message",
    { messageId: "m" },
  ],
  [
    "updateProperty",
    () => {
      // `type` is missing from the expected body, because `updateProperty` sends only the name and
      // the value, as `{ blocked: true }`.
      const property = { name: "blocked", value: true, type: "Boolean" };
      return Cookie.updateProperty({ id: "c1", property });
    },
    "/helpdesk-agent/update_lead_helpdesk/c1",
    { properties: { blocked: true } },
  ],
  [
    "updateConversationProperties",
    () => ConversationProperties.updateConversationProperties(change),
    "/helpdesk-agent/conversation-properties/a%2Fb",
    change,
  ],
  [
    "getConversationProperties",
    () => ConversationProperties.getConversationProperties({ id: "c1" }),
    "/helpdesk-agent/conversation-properties-fetch",
    { id: "c1" },
  ],
  [
    "socketDisconnectEvent",
    () => ConversationProperties.socketDisconnectEvent(),
    "/websocket/socket-disconnected",
    {},
  ],
])("%s posts what the service expects", async (_, run, path, body) => {
  const requests = fakeBackend([{}]);
  await run();
  // An array in `toMatchObject` must also match in length, so a second request would fail here.
  // The body is compared apart with `toEqual`, which does not let extra fields pass.
  expect(requests).toMatchObject([{ method: "POST", path }]);
  expect(requests[0]?.body).toEqual(body);
});

/**
 * Shared by the two rows about reading, which differ only in their pair of opposite flags.
 */
const unread = { id: "c", time: expect.any(Number), senderType: "operator", type: "operator" };
/**
 * Has no `newEncodingFormat`, so that one row can show the default of true and the next that a
 * given false wins over it.
 */
const enrolment = { conversationId: "c", enrolledBy: "ann", sequenceData: "e30=" };

test.each<[string, () => Promise<unknown>, object]>([
  [
    "counts leave a missing search filter out",
    () => Conversation.getCounts({}, []),
    { filters: {}, otherFilters: [], filteredCountsFromNeo: true },
  ],
  [
    "a conversation is found by the number that a text starts with",
    () => Conversation.getsingleConversationsByIdV2("", "1207?from=mail"),
    { id: "", conversationNo: 1207 },
  ],
  [
    "or by its id alone",
    () => Conversation.getsingleConversationsByIdV2("c"),
    { id: "c", conversationNo: null },
  ],
  [
    "a new status asks for a rating",
    () => Conversation.updateConversationStatus({ id: "c", status: "OPEN", operatorId: "ann" }),
    { id: "c", status: "OPEN", operatorId: "ann", askForRating: true },
  ],
  [
    "the tag comes first when the workspace loses it",
    () => Conversation.deleteTenantTag("tag", "c", "ann"),
    { id: "c", tagId: "tag", operatorId: "ann" },
  ],
  [
    "an enrolment uses the new encoding",
    () => Conversation.enrollSeq(enrolment),
    { ...enrolment, newEncodingFormat: true },
  ],
  [
    "unless it says otherwise",
    () => Conversation.enrollSeq({ ...enrolment, newEncodingFormat: false }),
    { ...enrolment, newEncodingFormat: false },
  ],
  [
    "a conversation is marked as read",
    () => Conversation.setAgentUnreadMessagesToZero({ id: "c" }),
    { ...unread, clearUnread: true, markAsUnread: false },
  ],
  [
    "and as unread",
    () => Conversation.setConversationUnread({ id: "c" }),
    { ...unread, clearUnread: false, markAsUnread: true },
  ],
  [
    "the first page of messages has a null for its key",
    () =>
      Message.getAllMessagesPaginated({
        conversationId: "c",
        lastEvaluatedKey: null,
        pageSize: 10,
      }),
    { conversationId: "c", lastEvaluatedKey: null, pageSize: 10 },
  ],
])("%s", async (_, run, variables) => {
  // `data` has to be there, since `resultOf` throws without it; a field that is missing from it
  // without any errors passes as undefined.
  const requests = fakeBackend([{ data: {} }]);
  await run();
  expect(requests[0]?.body).toEqual({ query: expect.any(String), variables });
});
