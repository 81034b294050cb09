/*
 * Checks the inbox filters in a real browser page against the demo server's own data. The expected
 * conversations are worked out directly from the state in app.demo, by found or a similar filter,
 * and then compared with the rows and tab counts the page shows. The tests also change that state
 * in place, so expectations have to be computed after such a change. Before each test the setup
 * gives the conversations distinct subjects and signs in, because rows are recognised by subject
 * alone.
 */
import type { Page } from "@playwright/test";
import type { StoredConversation } from "../demo/data/conversations";
import type { AppServer } from "../scripts/appServer";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

const DAY = 86_400_000;
/**
 * A conversation of any other type, or with no type, counts as a ticket.
 */
const LIVE = ["messenger", "whatsapp", "facebook_message", "instagram_message"];

type Test = (conversation: StoredConversation) => boolean;
/**
 * The default status test in found, so a caller that wants closed or snoozed conversations has to
 * pass its own.
 */
const isOpen: Test = ({ status }) => status === "OPEN";

/** The newest first, as the inbox shows them. */
const found = ({ demo }: AppServer, isWanted: Test, hasStatus = isOpen) =>
  [...demo.state.workspaces[0].conversations.values()]
    .filter((one) => !one.isArchived && hasStatus(one) && isWanted(one))
    .sort((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));

/**
 * A string name matches as a substring, so subjects must not contain one another.
 */
const row = (page: Page, { subject = "" }: StoredConversation) =>
  page.getByRole("button", { name: subject });
/**
 * The optional ending lets a tab be opened whether or not something is chosen in it. The anchors
 * keep "Tags" from also matching "Exclude Tags".
 */
const openTab = (page: Page, name: string) =>
  page.getByRole("tab", { name: new RegExp(`^${name}(, \\d+ chosen)?$`) }).click();
/**
 * Returns a function so that KINDS can be built before any page exists.
 */
const tick = (label: string) => (page: Page) =>
  page.getByRole("checkbox", { name: label, exact: true }).click();

/** The inbox shows these, the first on top, and its tabs have their numbers. */
async function expectInbox(page: Page, conversations: StoredConversation[]) {
  // With five conversations, two of them live, the tabs must read All (5), Chats (2) and Tickets
  // (3). The counts cover the whole list, while only the first three rows are looked for.
  const live = conversations.filter(({ type = "" }) => LIVE.includes(type)).length;
  await expect(button(page, `All (${conversations.length})`)).toBeVisible();
  await expect(button(page, `Chats (${live})`)).toBeVisible();
  await expect(button(page, `Tickets (${conversations.length - live})`)).toBeVisible();
  for (const one of conversations.slice(0, 3)) await expect(row(page, one)).toBeVisible();
}

