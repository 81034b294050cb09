/*
 * Checks that nothing an agent has written is lost or sent twice when the conversation is merged
 * into another one or disappears. The tests leave a failed reply and a begun one in the parcel
 * conversation, let the merge happen, and then look for both at the conversation that remains.
 * WAYS holds the different moments at which a merge can reach the app, and one test is made from
 * each. Where the app is closed in between, the tests first wait until the begun text is in
 * localStorage, because the next start has nothing else to restore it from.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { dialog, inWidget, merge, openProfile, PARCEL } from "./customerConversations";
import { button, editor, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, test } from "./workspace";
import { attach } from "./writing";

test.use({ permissions: ["clipboard-read", "clipboard-write"] });

const failed = (page: Page) => page.getByRole("button", { name: "Failed, please try again" });
/**
 * An empty text matches every row, which enterWorkspace uses to wait for the list to fill.
 */
const row = (page: Page, text: string) =>
  page.getByTestId("conversation-row").filter({ hasText: text });

async function enterWorkspace(page: Page, name: string) {
  await button(page, "More").tap();
  await button(page, "Workspace").tap();
  await page.getByRole("button", { name, exact: true }).tap();
  await expect(row(page, "").first()).toBeVisible();
}

/**
 * What a way gets to work with: the page, the demo service, and the means to open a tab or set off
 * the merge. A way picks the moment itself and returns when the agent is at the remaining
 * conversation.
 */
interface Situation {
  page: Page;
  app: AppServer;
  openTab: (name: string) => Promise<void>;
  /** By a colleague. */
  merge: () => void;
}

/** What happens, until the agent is at the conversation that is left. Says where the begun reply is then. */
const WAYS: Record<string, (situation: Situation) => Promise<"composer" | "timeline">> = {
  async "a colleague's merge"({ page, merge }) {
    // Listening starts before the merge, since Playwright dismisses a dialog by itself when nobody
    // listens, and the agent's consent would be lost.
    const alert = page.waitForEvent("dialog");
    merge();
    expect((await alert).message()).toContain("What you have written comes along.");
    await (await alert).accept();
    return "composer";
  },

  async "a colleague's merge during an outage"({ page, app, merge }) {
    // With the network down the app hears nothing of the merge. The alert can only come after the
    // reconnection, so it is enough to listen from just before that.
    app.demo.commands.network({ up: false });
    merge();
    const alert = page.waitForEvent("dialog");
    app.demo.commands.network({ up: true });
    await (await alert).accept();
    return "composer";
  },

  async "a colleague's merge while the agent is in another workspace"({ page, app, merge }) {
    // Otherwise the service would have the text before the merge.
    app.demo.commands.fault({ operation: "createDraft", status: 400 });
    await button(page, "Back").click();
    await enterWorkspace(page, "Nettle & Finch");
    merge();
    await enterWorkspace(page, "Tidewick");
    await expectToast(page, "A conversation with Nell has been merged.");
    await row(page, PARCEL).click();
    return "timeline";
  },

  async "a colleague's merge while the app is closed"({ page, merge }) {
    // Leaving the page before the text is saved would lose it, and the test would fail for a
    // reason that has nothing to do with merging.
    await expect
      .poll(() => page.evaluate(() => localStorage.getItem("root")))
      .toContain("Let me look");
    // Ends the app but keeps its localStorage, which belongs to the site and not to the page.
    await page.goto("about:blank");
    merge();
    await page.goto("/");
    await expectToast(page, "A conversation with Nell has been merged.");
    await row(page, PARCEL).click();
    return "composer";
  },

  async "the agent's own merge"({ page, openTab }) {
    await openTab("Profile");
    await inWidget(page, "A vase").click();
    // Waits until the vase conversation is on screen, so that Profile is opened from there and the
    // merge starts at the conversation that stays.
    await expect(timeline(page).last().getByText("A vase")).toBeVisible();
    await openTab("Profile");
    await inWidget(page, "Merge Conversations").click();
    await merge(page).click();
    await expect(dialog(page)).toHaveCount(0);
    return "composer";
  },
};

for (const [way, happen] of Object.entries(WAYS)) {
  test(`after ${way}, a failed reply and a begun one are at the customer's conversation, once`, async ({
    page,
    app,
  }) => {
    const { records, openTab } = await openProfile(page, app, ["A vase"]);
    const [vase, parcel] = records;
    if (!vase || !parcel) throw new Error("There are too few conversations");
    const { commands } = app.demo;
    // Refuses the first reply only, so that the retry after the merge can succeed.
    commands.fault({ operation: "createMessage", status: 400 });
    await editor(page).click();
    await page.keyboard.type("It left on Friday");
    await button(page, "Send").click();
    await expect(failed(page)).toBeVisible();
    await editor(page).click();
    await page.keyboard.type("Let me look");
    await expect(button(page, "Send")).toBeVisible();

    // The parcel conversation goes into the vase one, so from here on everything is looked for
    // under the vase's id.
    const merge = () =>
      void commands.colleagueMerges({ conversationId: vase.id, others: [parcel.id] });
    const place = await happen({ page, app, openTab, merge });

    const there = timeline(page).last();
    await expect(there.getByText(PARCEL)).toBeVisible();
    await expect(there.getByText("It left on Friday")).toHaveCount(1);
    await failed(page).last().click();
    const received = () =>
      commands.customerReceived({ conversationId: vase.id }).map(({ mediaValue }) => mediaValue);
    // The whole list is compared: a failed reply that was sent again by the merge as well as by
    // the click would show up as a second entry.
    await expect.poll(received).toEqual([expect.stringContaining("It left on Friday")]);

    // The begun reply has to be in exactly one place: in the composer with none in the timeline,
    // or once in the timeline with an empty editor.
    const isComposed = place === "composer";
    await expect(there.getByText("Let me look")).toHaveCount(isComposed ? 0 : 1);
    await expect(editor(page)).toHaveText(isComposed ? "Let me look" : "");
  });
}

