/*
 * Moves an agent between the conversations of one customer: opening an earlier one from the widget
 * in the profile, going Back, and merging them. Tests start with openProfile, whose records follow
 * the order of starting, with the parcel chat last and open on screen. A conversation opened from
 * a card lies over the one before it, so last() picks the front screen and Back uncovers the one
 * below with its text. Colleagues and customers act through the demo's commands, while its state
 * and its log of requests show what the page really did.
 */
import { dialog, inWidget, merge, openProfile, PARCEL, widget } from "./customerConversations";
import { button, editor, timeline } from "./screen";
import { holdTimers } from "./timers";
import { expectToast } from "./toasts";
import { expect, holdRequests, test } from "./workspace";

test("an earlier conversation is answered from the profile, and Back leads there", async ({
  page,
  app,
}) => {
  const { commands, requests } = app.demo;
  const earlier = ["One lamp, please", "Two lamps, please", "A rug", "A vase"];
  const { records, openTab } = await openProfile(page, app, earlier);
  // Same order as the texts above, with the parcel added at the end. The two gaps skip "One lamp,
  // please" and "A rug".
  const [, lamps, , vase, parcel] = records;
  if (!lamps || !vase || !parcel) throw new Error("There are too few conversations");
  // Team and refund are set before the profile is opened, for the card's details to show them
  // below.
  vase.assignee = "team-returns";
  app.demo.state.workspaces[0].details.set(vase.id, { properties: { refundAmount: 12 } });
  await openTab("Profile");
  // The four earlier chats and the parcel.
  await expect(widget(page)).toContainText("Total 5");
  await expect(inWidget(page, "A vase")).toBeVisible();
  // It is open already: a second composer would overwrite its draft.
  await expect(widget(page)).toContainText(PARCEL);
  await expect(inWidget(page, PARCEL)).toHaveCount(0);

  await inWidget(page, "Show Details").last().click();
  await expect(widget(page)).toContainText(/Returns & Repairs.*Refund Amount 12/);

  // The cards run from the newest to the oldest, two to a page: parcel and vase, then rug and two
  // lamps, then one lamp. Two presses on Next and one on Previous therefore end on the second
  // page.
  await inWidget(page, "Next").click();
  await expect(inWidget(page, "A rug")).toBeVisible();
  await inWidget(page, "Next").click();
  await expect(inWidget(page, "One lamp")).toBeVisible();
  await inWidget(page, "Previous").click();
  await inWidget(page, "Two lamps").click();

  await expect(timeline(page).last().getByText("Two lamps, please")).toBeVisible();
  await editor(page).click();
  await page.keyboard.type("Both are on their way");
  await button(page, "Send").last().click();
  // The reply has to go to the conversation in front, not to the parcel that lies open beneath it.
  await expect.poll(() => commands.customerReceived({ conversationId: lamps.id })).toHaveLength(1);
  // Written while the lamps are in front. The covered parcel chat must take in its own message and
  // leave the other one out, which is checked after going Back.
  commands.customerWrites({ conversationId: parcel.id, text: "It has come!" });
  commands.customerWrites({ conversationId: lamps.id, text: "Lovely" });
  await expect(timeline(page).last().getByText("Lovely")).toBeVisible();

  await button(page, "Back").last().click();
  await expect(page.getByRole("tab", { name: "Profile" })).toHaveCount(1);
  await expect(inWidget(page, "A rug")).toBeInViewport();
  // The widget has kept its place: five cards in pages of two make three pages, and the lamps were
  // opened from the second.
  await expect(widget(page)).toContainText("2/3");
  // Going Back has to report the parcel as viewed again, or the server would go on taking the
  // lamps for the conversation on screen.
  const viewed = requests.filter(({ path }) => path === "operator_viewing").at(-1);
  expect(viewed?.body).toMatchObject({ conversationId: parcel.id });
  await openTab("Chat");
  await expect(timeline(page).getByText("It has come!")).toBeVisible();
  await expect(timeline(page).getByText("Lovely")).toHaveCount(0);
});

