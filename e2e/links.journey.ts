/*
 * Follows links and notifications to conversations in two workspaces and checks which screen the
 * agent ends on. chatOf prepares a conversation with a text that tells its open screen from its
 * row in the inbox. From there a test either loads the link afresh through startWith, which needs
 * a stored session, or hands it to the running app through follow. The later tests have sheets,
 * dialogs or half-filled forms open when the link arrives.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { drag } from "./fingers";
import { button, editor, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

/** Notifications stand in the page as buttons, where a journey can press them. */
test.beforeEach(async ({ page }) => {
  // An init script runs in each new document before the page's own scripts, so the app finds the
  // replacement there even after a reload.
  await page.addInitScript(() => {
    class Notification {
      /**
       * Already granted, so that the app can show notifications without asking first.
       */
      static permission = "granted";
      onclick?: () => void;
      button = document.createElement("button");
      constructor(_: string, { body }: { body: string }) {
        this.button.ariaLabel = `Notification: ${body}`;
        // Fixed at the top and above the other layers, so that an open screen does not cover it
        // when it is pressed.
        this.button.style.cssText = "position: fixed; top: 0; height: 8px; z-index: 9999";
        // The handler is looked up at the press and not now, because it can be set on the object
        // only after the constructor has returned.
        this.button.onclick = () => this.onclick?.();
        document.body.append(this.button);
      }
      close() {
        this.button.remove();
      }
    }
    Object.assign(window, { Notification });
  });
});

/** An open chat of a workspace, with a message that only the conversation's own screen shows. */
function chatOf({ demo }: AppServer, workspace: "Tidewick" | "Nettle", place = 0) {
  const owner = demo.state.workspaces[workspace === "Tidewick" ? 0 : 1];
  const chats = [...(owner?.conversations.values() ?? [])].filter(
    ({ type, isArchived }) => type === "messenger" && !isArchived,
  );
  const id = chats[place]?.id;
  if (!owner || !id) throw new Error("There are too few chats");
  // Links name a conversation by its id or by its bare number: "conversation-112" gives 112.
  const number = Number(id.replace("conversation-", ""));
  const text = `This is number ${number}`;
  demo.commands.customerWrites({ conversationId: id, text });
  // This later message takes over the preview in the inbox row. Seeing the first text therefore
  // means that the conversation itself is open.
  demo.commands.customerWrites({ conversationId: id, text: `Last words in ${workspace}` });
  return { id, number, text, tenantId: owner.id };
}

/**
 * Copies of the text on hidden screens do not count.
 */
const shown = (page: Page, text: string) => page.getByText(text).filter({ visible: true });
const goBack = (page: Page) => page.getByRole("button", { name: "Back", exact: true }).click();

async function start(page: Page) {
  await page.goto("/");
  await signIn(page);
  // Rows in the inbox show that the sign-in is through and the list has loaded.
  await expect(page.getByRole("button", { name: /CUSTOMER|VISITOR/ }).first()).toBeVisible();
}

/** Starts the app anew with a link, once the session has been stored. */
async function startWith(page: Page, link: string) {
  await start(page);
  // The link is loaded as a new page, which knows of the sign-in only what was stored. "root" may
  // not exist yet, hence the "?.".
  await page.waitForFunction(() => localStorage.root?.includes('"isAppLoaded":true'));
  await page.goto(link);
}

/** A link that reaches the running app. */
const follow = (page: Page, link: string) =>
  page.evaluate((address) => {
    // pushState changes the address but fires no event, so the popstate that the app listens for
    // is sent by hand.
    history.pushState(null, "", address);
    dispatchEvent(new PopStateEvent("popstate"));
  }, link);

test("a link into the other workspace opens its conversation from a cold start", async ({
  page,
  app,
}) => {
  const chat = chatOf(app, "Nettle");
  // The link carries no workspace, so the app has to find out by itself that the conversation
  // belongs to the other one.
  await startWith(page, `/inbox?id=${chat.id}`);
  await expect(shown(page, chat.text)).toBeVisible();
  await goBack(page);
  await expect(page.getByRole("button", { name: /Last words in Nettle/ })).toBeVisible();
});

test("a link waits for the sign-in, and for no second one", async ({ page, app }) => {
  const chat = chatOf(app, "Tidewick");
  // Opened while nobody is signed in; the link has to be kept until the agent is.
  await page.goto(`/inbox?conversationNo=${chat.number}`);
  await signIn(page);
  await expect(shown(page, chat.text)).toBeVisible();

  await goBack(page);
  await button(page, "More").click();
  await page.getByRole("button", { name: "Sign Out" }).click();
  await signIn(page);
  await expect(page.getByRole("button", { name: /Last words in Tidewick/ })).toBeVisible();
  const asked = app.demo.requests.filter(({ body }) =>
    JSON.stringify(body).includes(`"conversationNo":${chat.number}`),
  );
  // The log covers both sign-ins. A second request would mean that the link was followed again
  // after signing out.
  expect(asked).toHaveLength(1);
});

