/*
 * Plays a support agent in a browser against a demo server, while the tests act on that server as
 * the customer, a colleague or the network itself. openChat puts one chat on the server, signs in
 * and opens it, and returns the id for further commands together with the stored record. The tests
 * then compare two sides: what the page shows, and what the server holds after the page has
 * reported back. As both change asynchronously, a step that depends on an earlier one first waits
 * for its visible or stored result.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button, editor, timeline } from "./screen";
import { expect, signIn, test } from "./workspace";

/** A chat that Ann has answered before. */
async function openChat(page: Page, { demo }: AppServer) {
  const { conversationId } = demo.commands.customerStarts({ text: "Where is my parcel?" });
  // Object.assign returns its first argument, so record is the stored conversation itself and
  // later changes made to it in place can be read from it. Were the id unknown, the fields would
  // land in a loose object that no page shows.
  const record = Object.assign(demo.state.workspaces[0].conversations.get(conversationId) ?? {}, {
    assignee: "agent-ann",
    priority: "LOW",
    firstResponseTime: 1,
  });
  await page.goto("/");
  await signIn(page);
  await page.getByRole("button", { name: "Where is my parcel?" }).click();
  // The message has to be in the timeline before a test goes on, or its first event could arrive
  // while the chat is still opening.
  await expect(timeline(page).getByText("Where is my parcel?")).toBeVisible();
  return { conversationId, record };
}

test("an answer and a note come in while the agent types, and her text stays as it is", async ({
  page,
  app,
}) => {
  const { conversationId } = await openChat(page, app);
  await editor(page).click();
  await page.keyboard.type("Let me ");
  await expect(button(page, "Send")).toBeVisible();
  // Measured only after the first words are typed and Send has appeared, so that a shift caused by
  // typing is not taken for one caused by the incoming messages.
  const place = await editor(page).boundingBox();

  app.demo.commands.customerWrites({ conversationId, text: "It is a present" });
  // There is no second click into the editor: had the customer's message taken the focus away,
  // these words would be lost and the full sentence below would not match.
  await page.keyboard.type("have ");
  app.demo.commands.colleagueWrites({ conversationId, text: "It left today", mentions: [] });
  await expect(timeline(page).getByText("It is a present")).toBeInViewport();
  await expect(timeline(page).getByText("It left today")).toBeInViewport();
  await page.keyboard.type("a look");

  await expect(editor(page)).toHaveText("Let me have a look");
  expect(await editor(page).boundingBox()).toEqual(place);

  // She has seen them.
  const { conversations } = app.demo.state.workspaces[0];
  // The page reports the reading on its own time, hence the poll. A conversation that is gone
  // gives undefined, which does not pass for 0.
  await expect.poll(() => conversations.get(conversationId)?.agentUnReadMessagesCount).toBe(0);
  await button(page, "Back").click();
  // The row is found by the customer's text although the colleague wrote after it, so the note
  // must not take its place in the list.
  const row = page.getByTestId("conversation-row").filter({ hasText: "It is a present" });
  await expect(row).toBeVisible();
  await expect(row.getByLabel("Unread")).toBeHidden();
});

test("what a colleague marks as unread stays so, also in front of the agent", async ({
  page,
  app,
}) => {
  const { conversationId } = await openChat(page, app);
  const { conversations } = app.demo.state.workspaces[0];
  // Opening the chat brings the count to 0. Without waiting for that, a late report of the reading
  // could wipe out the mark that is set next.
  await expect.poll(() => conversations.get(conversationId)?.agentUnReadMessagesCount).toBe(0);
  const data = { id: conversationId, agentUnReadMessagesCount: 1 };
  app.demo.commands.emit({ event: "AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION", data });
  app.demo.commands.colleagueWrites({ conversationId, text: "Please look again", mentions: [] });
  await expect(timeline(page).getByText("Please look again")).toBeVisible();
  await button(page, "Back").click();
  const row = page.getByTestId("conversation-row").filter({ hasText: "Where is my parcel?" });
  await expect(row.getByLabel("Unread")).toBeVisible();
});

test("what happened in an outage is shown once, and a reply leaves the new assignee alone", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  const { conversationId, record } = await openChat(page, app);
  commands.colleagueWrites({ conversationId, text: "One moment" });
  await expect(timeline(page).getByText("One moment")).toBeVisible();

  // Both changes happen while the page is cut off, so it can show them only by catching up after
  // the network is back.
  commands.network({ up: false });
  commands.customerWrites({ conversationId, text: "Anybody there?" });
  commands.colleagueChanges({ conversationId, assignee: "agent-ben" });
  commands.network({ up: true });
  await expect(timeline(page).getByText(/assigned this conversation to themselves/)).toBeVisible();
  for (const text of ["Where is my parcel?", "One moment", "Anybody there?"]) {
    // A count of 1 rules out both a message lost in the outage and one added twice when the page
    // catches up.
    await expect(timeline(page).getByText(text)).toHaveCount(1);
  }
  const { conversations } = app.demo.state.workspaces[0];
  await expect.poll(() => conversations.get(conversationId)?.agentUnReadMessagesCount).toBe(0);

  await editor(page).click();
  await page.keyboard.type("Ben will help you");
  await button(page, "Send").click();
  // The reply must have reached the customer before the assignee is looked at, as it is the reply
  // that could have moved the conversation from Ben to its writer.
  await expect.poll(() => commands.customerReceived({ conversationId })).toHaveLength(1);
  await button(page, "More options").click();
  await expect(button(page, /Assigned to: Ben/)).toBeVisible();
  expect(record.assignee).toBe("agent-ben");
});

test("priority and assignee are changed from the header's sheet", async ({ page, app }) => {
  const { record } = await openChat(page, app);
  await button(page, "More options").click();
  app.demo.commands.fault({ operation: "updateConversationPriority", status: 500 });
  await button(page, "Mark as High Priority").click();
  await expect(page.getByText("The priority could not be changed.")).toBeVisible();
  // The fault is used up by the first press, so the same button works now without being reset.
  await button(page, "Mark as High Priority").click();
  await expect(button(page, "Lower Priority")).toBeVisible();
  expect(record.priority).toBe("HIGH");

  await button(page, /Assigned to: You/).click();
  await expect(page.getByText("Copy Ticket URL")).toHaveCount(0);
  // Typed without a click, so the list of assignees has to take the focus when it replaces the
  // sheet.
  await page.keyboard.type("ben okafor");
  await page.getByText("Ben Okafor", { exact: true }).filter({ visible: true }).click();
  await expect(timeline(page).getByText(/You assigned this conversation to Ben/)).toBeVisible();
  expect(record.assignee).toBe("agent-ben");
});
