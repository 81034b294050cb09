/*
 * Loads tags into the store from a fake backend and checks three results: the tree, the flat list
 * to choose from, and the order that is sent back to be saved. A load asks for the tags, then for
 * their order, and saves the order only if tags had to be added to it. The store is shared by the
 * tests, so state left by one load is there when the next begins.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import type { TagOrderNode } from "@/foundation/records/tag";
import { fakeBackend } from "@/testing/fakeBackend";
import { switchTenant } from "../session/session";
import { store } from "../store";
import { getConversationTags } from "./tagsSlice";
import type { TagNode } from "./tagTree";

// Importing the store starts a persistor on this storage, so the mock has to replace it for the
// tests to run without a device.
vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));

const tag = (tagId: string, more: object = {}) => ({ tagId, name: tagId, label: tagId, ...more });
/**
 * Writes an order entry with its children: at("c", at("a")) places a below c.
 */
const at = (tagId: string, ...subTags: TagOrderNode[]): TagOrderNode => ({ tagId, subTags });
const answered = (data: unknown) => ({ status: true, data });

/** Loads the tags; yields the order that was saved, if any. */
async function load(tags: unknown, order: unknown, save: unknown = answered(undefined)) {
  // Answers are used up in the order of the requests: tags, order, save. A load that stops early
  // or has nothing to add leaves the later ones unused.
  const requests = fakeBackend([tags, order, save]);
  await store.dispatch(getConversationTags());
  // The save is the one POST of a load, so undefined means that no order was saved.
  return requests.find(({ method }) => method === "POST")?.body;
}

const lists = () => store.getState().conversationTags;
const names = () => lists().allTags.map(({ name }) => name);
/**
 * Writes the tree on one line, children in brackets: b below a, followed by c, gives "a(b) c". The
 * names are bare here, because flattenTags puts the longer ones on copies.
 */
const tree = (nodes: TagNode[] = lists().nestedTags): string =>
  nodes.map(({ name, subTags }) => name + (subTags.length ? `(${tree(subTags)})` : "")).join(" ");

test("new tags go to the end of the order, which is saved then", async () => {
  const tags = answered([tag("a"), tag("b"), tag("c"), tag("d")]);
  // Entries are found at any depth, so a counts as placed although it stands below c. Just b and d
  // are added, at the top level and in the order of the tags.
  expect(await load(tags, answered([at("c", at("a"))]))).toEqual({
    tagsOrder: [at("c", at("a")), at("b"), at("d")],
  });
  expect(names()).toEqual(["c", "c > a", "b", "d"]);
  expect(await load(tags, answered([at("c", at("a")), at("b"), at("d")]))).toBeUndefined();
});

test("a new tag is found also where the order still names as many as there are", async () => {
  // Two entries and two tags: comparing the counts would find nothing new. Comparing ids finds b,
  // while "deleted" has no tag and drops out of the tree.
  await load(answered([tag("a"), tag("b")]), answered([at("a"), at("deleted")]));
  expect(names()).toEqual(["a", "b"]);
});

test("a workspace without an order gets one, and a save that fails takes nothing away", async () => {
  const refused = new Response("", { status: 400 });
  // A status of true without a list means that there is no order yet, so it starts empty and both
  // tags are added. The refused save is caught apart from the load, which still delivers its
  // lists.
  const saved = await load(answered([tag("a"), tag("b")]), { status: true }, refused);
  expect(saved).toEqual({ tagsOrder: [at("a"), at("b")] });
  expect(names()).toEqual(["a", "b"]);
});

test("the names show the way to a tag; archived tags and all below them are not offered", async () => {
  await load(
    answered([
      tag("Orders"),
      tag("Shipping", { label: "shipping" }),
      tag("Delay", { label: "delay" }),
      tag("Old", { isArchived: true }),
      tag("Older"),
    ]),
    answered([at("Orders", at("Shipping", at("Delay"))), at("Old", at("Older"))]),
  );
  expect(names()).toEqual(["Orders", "Orders > Shipping", "Orders > Shipping > Delay"]);
  // The way is made of the parents' names and ends in the tag's own label, hence "Shipping" in the
  // middle and not its label "shipping".
  expect(lists().allTags[2]?.label).toBe("Orders > Shipping > delay");
  // Older is not archived itself, but flattenTags stops at Old and never reaches it. The tree
  // keeps both.
  expect(tree()).toBe("Orders(Shipping(Delay)) Old(Older)");
});

test("an entry without a tag hides what is below it, and no tag stands twice", async () => {
  // Tag b is placed below a, so its second entry is dropped together with the c under it. That c
  // was never placed, so the last entry still can be. Tag d is named in the order and thus is not
  // added at the end, but it goes with "deleted".
  const order = [at("a", at("b")), at("b", at("c")), at("deleted", at("d")), at("c")];
  await load(answered(["a", "b", "c", "d"].map((id) => tag(id))), answered(order));
  expect(tree()).toBe("a(b) c");
});

describe("an order that could not be read", () => {
  const tags = answered([tag("a"), tag("b")]);
  // Puts a known tree into the store first, so that a failed load has something it could destroy.
  beforeEach(() => load(tags, answered([at("a", at("b"))])));

  test.each([
    ["a refused request", new Response("", { status: 400 })],
    ["a refusal in the answer", { status: false }],
    ["a page of the hotel's network", new Response("<html>Log in</html>")],
  ])("%s: nothing is saved, and the tags stay as they were", async (_, answer) => {
    expect(await load(tags, answer)).toBeUndefined();
    // The load throws before it returns any lists, so the reducer has nothing to copy over the old
    // ones.
    expect(tree()).toBe("a(b)");
    expect(lists().getconversationTags.error).toBeTruthy();
  });

  test("an order that comes with a refusal is used, but not added to", async () => {
    // The list is usable although the status is false, so nothing is thrown. But a is not added,
    // since that is done only for an order read with success.
    expect(await load(tags, { status: false, data: [at("b")] })).toBeUndefined();
    expect(names()).toEqual(["b"]);
  });
});

test.each([
  ["tags that arrive in another workspace ask for no order there", "/conversation-tag", ["GET"]],
  ["an order that arrives in another workspace is not saved there", "/order", ["GET", "GET"]],
])("%s", async (_, late, methods) => {
  // The tenant id differs from row to row, so the second row is a real change of workspace too,
  // even after the first has moved the session.
  const claims = JSON.stringify({ "custom:tenantId": `workspace of ${late}` });
  const token = `h.${Buffer.from(claims).toString("base64url")}.s`;
  const requests = fakeBackend(async ({ path }) => {
    // The session moves while this answer is still on its way, so the load finds itself out of
    // date as soon as it goes on.
    if (path.endsWith(late)) {
      const session = { status: true, data: { token, access: token } };
      await store.dispatch(switchTenant({ status: 200, data: session }));
    }
    return answered(path.endsWith("/order") ? [at("a")] : [tag("a"), tag("b")]);
  });
  await store.dispatch(getConversationTags());
  // In the first row the check after the tags ends the load before the order is requested. In the
  // second, b would be added to the order, but the check before the save holds back the POST.
  expect(requests.map(({ method }) => method)).toEqual(methods);
  expect(lists().allTags).toEqual([]);
});

test("the tags' own refusal is the reason that is kept", async () => {
  await load({ status: false, data: { message: "No tags for you" } }, answered([]));
  // The text from the answer is thrown before the order is requested, so it is kept as the error
  // unchanged.
  expect(lists().getconversationTags).toEqual({ loading: false, error: "No tags for you" });
});