test("short and coded links take the place of the open conversation", async ({ page, app }) => {
  const [first, second] = [chatOf(app, "Tidewick"), chatOf(app, "Tidewick", 1)];
  const foreign = chatOf(app, "Nettle");
  await start(page);
  await follow(page, `/s/${first.id}`);
  await expect(shown(page, first.text)).toBeVisible();
  await follow(page, `/s/${second.id}`);
  await expect(shown(page, second.text)).toBeVisible();

  // The code is JSON in Base64. It can contain "+", which a query string reads as a space, so it
  // is encoded once more for the address.
  const code = btoa(JSON.stringify({ conversationNo: foreign.number, tenantId: foreign.tenantId }));
  await follow(page, `/inbox?code=${encodeURIComponent(code)}`);
  await expect(shown(page, foreign.text)).toBeVisible();
  // Zero matches is stricter than hidden: the earlier conversation has to be gone from the page,
  // not just lie beneath the new one.
  await expect(page.getByText(second.text)).toHaveCount(0);
  await goBack(page);
  await expect(page.getByRole("button", { name: /Last words in Nettle/ })).toBeVisible();
});

test("a link to a conversation that the other workspace lacks ends in that inbox", async ({
  page,
  app,
}) => {
  const [open, foreign] = [chatOf(app, "Tidewick"), chatOf(app, "Nettle")];
  await startWith(page, `/inbox?id=${open.id}`);
  await expect(shown(page, open.text)).toBeVisible();

  // The workspace is named and the conversation cannot be found there. The switch has to stay in
  // force even so, which the Nettle row proves.
  await follow(page, `/inbox?id=conversation-0&tenantId=${foreign.tenantId}`);
  await expectToast(page, "Conversation doesn't exist");
  await expect(page.getByRole("button", { name: /Last words in Nettle/ })).toBeVisible();
  await expect(page.getByText(open.text)).toHaveCount(0);
});

test("a workspace that refuses the agent leaves her in her own", async ({ page, app }) => {
  const [own, foreign] = [chatOf(app, "Tidewick"), chatOf(app, "Nettle")];
  const answer = { data: { message: "Your seat has been removed" } };
  // In place before the app starts, because the link asks for the switch right away. The refusal's
  // own message is what the toast has to show.
  app.demo.commands.fault({ path: "auth/switchtenant", status: 403, answer });
  await startWith(page, `/s/${foreign.id}`);
  await expectToast(page, "Your seat has been removed");
  // Pressing a row proves that her own workspace still works after the failed switch.
  await page.getByRole("button", { name: /Last words in Tidewick/ }).click();
  await expect(shown(page, own.text)).toBeVisible();
});

test("a pressed notification leads back to its workspace and shows what it announced", async ({
  page,
  app,
}) => {
  const [own, foreign] = [chatOf(app, "Tidewick"), chatOf(app, "Nettle")];
  // The chat is assigned to the agent first, so that messages in it are announced to her.
  app.demo.commands.colleagueChanges({ conversationId: own.id, assignee: "agent-ann" });
  await start(page);
  // Each try below writes another message and may add another button, so the newest one is taken.
  const notification = page.getByRole("button", { name: "Notification: Where is my rug?" }).last();
  // The live events may connect a moment after the first rows.
  await expect(async () => {
    app.demo.commands.customerWrites({ conversationId: own.id, text: "Where is my rug?" });
    await expect(notification).toBeVisible({ timeout: 2000 });
  }).toPass();

  await follow(page, `/s/${foreign.id}`);
  await expect(shown(page, foreign.text)).toBeVisible();
  await notification.click();
  await expect(shown(page, own.text)).toBeVisible();
  await expect(shown(page, "Where is my rug?").last()).toBeVisible();
  await expect(page.getByText(foreign.text)).toHaveCount(0);
  await goBack(page);

  // The service is slow, and the agent has better things to do than to wait.
  const answer = Promise.withResolvers<void>();
  const operation = "getConversationWithCreatorDetailV2";
  // The answer is held back until the promise is resolved, which lets the test decide when the
  // slow service replies.
  app.demo.commands.fault({ operation, until: answer.promise });
  app.demo.commands.customerWrites({ conversationId: own.id, text: "Where is my rug?" });
  await notification.click();
  const dialogs = page.getByRole("dialog");
  // The pressed notification shows a dialog while it waits; this is what the agent then closes.
  await expect(dialogs).toHaveCount(1);
  // The key is pressed again at each try, since a single press could come before the dialog
  // listens.
  await expect(async () => {
    await page.keyboard.press("Escape");
    await expect(dialogs).toHaveCount(0, { timeout: 1000 });
  }).toPass();
  await button(page, "New conversation").click();
  await editor(page).click();
  await page.keyboard.type("Dear");
  // Listening starts before the answer is let go, as a response that came earlier would be missed.
  const late = page.waitForResponse((response) =>
    (response.request().postData() ?? "").includes(operation),
  );
  answer.resolve();
  await (await late).finished();
  // The late answer is in by now. Had it opened its conversation after all, these keys would not
  // reach the new message and the text would stop at "Dear".
  await page.keyboard.type(" customer");
  await expect(editor(page)).toHaveText("Dear customer");
});

