import { beforeEach, expect, test } from "vitest";
import { Assignees } from "@/foundation/assignees";
import type { CreatorRecord } from "@/foundation/records/conversation";
import { type SharedState, setStore } from "@/foundation/storeAccess";
import { messageNotice, shouldWeNotifyTheAgent } from "./notices";

const teams = [{ teamId: "returns", name: "Returns" }];

beforeEach(() => {
  const config = { "get/teams": { teams, teamsAndUsers: [{ teamId: "returns", userId: "ann" }] } };
  const state = { auth: { token: "", config } } as unknown as SharedState;
  setStore({ getState: () => state, dispatch: () => {} });
  Assignees.load({ teams });
});

const message = (fields: object) => ({
  ...{ id: "m", conversationId: "c", type: "text", senderType: "customer", mediaValue: "Hi" },
  ...fields,
});

test.each<[what: object, body: string, hasPicture?: true]>([
  [{ mediaValue: "<p>Where is <b>it</b>?</p>" }, "Where is it?"],
  [{ mediaType: "file", mediaValue: "a/b/photo.png" }, "photo.png", true],
  [{ mediaType: "file", mediaValue: "a/b/report.pdf" }, "report.pdf"],
  [{ mediaType: "file", mediaValue: "report.pdf" }, "report.pdf"],
  [{ mediaType: "order", mediaValue: '{"orderId":42}' }, "Shared order #42"],
  [{ mediaType: "order", mediaValue: "no JSON" }, "no JSON"],
  [
    { senderType: "bot", mediaValue: '{"actionName":"ORDER_CANCEL","value":7}' },
    "Order #7: Cancel",
  ],
])("the notification of %j", (fields, body, hasPicture) => {
  const notice = messageNotice(message(fields), { firstName: "Rosa" });
  expect(notice.body).toBe(body);
  expect(notice.imageURL?.endsWith("a/b/photo.png")).toBe(hasPicture);
});

test.each<[CreatorRecord | undefined, string]>([
  [{ firstName: "Rosa", lastName: "Diaz" }, "Message from Rosa Diaz"],
  [{ fakeName: "Blue Heron", email: "rosa@example.com" }, "Message from Blue Heron"],
  [{ email: "rosa@example.com" }, "Message from Visitor"],
  [undefined, "Message from Visitor"],
])("the customer %j is named", (creator, title) => {
  expect(messageNotice(message({}), creator).title).toBe(title);
});

const LESS = "live+mentions";
const MORE = "live+mentions+tickets";

test.each<[notifyUserOn: string | undefined, fields: object, assignee: string, boolean]>([
  [undefined, {}, "ann", true],
  [undefined, {}, "returns", true],
  [undefined, {}, "ben", false],
  [LESS, { senderType: "bot" }, "ann", false],
  [LESS, { type: "note", senderType: "bot" }, "ben", true],
  [LESS, { type: "call" }, "ann", false],
  [MORE, {}, "ben", true],
  [MORE, { senderType: "bot" }, "ann", false],
  [MORE, { type: "call" }, "ben", true],
  [MORE, { senderType: "operator", type: "note" }, "ann", false],
  [MORE, { mediaValue: "You have unread email messages" }, "ann", false],
  ["nothing", {}, "ann", false],
])("with the setting %s, %j in a conversation of %s", (notifyUserOn, fields, assignee, wanted) => {
  const settings = notifyUserOn && { notificationSettings: { notifyUserOn } };
  const record = { id: "ann", userId: "ann", ...settings };
  expect(shouldWeNotifyTheAgent(message(fields), { assignee }, "ann", record)).toBe(wanted);
});
