/*
 * Feeds the inbox records and events whose fields have the wrong shape, and checks that messages
 * still show or that the agent finds a way back. The setup turns one stored conversation into a
 * listed row named "An odd one", signs in and waits for the live connection. Each test then breaks
 * one thing, through an event or a faulty answer, and goes on using the same row.
 */
import type { Page } from "@playwright/test";
import { button, timeline } from "./screen";
import { expect, signIn, test } from "./workspace";

const conversationId = "conversation-1";
const LIST = "helpdesk-agent/views/conversations";

const row = (page: Page) => page.getByRole("button", { name: "An odd one" });
const failure = (page: Page) => page.getByText("This screen could not be shown");

// The state is changed before the page loads, so that the first list already has the row. The wait
// for one listener comes last: an event emitted earlier would reach nobody.
test.beforeEach(async ({ page, app }) => {
  const conversation = app.demo.state.workspaces[0].conversations.get(conversationId);
  const listed = { status: "OPEN", isArchived: false, isItYotpo: false, subject: "An odd one" };
  Object.assign(conversation ?? {}, { type: "messenger", ...listed });
  app.demo.commands.history({ conversationId, length: 2 });
  await page.goto("/");
  await signIn(page);
  await expect(row(page)).toBeVisible();
  await expect.poll(app.demo.commands.listeners).toBe(1);
});

test("odd reactions and presence events cost no message", async ({ page, app }) => {
  const { emit } = app.demo.commands;
  await row(page).click();
  await expect(timeline(page).getByText("No. 2. ")).toBeVisible();
  // These events come without data. The messages emitted after them must still appear, which shows
  // that the app goes on listening.
  for (const event of ["operator_viewing", "operator_typing", "customer_typing"]) {
    emit({ event, data: null });
  }
  emit({ event: "COOKIE_STATUS_CHANGED", data: null });
  // Two wrong shapes of `reactions`: a bare string where a list belongs, and a list that holds
  // null. The keys become ids and texts, so "Odd text" and "Odd empty" must both show.
  for (const [id, reactions] of Object.entries({ text: "like", empty: [null] })) {
    const message = { id, conversationId, type: "text", mediaType: "text", senderType: "customer" };
    emit({
      event: "conversation_new_message_added",
      data: { ...message, mediaValue: `Odd ${id}`, createdAt: Date.now(), reactions },
    });
    await expect(timeline(page).getByText(`Odd ${id}`)).toBeVisible();
  }
});

test("a conversation that cannot be shown leaves the way back", async ({ page, app }) => {
  const { emit } = app.demo.commands;
  // A number in place of the list of tags. Only the open conversation fails on it; the row in the
  // inbox still shows.
  emit({ event: "CONVERSATION_TAGS_UPDATED", data: { id: conversationId, tagsOfConversation: 7 } });
  // The tags give no sign to wait for in the list. This message is sent after them, and its text
  // in the row tells when to go on.
  app.demo.commands.customerWrites({ conversationId, text: "Still there?" });
  await expect(row(page)).toContainText("Still there?");
  await row(page).click();
  await expect(failure(page)).toBeVisible();
  await button(page, "Back to the inbox").click();
  await expect(failure(page)).toBeHidden();
  await expect(row(page)).toBeVisible();
});

test("a search that cannot be shown leaves the way back, and starts anew", async ({
  page,
  app,
}) => {
  const field = page.getByRole("textbox", { name: "Search" });
  await button(page, "Search").click();
  // A successful answer whose only row is null, so it is showing the results that fails, not the
  // request.
  app.demo.commands.fault({ path: LIST, status: 200, answer: [null] });
  await field.fill("rug");
  await field.press("Enter");
  await button(page, "Back to the inbox").click();
  await expect(row(page)).toBeVisible();
  await button(page, "Search").click();
  // The earlier "rug" must be gone, or the search could run into the same failure again.
  await expect(field).toHaveValue("");
});