test("where the cards lead in a circle, Back retraces it, and a conversation keeps its text", async ({
  page,
  app,
}) => {
  const { records, openTab } = await openProfile(page, app, ["A vase"]);
  const [, parcel] = records;
  if (!parcel) throw new Error("There are too few conversations");
  await editor(page).click();
  await page.keyboard.type("Let me look");
  await openTab("Profile");
  // Fails once. The first press ends in a message and opens nothing, so the second can open the
  // vase.
  app.demo.commands.fault({ operation: "getConversationById", status: 400 });
  await inWidget(page, "A vase").click();
  await expectToast(page, "Something went wrong. Please try again later.");
  await inWidget(page, "A vase").click();
  await expect(timeline(page).last().getByText("A vase")).toBeVisible();
  await openTab("Profile");
  // From the vase's profile the parcel is an earlier conversation like any other and has a button.
  // This puts a second screen of the parcel on top of the first.
  await inWidget(page, PARCEL).click();
  await expect(timeline(page).last().getByText(PARCEL)).toBeVisible();
  // The text was typed two screens below. It belongs to the conversation, not to the screen, so
  // the new composer starts with it.
  await expect(editor(page)).toHaveText("Let me look");
  await editor(page).click();
  await page.keyboard.type(" into it");

  await button(page, "Back").last().click();
  await expect(inWidget(page, PARCEL)).toBeVisible();
  app.demo.commands.customerWrites({ conversationId: parcel.id, text: "It has come!" });
  await button(page, "Back").last().click();
  await expect(timeline(page).getByText("It has come!")).toBeVisible();
  await expect(timeline(page).getByText("Let me look into it")).toBeVisible();
  // getByText also matches part of a text, so this finds "Let me look into it" as well. A count of
  // 1 means that the shorter wording does not stand beside it.
  await expect(timeline(page).getByText("Let me look")).toHaveCount(1);
  // The third Back: parcel over vase over parcel have been left one by one, and only the list
  // remains.
  await button(page, "Back").click();
  await expect(button(page, "Back")).toHaveCount(0);
});

test("Back leads past a conversation that a colleague has merged meanwhile", async ({
  page,
  app,
}) => {
  const { records, openTab } = await openProfile(page, app, ["A vase"]);
  // Opens the vase from the parcel and then the parcel from the vase, which leaves the parcel both
  // at the bottom and on top.
  for (const name of ["A vase", PARCEL]) {
    await openTab("Profile");
    await inWidget(page, name).click();
    await expect(timeline(page).last().getByText(name)).toBeVisible();
  }
  await button(page, "Back").last().click();
  await expect(page.getByRole("tab", { name: "Chat" })).toHaveCount(1);
  // The event lists the conversations that have gone into another one, here the parcel. The vase
  // is in front by now, with only the parcel beneath it.
  const data = { mergeableConversationIds: [records[1]?.id] };
  app.demo.commands.emit({ event: "CONVERSATIONS_MERGED", data });
  app.demo.commands.customerWrites({ conversationId: records[0]?.id ?? "", text: "Thank you" });
  await openTab("Chat");
  await expect(timeline(page).getByText("Thank you")).toBeVisible();
  // One press is enough, because the screen of the merged parcel no longer counts as a step on the
  // way back.
  await button(page, "Back").click();
  await expect(button(page, "Back")).toHaveCount(0);
});

test("a slow conversation opens once, and not over what is being typed meanwhile", async ({
  page,
  app,
}) => {
  const { openTab, records } = await openProfile(page, app, ["A vase"]);
  // Keeps the answer with the conversation back until letThrough is called, so all presses below
  // happen while it is still loading.
  const letThrough = await holdRequests(page, "**/*", "getConversationById");
  await openTab("Profile");
  await inWidget(page, "A vase").click();
  // Going to another tab calls the press off. Otherwise the vase would open over the text that is
  // typed next.
  await openTab("Chat");
  await editor(page).click();
  await page.keyboard.type("Let me look");
  await openTab("Profile");
  await inWidget(page, "A vase").dblclick();
  letThrough();
  await expect(timeline(page).last().getByText("A vase")).toBeVisible();
  // Neither for the press that was called off, nor twice for the last two.
  const openings = app.demo.requests.filter(
    ({ path, body }) =>
      path === "operator_viewing" && Object(body).conversationId === records[0]?.id,
  );
  // Each opening reports itself once. Three presses were made: the first was called off, and the
  // two of the double click count as one.
  expect(openings).toHaveLength(1);
  await button(page, "Back").last().click();
  await openTab("Chat");
  await expect(editor(page)).toHaveText("Let me look");
});