test("nothing that was open about another customer covers the conversation of a link", async ({
  page,
  app,
}) => {
  const [first, second] = [chatOf(app, "Tidewick"), chatOf(app, "Tidewick", 1)];
  const photos = [...app.demo.state.workspaces[0].conversations.values()].find(
    ({ subject }) => subject === "Photos of the crack",
  );
  await start(page);
  const row = await page.getByTestId("conversation-row").nth(2).boundingBox();
  if (!row) throw new Error("There are too few rows");
  const [x, y] = [row.x + row.width - 60, row.y + row.height / 2];
  // A swipe of 240 pixels to the left, begun 60 pixels inside the right edge. It uncovers the
  // row's own buttons.
  await drag(page, { x, y }, { x: x - 240, y });
  await button(page, "More").first().click();
  await expect(button(page, "Snooze")).toBeVisible();
  // The link arrives while the sheet with "Snooze" is open. No dialog may be left, or its actions
  // would lie over another customer's conversation.
  await follow(page, `/s/${first.id}`);
  await expect(shown(page, first.text)).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);

  await follow(page, `/s/${photos?.id}`);
  await timeline(page).getByRole("button", { name: "crack.jpg" }).click();
  await expect(page.getByRole("dialog", { name: "Media viewer" })).toBeVisible();
  // The same once more with the media viewer, which was opened from within a conversation.
  await follow(page, `/s/${second.id}`);
  await expect(shown(page, second.text)).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("what stands in a form waits there while a link takes the agent away", async ({
  page,
  app,
}) => {
  const chat = chatOf(app, "Tidewick");
  // Leaves by a link and comes back to the inbox without loading the page again. Each form has to
  // be opened anew afterwards, which shows whether its content was kept.
  const followAndReturn = async () => {
    await follow(page, `/s/${chat.id}`);
    await expect(shown(page, chat.text)).toBeVisible();
    // A sheet that is still closing has a "Back", too.
    await expect(page.getByRole("dialog")).toHaveCount(0);
    await goBack(page);
  };
  await start(page);
  const phone = page.getByPlaceholder("Enter phone number");
  await button(page, "Add customer").click();
  await phone.fill("5550143535");
  await followAndReturn();
  await button(page, "Add customer").click();
  await expect(phone).toHaveValue("5550143535");
  // Once it has led to its customer, it is done with.
  await page.getByLabel("First name (optional)").fill("Ada");
  await button(page, "Save Contact").click();
  // The customer is saved now, so the next visit to the form has to find it empty.
  await expect(page.getByText("Start a new conversation")).toBeVisible();
  await followAndReturn();
  await button(page, "Add customer").click();
  await expect(phone).toHaveValue("");
  await button(page, "Close").click();

  await button(page, "More").click();
  await button(page, "Edit Profile").click();
  const signature = page.getByTitle("Signature").contentFrame().getByRole("textbox");
  // Not by a click, which may hit the toast about the new customer.
  await signature.focus();
  // Puts the caret at the end, so that the words are added to the signature that is there.
  await page.keyboard.press("Control+End");
  await page.keyboard.type(", at the harbour");
  await followAndReturn();
  await button(page, "More").click();
  await button(page, "Edit Profile").click();
  await expect(signature).toContainText("at the harbour");
  await button(page, "Cancel").click();
  // Cancel is a decision against the draft, unlike being led away. The form must show the saved
  // signature again.
  await button(page, "Edit Profile").click();
  await expect(signature).toContainText("Tidewick customer care");
  await expect(signature).not.toContainText("at the harbour");
  await button(page, "Cancel").click();

  // Ticked again, a choice would pass for a saved one.
  await button(page, "Notifications").click();
  await page.getByRole("radio", { name: "Nothing" }).click();
  await followAndReturn();
  await button(page, "More").click();
  await button(page, "Notifications").click();
  // This form is the exception: the choice was never saved and must not come back looking as if it
  // were.
  await expect(page.getByRole("radio", { name: "Nothing" })).not.toBeChecked();
  await button(page, "Cancel").click();

  // Without "exact" the name would also match longer labels that contain it.
  const name = page.getByRole("textbox", { name: "Name", exact: true });
  await button(page, /Views$/).click();
  await button(page, "Create View").click();
  await name.fill("Broken mails");
  await followAndReturn();
  await button(page, /Views$/).click();
  await button(page, "Create View").click();
  await expect(name).toHaveValue("Broken mails");
  await button(page, "Next").click();
  await page.getByRole("checkbox", { name: "Email", exact: true }).click();
  await button(page, "Create").click();
  await expect(button(page, "Broken mails, choose another view")).toBeVisible();
  await button(page, /Views$/).click();
  await button(page, "Create View").click();
  // Creating the view has used up the draft, so the next form starts with an empty name.
  await expect(name).toHaveValue("");
});
