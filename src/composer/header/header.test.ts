/*
 * Checks the rules behind the composer's header without drawing anything: which mailbox, number or
 * store a message leaves from, how recipients are searched, how file names are shortened and how
 * suggestions match. The functions are called directly on small records, cast where they hold only
 * part of a workspace. Only the person search is replaced, by a spy whose answers and call count
 * the recipients test reads in order.
 */
import { expect, test, vi } from "vitest";
import { shortFileName } from "@/foundation/media";
import { SourcePerson } from "@/services/models/sourcePerson";
import { filterByTitle, splitAtMatch } from "./dropdown/suggestions";
import { findRecipients } from "./recipients";
import { getInitialEmail, getInitialNumber, mailboxOf, sendersOf } from "./senders";

/**
 * Taken from the third parameter of `sendersOf`, as the module does not export the type.
 */
type Workspace = Parameters<typeof sendersOf>[2];

test("a reply leaves from where the customer wrote to, else from the default or the first", () => {
  // No brand is passed, so the brand's step finds nothing: "gone" falls through to the `isDefault`
  // mailbox "b", though "a" stands first.
  const mailboxes = [{ emailId: "a" }, { emailId: "b", isDefault: true }, { emailId: "c" }];
  expect(getInitialEmail("c", mailboxes)?.emailId).toBe("c");
  expect(getInitialEmail("gone", mailboxes)?.emailId).toBe("b");
  expect(getInitialEmail("", [{ emailId: "a" }, { emailId: "c" }])?.emailId).toBe("a");

  const numbers = [{ channelId: "+1" }, { channelId: "+2" }];
  expect(getInitialNumber("+2", numbers)?.channelId).toBe("+2");
  expect(getInitialNumber("help@shop.test", numbers)?.channelId).toBe("+1");
});

// One row for each step of the fallback, strongest first. "page-tide" is no mailbox but a Facebook
// channel of the brand "tide", so that brand's default is taken; "page-new" leads to no brand and
// ends at the workspace's default.
test.each([
  ["the one that was chosen", "returns@tide", "help@wick", { mailbox: "returns@tide" }],
  ["the one that the customer wrote to", "returns@tide", "returns@tide", {}],
  ["the brand's own", "help@tide", "page-tide", {}],
  ["the workspace's", "help@wick", "page-new", {}],
])("a mail leaves from %s", (_, mailbox, email, chosen) => {
  // The order matters: each default stands behind another mailbox, so picking simply the first
  // would fail the last two rows.
  const emails = [
    { emailId: "returns@tide", brandId: "tide" },
    { emailId: "help@tide", brandId: "tide", isDefaultBrandEmail: true },
    { emailId: "help@wick", brandId: "wick", isDefault: true },
  ];
  const facebookChannels = [{ channelId: "page-tide", businessBrandId: "tide" }];
  const workspace = {
    config: { "get/emails": { ...emails } },
    channels: { facebookChannels, smsIntegrations: [] },
  } as unknown as Workspace;
  const conversation = { id: "", type: "instagram_message", email };
  expect(sendersOf(conversation, chosen, workspace).mailbox).toBe(mailbox);
});

test("a chat's forward starts with the store in which the customer chats", () => {
  // Brand and client ids differ, so that a mix-up of the two would show. A chosen store is named
  // by `storeKey`, as in "home tide".
  const stores = {
    tide: { appClientId: "tide", brandId: "home" },
    little: { appClientId: "little", brandId: "kids" },
  };
  const workspace = { config: { "get/connector": stores }, channels: { smsIntegrations: [] } };
  const storeOf = (record: object, chosen = {}) =>
    sendersOf({ id: "", ...record }, chosen, workspace as unknown as Workspace).store?.appClientId;
  const chat = { type: "messenger", appClientId: "little" };
  // In turn: the chat's own store, a choice that goes before it, and the first store when the
  // conversation points to none.
  expect([storeOf(chat), storeOf(chat, { store: "home tide" }), storeOf({})]).toEqual([
    ...["little", "tide", "tide"],
  ]);
});

// The reply's mailbox stays if the store's brand owns it. "help@wick" is not one of tide's, so
// tide's default takes its place; the brand "new" owns none, so there is nothing to change to.
test.each([
  ["the one that the customer wrote to", "tide", "returns@tide", "returns@tide"],
  ["the other store's", "tide", "help@wick", "help@tide"],
  ["the reply's, where the store has none", "new", "help@wick", "help@wick"],
])("a forward leaves from %s", (_, brandId, ofReply, mailbox) => {
  const mailboxes = [
    { emailId: "help@wick", brandId: "wick" },
    { emailId: "returns@tide", brandId: "tide" },
    { emailId: "help@tide", brandId: "tide", isDefaultBrandEmail: true },
  ];
  expect(mailboxOf({ appClientId: "store", brandId }, ofReply, mailboxes)).toBe(mailbox);
});

// A name of six characters stays whole and one of seven is cut to five. The emoji counts as one
// character, though it takes two UTF-16 units, and is not split.
test.each([
  ["label1.pdf", "label1.pdf"],
  ["label12.pdf", "label... .pdf"],
  ["gift🎁 for mum.png", "gift🎁... .png"],
])("the chip of %s reads %s", (name, shown) => {
  expect(shortFileName(name)).toBe(shown);
});

test("recipients are found by digits for an SMS, and a failure is told", async () => {
  // Each person lacks what the one before was titled by; "Blue Fox" also shows that `fakeName`
  // goes before the email.
  const search = vi.spyOn(SourcePerson, "searchByName").mockResolvedValue([
    { id: "1", firstName: "Rosa" },
    { id: "2", fakeName: "Blue Fox", email: "fox@mail.test" },
    { id: "3", phone: "+15550100" },
  ]);
  const found = await findRecipients("+1 (555) 01", "twilio-sms");
  expect(search).toHaveBeenCalledWith("155501", "cookiesAndPersons", true);
  expect(found.map(({ title }) => title)).toEqual(["Rosa", "Blue Fox", "+15550100"]);
  // No digits are left of "Rosa", so the answer is empty without a search, which the call count
  // then proves.
  expect(await findRecipients("Rosa", "twilio-sms")).toEqual([]);
  expect(search).toHaveBeenCalledTimes(1);

  // A failed search must reach the caller and not look like an empty result.
  search.mockRejectedValue(new Error("Offline"));
  await expect(findRecipients("rosa", "email")).rejects.toThrow("Offline");
});

test("suggestions match whatever the case, and take the typed text literally", () => {
  expect(splitAtMatch("Rosa Marsh", "MARSH")).toEqual(["Rosa ", "Marsh", ""]);
  const items = [{ id: "1", title: "Rosa (shop)" }, { id: "2", title: "Bo" }, { id: "3" }];
  // As a regular expression "(S" would be an unclosed group; here it is plain text that finds
  // "(shop)".
  expect(filterByTitle(items, "(S")).toEqual([items[0]]);
  expect(filterByTitle(items, "")).toEqual(items);
});