test("a conversation that was closed meanwhile is not offered for a merge", async ({
  page,
  app,
}) => {
  const { openTab, records } = await openProfile(page, app, ["A vase"]);
  await openTab("Profile");
  const change = (status: string) =>
    app.demo.commands.colleagueChanges({ conversationId: records[0]?.id ?? "", status });
  await expect(inWidget(page, "Merge Conversations")).toBeVisible();
  change("CLOSED");
  // With the vase closed only the parcel is open, and one conversation has nothing to be merged
  // with.
  await expect(inWidget(page, "Merge Conversations")).toHaveCount(0);
  change("OPEN");
  await expect(inWidget(page, "Merge Conversations")).toBeVisible();
  await inWidget(page, "A vase").click();
  await expect(timeline(page).last().getByText("A vase")).toBeVisible();
  // The newest report of viewing names the vase, which has just come to the front. The variable
  // holds the whole body, from which the id is taken below.
  const id = app.demo.requests.findLast(({ path }) => path === "operator_viewing")?.body;
  const vase = app.demo.state.workspaces[0].conversations.get(Object(id).conversationId);
  if (!vase) throw new Error("Nobody views the conversation");
  // Written straight into the record instead of through a command as above, so the widget has to
  // show the new status once Back uncovers it.
  vase.status = "CLOSED";
  await button(page, "Back").last().click();
  await expect(widget(page)).toContainText("CLOSED");
  await expect(inWidget(page, "Merge Conversations")).toHaveCount(0);
});

test("a colleague merges the conversation in which a reply is being written", async ({
  page,
  app,
}) => {
  const { records } = await openProfile(page, app, ["A vase"]);
  const [vase, parcel] = records;
  if (!vase || !parcel) throw new Error("There are too few conversations");
  await editor(page).click();
  await page.keyboard.type("Let me look");
  // Send shows that the composer has taken the text in. The merge must not arrive before that.
  await expect(button(page, "Send")).toBeVisible();
  const { commands, state } = app.demo;
  // Removed before the event is sent, so that whatever the page asks in response meets a server
  // without the parcel.
  state.workspaces[0].conversations.delete(parcel.id);
  // Playwright dismisses a dialog by itself when nobody listens, so the wait has to be in place
  // before the event is sent.
  const alert = page.waitForEvent("dialog");
  const data = { mergeableConversationIds: [parcel.id] };
  commands.emit({ event: "CONVERSATIONS_MERGED", data });
  expect((await alert).message()).toContain("What you have written comes along.");
  // The dialog blocks the page until it is accepted, so the vase can come to the front only after
  // this.
  await (await alert).accept();

  await expect(timeline(page).last().getByText("A vase")).toBeVisible();
  await expect(editor(page)).toHaveText("Let me look");
  await editor(page).click();
  await button(page, "Send").last().click();
  await expect.poll(() => commands.customerReceived({ conversationId: vase.id })).toHaveLength(1);
});

test("a mail that is taken back under another conversation waits there, and comes along as a draft in a merge", async ({
  page,
  app,
}) => {
  const { records, openTab } = await openProfile(page, app, ["A vase"]);
  const [, parcel] = records;
  if (!parcel) throw new Error("There are too few conversations");
  // As a mail it can be taken back.
  Object.assign(parcel, { type: "email", email: "hello@tidewick.test", from: "nell@example.com" });
  // The page has loaded the parcel as a chat. Only a new load shows it as a mail, and the
  // conversation has to be opened again afterwards.
  await page.reload();
  await page.getByRole("button", { name: PARCEL }).click();
  // Set up before the mail is sent: Undo is pressed only after a detour through the profile, and
  // must still be on offer then.
  await holdTimers(page, 5000);
  await editor(page).click();
  await page.keyboard.type("It left on Friday");
  await button(page, "Send").click();
  await expect(button(page, "Undo")).toBeVisible();
  await openTab("Profile");
  await inWidget(page, "A vase").click();
  await expect(timeline(page).last().getByText("A vase")).toBeVisible();
  const savedText = () => page.evaluate(() => localStorage.getItem("root"));
  await button(page, "Undo").click();
  // The vase is in front, so the text cannot return to an editor on screen. It is looked for in
  // the browser's storage, where it waits for its own conversation.
  await expect.poll(savedText).toContain("It left on Friday");

  // Fills the vase's composer before the merge. The mail then has no empty editor to go to and
  // appears in the timeline as a draft with Edit, while "We do" stays untouched.
  await editor(page).click();
  await page.keyboard.type("We do");
  app.demo.state.workspaces[0].conversations.delete(parcel.id);
  const data = { mergeableConversationIds: [parcel.id] };
  app.demo.commands.emit({ event: "CONVERSATIONS_MERGED", data });
  await expect(timeline(page).getByText("It left on Friday")).toBeVisible();
  await expect(button(page, "Edit")).toBeVisible();
  await expect(editor(page)).toHaveText("We do");
});

