/*
 * Runs saveAttribute against the demo service and checks both ends of a save: what the service
 * holds, and what the store shows or relays afterwards. The owner comes from ownerOf in each test,
 * so the choice between conversation, customer and visitor is covered along the way.
 */
import { expect, test } from "vitest";
import { open, store, workspace } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";

const { fetchCurrentConversationProperties } = await import("@/store/properties/propertyCaches");
const { ownerOf, saveAttribute, storedValue } = await import("./saveAttribute");

test("a conversation's attribute is stored with it, and everywhere follows", async () => {
  const { id, get } = open();
  // The creator "x" must be ignored here, as the group name alone makes the conversation the
  // owner.
  const owner = ownerOf({ groupName: "Conversation Data" }, get().conversationDetails, { id: "x" });
  await store.dispatch(fetchCurrentConversationProperties({ id }));
  const files = JSON.stringify([{ name: "a.pdf", url: "a" }]);
  await store.dispatch(saveAttribute(owner, { name: "photos", value: files }));
  expect(workspace.details.get(id)?.properties).toEqual({ photos: files });
  expect(storedValue(store.getState(), owner, "photos")).toBe(files);
});

test.each([
  ["stored", {}],
  ["stored although the answer got lost", { method: "POST", drop: "answer" as const }],
])("a customer's address is %s, and the open conversations hear of it", async (_, fault) => {
  demo.commands.fault({ path: "ucp/update_customer_props", ...fault });
  const creator = { id: "customer-1", type: "user" };
  // Gives each row a value of its own, "ida0" and "ida2" before the sign, so the second cannot
  // pass on what the first has stored.
  const value = `ida${Object.keys(fault).length}@example.com`;
  const property = { name: "email", value };
  await store.dispatch(saveAttribute(ownerOf({}, {}, creator), property));
  expect(workspace.customers.get(creator.id)?.email).toBe(value);
  const eventData = { id: creator.id, properties: { email: value } };
  expect(store.getState().webhookEvent).toEqual({ eventType: "UPDATE_LEAD", eventData });
});

test.each([
  ["without a record", { creator: null, creatorId: null }],
  ["who has given a name since", { creator: { firstName: "Noor" } }],
])("the values of a visitor %s are kept under the cookie", (_, visitor) => {
  // JSON.parse returns any, so records with null or missing fields get past the type check.
  const record = JSON.parse(JSON.stringify({ id: "c1", cookieId: "cookie-1", ...visitor }));
  expect(ownerOf({}, record)).toEqual({ kind: "visitor", id: "cookie-1" });
});

test("without an id nothing is sent", async () => {
  // With neither conversation nor creator the owner is a visitor without an id, and the save
  // throws before it writes.
  const save = saveAttribute(ownerOf({}), { name: "email", value: "ida@example.com" });
  await expect(store.dispatch(save)).rejects.toThrow("There is no visitor");
});