// The subjects are set before the page loads. The closing full stop matters: "Question 1." is not
// part of "Question 12.", whereas "Question 1" would be. The last wait accepts only a count that
// starts with 1 to 9, so a test does not begin on an inbox still showing zero.
test.beforeEach(async ({ page, app }) => {
  for (const one of app.demo.state.workspaces[0].conversations.values()) {
    one.subject = `Question ${one.id.replace("conversation-", "")}.`;
  }
  await page.goto("/");
  await signIn(page);
  await expect(button(page, /^All \([1-9]/)).toBeVisible();
});

const chooseDate = (span: string) => async (page: Page) => {
  await button(page, /^Select value/).click();
  await page.getByRole("radio", { name: span, exact: true }).click();
};

/**
 * Each entry pairs a choice made in the page with the same rule written against the stored data.
 * The date rule calls Date.now() whenever it runs, not once when the list is built.
 */
const KINDS: [tab: string, choose: (page: Page) => Promise<void>, isWanted: Test][] = [
  ["Channel", tick("Email"), ({ type }) => type === "email"],
  [
    "Brands",
    tick("Little Tide"),
    ({ appClientId, email }) =>
      appClientId === "store-little-tide" || email === "hello@littletide.test",
  ],
  ["Agent", tick("Ben Okafor"), ({ assignee }) => assignee === "agent-ben"],
  ["Tags", tick("Damaged"), ({ tags }) => !!tags?.includes("tag-damaged")],
  ["Exclude Tags", tick("Damaged"), ({ tags }) => !tags?.includes("tag-damaged")],
  ["Facebook/Instagram Pages", tick("Tidewick"), ({ email }) => email === "page-tidewick"],
  [
    "Topics",
    tick("Where is my order? (Order Topic)"),
    ({ scenarioId }) => scenarioId === "topic-tracking",
  ],
  ["Priority", tick("High"), ({ priority }) => priority === "HIGH"],
  ["Emails", tick("returns@tidewick.test"), ({ email }) => email === "returns@tidewick.test"],
  ["User type", tick("Visitors"), ({ creator }) => creator?.type === "lead"],
  [
    "Created Date",
    chooseDate("Last 7 days"),
    ({ createdAt }) => Number(createdAt) > Date.now() - 7 * DAY,
  ],
  ["Closed Date", chooseDate("Before"), ({ firstClosedAt }) => firstClosedAt !== undefined],
  ["Last Reply", tick("Customer"), ({ lastMessageSenderType: last }) => last === "customer"],
];

test("each kind of filter finds its conversations, and the tabs count them", async ({
  page,
  app,
}) => {
  // Triples the time limit, as the whole filter dialog is gone through once for each kind.
  test.slow();
  // The array is new but holds the stored objects themselves, so setting firstClosedAt below
  // changes the server's data. Those conversations stay open and remain in the inbox, which gives
  // the "Closed Date" filter something to find.
  const all = found(app, () => true);
  // They have been closed before.
  for (const one of all.slice(3, 6)) one.firstClosedAt = Date.now() - DAY;

  for (const [tab, choose, isWanted] of KINDS) {
    await button(page, "Filter").click();
    // Removes the choice of the round before, which would otherwise narrow this one too.
    await button(page, "Clear filters").click();
    await openTab(page, tab);
    await choose(page);
    await expect(page.getByRole("tab", { name: `${tab}, 1 chosen` })).toBeVisible();
    await button(page, "Apply").click();

    const wanted = found(app, isWanted);
    // The filter must keep some conversations and drop some. Without both bounds, a filter that
    // does nothing or a rule that matches nothing could go unnoticed. The tab name is the message,
    // to tell which kind failed.
    expect(wanted.length, tab).toBeGreaterThan(0);
    expect(wanted.length, tab).toBeLessThan(all.length);
    await expectInbox(page, wanted);
    // The bounds above ensure that an unwanted conversation exists.
    const other = all.find((one) => !isWanted(one)) ?? all[0];
    if (other) await expect(row(page, other)).toHaveCount(0);
  }

  await button(page, "Filter").click();
  await button(page, "Clear filters").click();
  await openTab(page, "Status");
  await page.getByRole("radio", { name: "Closed" }).click();
  await button(page, "Apply").click();
  await expectInbox(
    page,
    found(
      app,
      () => true,
      ({ status }) => status === "CLOSED",
    ),
  );
});

test("what is filtered already shows as chosen, and a cancelled change leaves the view", async ({
  page,
  app,
}) => {
  await button(page, "Filter").click();
  await openTab(page, "Tags");
  await page.getByPlaceholder("Search").fill("RETURN >");
  await tick("Select All")(page);
  // Select All is expected to choose every tag that is not archived, whatever the search text is.
  const count = app.demo.state.workspaces[0].tags.filter(({ isArchived }) => !isArchived).length;
  await expect(page.getByRole("tab", { name: `Tags, ${count} chosen` })).toBeVisible();
  // Unticks one of the chosen tags, which leaves Select All half set and the count one lower.
  await tick("Return > Refund")(page);
  await expect(page.getByRole("checkbox", { name: "Select All" })).toHaveAttribute(
    "aria-checked",
    "mixed",
  );
  await button(page, "Apply").click();
  await expect(button(page, "Filter")).toHaveAttribute("aria-selected", "true");

  await button(page, "Filter").click();
  await expect(page.getByRole("tab", { name: `Tags, ${count - 1} chosen` })).toBeVisible();
  // Cancel is expected to drop the applied tag filter as well, not just changes made since
  // reopening: the inbox lists all open conversations again.
  await button(page, "Cancel").click();
  await expect(button(page, "Filter")).toHaveAttribute("aria-selected", "false");
  await expectInbox(
    page,
    found(app, () => true),
  );
});

/**
 * The menu entry is its name followed by a count. Waiting for the renamed button makes sure the
 * view has changed before the caller goes on.
 */
async function showView(page: Page, name: string) {
  await button(page, /Views$/).click();
  await page.getByRole("button", { name: new RegExp(`^${name}\\s*\\d+`) }).click();
  await expect(button(page, `${name}, choose another view`)).toBeVisible();
}

test("a view that no tab describes keeps its meaning while it is narrowed", async ({
  page,
  app,
}) => {
  const isMentioned: Test = ({ mentions }) => !!mentions?.includes("agent-ann");
  // Making the newest mention urgent ensures the narrowed list has a match, if there is any open
  // mention.
  const urgent = found(app, isMentioned)[0];
  if (urgent) urgent.priority = "HIGH";
  await showView(page, "Mentions");
  await button(page, "Filter").click();
  await openTab(page, "Priority");
  await tick("High")(page);
  await button(page, "Apply").click();
  await expectInbox(
    page,
    found(app, (one) => isMentioned(one) && one.priority === "HIGH"),
  );

  const { conversations } = app.demo.state.workspaces[0];
  // The trash is filtered by hand because found leaves out archived conversations and, by default,
  // those that are not open.
  const thrownAway = [...conversations.values()].filter(({ isArchived }) => isArchived);
  await showView(page, "Trash");
  await button(page, "Filter").click();
  await openTab(page, "Last Reply");
  await tick("Agent")(page);
  await button(page, "Apply").click();
  // The choice labelled "Agent" is stored as "operator".
  await expectInbox(
    page,
    thrownAway.filter(({ lastMessageSenderType: last }) => last === "operator"),
  );
});

test("a view of several statuses offers these, and shows and counts one at a time", async ({
  page,
  app,
}) => {
  const [workspace] = app.demo.state.workspaces;
  workspace.views.push({
    ...{ id: "view-done", name: "Done with", emoji: "🔥" },
    filters: [{ property: "status", values: ["CLOSED", "SNOOZED"] }],
    sharing: { type: "PUBLIC", sharedWith: [] },
  });
  const ofStatus = (wanted: string) =>
    found(
      app,
      () => true,
      ({ status }) => status === wanted,
    );
  await button(page, /Views$/).click();
  // The number beside the view counts the snoozed ones alone: with two snoozed and four closed it
  // must be 2, not 6.
  await button(page, new RegExp(`^Done with\\s*${ofStatus("SNOOZED").length}$`)).click();
  await expectInbox(page, ofStatus("SNOOZED"));

  await button(page, "Filter").click();
  await openTab(page, "Status");
  // The array form checks number and order too, so no other status may be offered, and Snoozed
  // comes first although the view names CLOSED first.
  await expect(page.getByRole("radio")).toHaveText(["Snoozed", "Closed"]);
  await expect(page.getByRole("radio", { name: "Snoozed" })).toBeChecked();
  await page.getByRole("radio", { name: "Closed" }).click();
  await button(page, "Apply").click();
  await expectInbox(page, ofStatus("CLOSED"));
});

test("a live event lists a conversation only where it belongs", async ({ page, app }) => {
  const { commands } = app.demo;
  const mail = found(app, ({ type }) => type === "email").at(-1);
  const chat = found(app, ({ type }) => type === "whatsapp")[0];
  // Asks again until one listener is connected, so the messages below are not sent before the page
  // can receive them.
  await expect.poll(commands.listeners).toBe(1);
  await showView(page, "Whatsapp");
  await expectInbox(
    page,
    found(app, ({ type }) => type === "whatsapp"),
  );

  // The message that must stay hidden goes first. Once the later one is visible, the absence of
  // the earlier one means something; checked straight away, it would pass before any event
  // arrived.
  commands.customerWrites({ conversationId: mail?.id ?? "", text: "A mail, not a chat" });
  commands.customerWrites({ conversationId: chat?.id ?? "", text: "Are you there?" });
  await expect(page.getByText("Are you there?")).toBeVisible();
  await expectInbox(
    page,
    found(app, ({ type }) => type === "whatsapp"),
  );
  await expect(page.getByText("A mail, not a chat")).toHaveCount(0);

  await button(page, /^More/).click();
  await button(page, "Sign Out").click();
  await signIn(page, "ben@demo.test");
  await expect(button(page, /^All \([1-9]/)).toBeVisible();
  // The new session has to be listening before the next messages are sent.
  await expect.poll(commands.listeners).toBe(1);
  const hers = found(app, ({ assignee }) => assignee === "agent-ann")[0];
  const his = found(app, ({ assignee }) => assignee === "agent-ben").at(-1);
  // Same order as before: Ann's message precedes Ben's, whose appearance shows when to check that
  // hers is absent.
  commands.customerWrites({ conversationId: hers?.id ?? "", text: "For Ann alone" });
  commands.customerWrites({ conversationId: his?.id ?? "", text: "For Ben" });
  await expect(page.getByText("For Ben")).toBeVisible();
  await expect(page.getByText("For Ann alone")).toHaveCount(0);
});