test("three conversations become one, after a warning that names both customers", async ({
  page,
  app,
}) => {
  const [{ conversations }] = app.demo.state.workspaces;
  const { records, openTab } = await openProfile(page, app, ["A rug", "A vase"]);
  const [rug, , parcel] = records;
  if (!rug?.creator || !parcel) throw new Error("There are too few conversations");
  // Each record has its own copy of the creator, so this changes the rug alone. Its creatorId
  // stays the same, which keeps it in the widget while the dialog counts two customers.
  rug.creator.email = "nell@office.test";
  await openTab("Profile");
  await inWidget(page, "Merge Conversations").click();
  await expect(dialog(page)).toContainText("the conversations of multiple customers");
  await expect(dialog(page).getByText("1. nell@example.com")).toBeVisible();
  await expect(dialog(page).getByText("2. nell@office.test")).toBeVisible();

  // The merge takes place all the same.
  app.demo.commands.fault({ operation: "mergeConversations", drop: "answer" });
  // The double click must lead to a single request, which is counted at the end. As the answer
  // gets lost, the page has to find out by other means that the merge has worked.
  await merge(page).dblclick();
  await expectToast(page, "Conversations merged successfully");
  for (const text of ["A rug", "A vase", PARCEL]) {
    await expect(timeline(page).getByText(text)).toBeVisible();
  }
  // In the order rug, vase, parcel: the two earlier conversations are gone and the newest one has
  // taken them in.
  expect(records.map(({ id }) => conversations.has(id))).toEqual([false, false, true]);
  const merges = app.demo.requests.filter(({ operation }) => operation === "mergeConversations");
  expect(merges).toHaveLength(1);
});

test("a merge takes along what is being written, and closes the screens of what has gone", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  const { openTab } = await openProfile(page, app, ["A vase"], "lead");
  await editor(page).click();
  await page.keyboard.type("Let me look");
  await openTab("Profile");
  await inWidget(page, "A vase").click();
  await expect(timeline(page).last().getByText("A vase")).toBeVisible();
  await openTab("Profile");

  commands.fault({ operation: "checkForMergeConversations", status: 500 });
  await inWidget(page, "Merge Conversations").click();
  await expectToast(page, "Something went wrong. Please try again later.");
  // The dialog opens in spite of the failed check, but what would be merged is unknown, so only
  // Cancel is left.
  await expect(merge(page)).toBeDisabled();
  await dialog(page).getByRole("button", { name: "Cancel" }).click();

  await inWidget(page, "Merge Conversations").click();
  await expect(dialog(page)).toContainText("merge all open conversations of the user?");
  commands.fault({ operation: "mergeConversations", status: 500 });
  // The refused merge leaves the dialog open, so the next press needs no second way through the
  // profile.
  await merge(page).click();
  await expectToast(page, "Could not merge conversations, please try again");
  // This time the merge works and a conversation cannot be loaded once. Success has to be reported
  // all the same.
  commands.fault({ operation: "getConversationById", status: 400 });
  await merge(page).click();
  await expectToast(page, "Conversations merged successfully");
  // The merge was started from the vase, yet the parcel comes to the front with the text begun
  // there, because the vase no longer exists.
  await expect(timeline(page).last().getByText(PARCEL)).toBeVisible();
  await expect(editor(page)).toHaveText("Let me look");

  // A single Back reaches the list. Had the vase's screen stayed behind, it would show up here
  // instead.
  await button(page, "Back").last().click();
  await expect(page.getByTestId("conversation-row").first()).toBeVisible();
  await expect(timeline(page)).toHaveCount(0);
});