test("replies of a chat that has become part of a mail go out as that mail, with their files", async ({
  page,
  app,
}) => {
  const { records } = await openProfile(page, app, ["A vase"]);
  const [vase, parcel] = records;
  if (!vase || !parcel) throw new Error("There are too few conversations");
  // Makes the remaining conversation a mail, while the one being written in stays a chat until the
  // merge.
  Object.assign(vase, { type: "email", from: "nell@example.com", email: "care@tidewick.test" });
  const { commands } = app.demo;
  // Waits for the empty editor, or the next text would be typed onto the one that is still being
  // sent.
  const send = async (text: string, ...files: string[]) => {
    await editor(page).click();
    await page.keyboard.type(text);
    if (files.length) await attach(page, ...files);
    await button(page, "Send").click();
    await expect(editor(page)).toHaveText("");
  };
  commands.fault({ operation: "createMessage", status: 400 });
  await send("It left on Friday.", "label.txt");
  await expect(failed(page)).toBeVisible();
  // Resolved by end(), and that is called only after the page has gone. The second reply therefore
  // has no outcome when the app closes, whereas the first was plainly refused.
  const { promise: never, resolve: end } = Promise.withResolvers<void>();
  commands.fault({ operation: "createMessage", drop: "request", until: never });
  await send("It comes on Monday.", "route.txt");
  const asked = () => app.demo.requests.filter(({ operation }) => operation === "createMessage");
  // Both requests must have reached the service before the page is left, or the second reply would
  // not be under way yet.
  await expect.poll(asked).toHaveLength(2);
  await editor(page).click();
  await page.keyboard.type("Let me look.");
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem("root")))
    .toContain("Let me look.");

  await page.goto("about:blank");
  // A phone keeps picked files; a browser forgets them with the page.
  await page.addInitScript(() => {
    // Init scripts run in every frame, and only the top one should touch the saved state.
    if (window !== window.top) return;
    const state = localStorage.getItem("root") ?? "{}";
    // A blob address dies with the page that made it, so each is replaced by a data address that
    // can still be read. The match ends at a quote or a backslash, which is where a string ends in
    // JSON, or in JSON saved inside a string.
    localStorage.setItem("root", state.replace(/blob:[^"\\]+/g, "data:text/plain,kept"));
  });
  end();
  commands.colleagueMerges({ conversationId: vase.id, others: [parcel.id] });
  await page.goto("/");
  await expectToast(page, "A conversation with Nell has been merged.");
  await row(page, PARCEL).click();
  await expect(editor(page)).toHaveText("Let me look.");
  // The reply without an outcome counts as failed too, next to the refused one.
  await expect(failed(page)).toHaveCount(2);
  // In a mail, a click on a failed reply moves its text to the editor instead of sending it. The
  // newer reply comes first; once it has left the timeline, first() finds the older one.
  for (const text of ["It comes on Monday.", "It left on Friday."]) {
    await failed(page).first().click();
    await expect(editor(page)).toContainText(text);
    await expect(timeline(page).getByText(text)).toHaveCount(0);
  }
  await expect(editor(page)).toContainText("Let me look.");
  await button(page, "Send").click();
  await expect(editor(page)).toHaveText("");
  // The mail waits while Undo is offered. It is released only then, and what the customer received
  // is read once without polling, so this order matters.
  await button(page, "Undo").waitFor();
  commands.releaseMail();
  const received = commands.customerReceived({ conversationId: vase.id });
  expect(received).toHaveLength(1);
  const [mail] = received;
  expect(mail?.actualToEmails).toEqual(["nell@example.com"]);
  // The lookaheads accept the three texts in any order, and the s flag lets them stand on
  // different lines.
  expect(mail?.mediaValue).toMatch(/(?=.*Friday)(?=.*Monday)(?=.*look)/s);
  // The file name is the third part of the key, so "a/b/route.txt" gives "route.txt". Sorting
  // makes the order of the files irrelevant.
  expect(mail?.attachments?.map((key) => key.split("/")[2]).sort()).toEqual([
    "label.txt",
    "route.txt",
  ]);
});

test("where the customer has no other conversation, what was written can be copied", async ({
  page,
  app,
}) => {
  // With no further conversation asked for, there is none that the texts could move to.
  const { records } = await openProfile(page, app, []);
  app.demo.commands.fault({ operation: "createMessage", status: 400 });
  await editor(page).click();
  await attach(page, "label.txt");
  await button(page, "Send").click();
  await expect(failed(page)).toBeVisible();
  await editor(page).click();
  await page.keyboard.type("Let me look");
  await attach(page, "crack.txt");
  const saved = () => page.evaluate(() => localStorage.getItem("root"));
  await expect.poll(saved).toContain("Let me look");
  await page.goto("about:blank");
  // Happens while the app is closed, so the app finds out at its next start.
  app.demo.state.workspaces[0].conversations.delete(records[0]?.id ?? "");
  const alert = page.waitForEvent("dialog");
  // The page waits for an answer to it.
  void page.goto("/");
  // Names the files of both replies: crack.txt from the begun one and label.txt from the failed
  // one.
  expect((await alert).message()).toMatch(
    /^Your conversation with Nell is gone.*Let me look\n\nFiles cannot be copied .*: crack.txt, label.txt$/s,
  );
  await (await alert).accept();
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe("Let me look");
  // Once copied, the text must also leave the saved state, or the next start could bring it up
  // again.
  await expect.poll(saved).not.toContain("Let me look");
});
