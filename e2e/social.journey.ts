/*
 * Exercises social conversations in the inbox: comments, reviews, campaigns and direct messages.
 * Most tests open one fixed conversation, act on rows found by their text, and compare toasts or
 * dialog questions with what the demo has stored or what the customer received. The others read
 * the timeline and match its rows against patterns. Faults and incoming messages are set up
 * through the demo's commands before the step that has to meet them.
 */
import type { Page } from "@playwright/test";
import { answer } from "./alerts";
import { pressUntil } from "./fingers";
import { choose } from "./messageSheet";
import { readTimeline } from "./reading";
import { button, editor, timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";
import { attach } from "./writing";

/** Conversations of the demo. */
const COMMENTS = "conversation-90";
const VIDEO_POST = "conversation-170";
const FACEBOOK_MESSAGES = "conversation-106";
const REVIEWS = "conversation-291";
const ONE_REVIEW = "conversation-135";
const CAMPAIGNS = "conversation-39";

const POST = "Slow Sunday";

/**
 * Meant for the first visit of a test, since it fills in the sign-in form. Waiting for the editor
 * keeps later steps from acting on a half-loaded conversation.
 */
async function open(page: Page, id: string) {
  await page.goto(`/inbox?id=${id}`);
  await signIn(page);
  await editor(page).waitFor();
}

/**
 * The text may be any part of a row and its case is ignored, so "Answer me" finds "Answer me!!".
 * It has to be distinctive enough to leave one row when an action is tapped.
 */
const row = (page: Page, text: string) =>
  timeline(page)
    .getByTestId(/^timeline-row /)
    .filter({ hasText: text });

const action = (page: Page, text: string, name: string) =>
  row(page, text).getByRole("button", { name, exact: true });

/**
 * The tap is handed over as a function so that the dialog it raises can be answered. The result is
 * the dialog's question, which callers may check.
 */
const confirm = (page: Page, text: string, name: string) =>
  answer(page, () => action(page, text, name).tap(), "accept");

/**
 * Extra rows and a different order are accepted; each pattern just has to match some row. Plain
 * strings are turned into regular expressions too and match anywhere in a row: in "dimmed?" the
 * question mark makes the d optional, which still fits the sentence.
 */
const rowsLike = (...texts: (string | RegExp)[]) =>
  expect.arrayContaining(texts.map((text) => expect.stringMatching(text)));

test("a comment is liked, hidden and deleted, and is found so again", async ({ page, app }) => {
  await open(page, COMMENTS);
  // Pressing on the like button brings up the sheet with Reply. The tap after Escape still finds
  // "Like comment", so the press itself must not have liked anything.
  await pressUntil(action(page, "Canada", "Like comment"), button(page, "Reply"));
  await page.keyboard.press("Escape");
  await action(page, "Canada", "Like comment").tap();
  await expectToast(page, "Comment is liked.");
  // A dismissed question must change nothing: the stored record for this comment below has no
  // isDeleted.
  await answer(page, () => action(page, "Canada", "Delete comment").tap(), "dismiss");
  expect(await confirm(page, "Canada", "Hide comment")).toContain("want to hide this comment?");
  await expectToast(page, "Comment hidden successfully.");
  await confirm(page, "wool all through", "Delete comment");
  await expectToast(page, "Comment is deleted.");
  // Records come in the order in which comments were first touched. Liking and hiding the same
  // comment end up in one record, and the deleted comment has its own.
  expect([...app.demo.state.facebook.comments.values()]).toEqual([
    { isLiked: true, isHidden: true },
    { isDeleted: true },
  ]);

  // Loading anew drops what the page remembered, so the states below have to come from the stored
  // data. The session lasts, hence no second sign-in.
  await page.goto(`/inbox?id=${COMMENTS}`);
  await expect(row(page, "This comment was deleted by You.")).toBeVisible();
  await expect(row(page, "deleted by You").getByRole("button")).toHaveCount(0);
  await action(page, "Canada", "Unlike comment").tap();
  await expectToast(page, "Comment is unliked.");
  await confirm(page, "Canada", "Unhide comment");
  await expectToast(page, "Comment unhidden successfully.");
  await expect(action(page, "Canada", "Like comment")).toBeVisible();
  await expect(action(page, "Canada", "Hide comment")).toBeVisible();
});

test("a comment that is deleted from its sheet is gone from the page, too", async ({
  page,
  app,
}) => {
  await open(page, COMMENTS);
  const question = await answer(
    page,
    () => choose(page, row(page, "Canada").getByText("Canada"), "Delete"),
    "accept",
  );
  expect(question).toContain("want to delete this comment?");
  // Without a reload the row's text has to vanish, so the open page must follow the deletion by
  // itself.
  await expect(row(page, "Canada")).toHaveCount(0);
  expect([...app.demo.state.facebook.comments.values()]).toEqual([{ isDeleted: true }]);
});

test("a blocked author gets no answer until unblocked, and is not blocked again at once", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  // A function, so that each call, and each round of the poll below, reads the current list.
  const received = () => commands.customerReceived({ conversationId: COMMENTS });
  commands.customerWrites({ conversationId: COMMENTS, text: "Answer me!!" });
  await open(page, COMMENTS);
  expect(await confirm(page, "Answer me", "Block User")).toContain("This action is reversible.");
  await expectToast(page, "User Blocked successfully.");
  // The block was made on another comment, yet it shows here: it applies to the author and not to
  // one row.
  await expect(action(page, "Canada", "Unblock User")).toBeVisible();
  await expect(button(page, "Like comment")).toHaveCount(0);

  await editor(page).click();
  await page.keyboard.type("We do ship there.");
  const refusal = await answer(page, () => button(page, "Send").click(), "accept");
  expect(refusal).toContain("You can not respond because this user has been blocked.");
  expect(received()).toEqual([]);

  await confirm(page, "Answer me", "Unblock User");
  await expectToast(page, "User Unblocked successfully.");
  await editor(page).click();
  // Nothing is typed again, so the refused text must have stayed in the editor.
  await button(page, "Send").click();
  await expect.poll(received).toMatchObject([{ plainText: "We do ship there." }]);

  await confirm(page, "Answer me", "Block User");
  await expectToast(page, "This user was recently blocked and cannot be blocked again.");
  // The refused block must leave the author unblocked, which the returned like button shows.
  await expect(action(page, "Answer me", "Like comment")).toBeVisible();
});

test("the composer knows of a block also where a conversation's properties name no customer", async ({
  page,
  app,
}) => {
  const { commands } = app.demo;
  // The request succeeds with an empty list, so the composer gets no customer from it and must
  // learn of the block in another way.
  commands.fault({ path: "helpdesk-agent/conversation-properties-fetch", status: 200, answer: [] });
  commands.customerWrites({ conversationId: COMMENTS, text: "Answer me!!" });
  await open(page, COMMENTS);
  await confirm(page, "Answer me", "Block User");
  await expectToast(page, "User Blocked successfully.");
  await editor(page).click();
  await page.keyboard.type("We do ship there.");
  const refusal = await answer(page, () => button(page, "Send").click(), "accept");
  expect(refusal).toContain("this user has been blocked");
});

test("a reply to a comment that was refused is sent again", async ({ page, app }) => {
  const { commands } = app.demo;
  commands.customerWrites({ conversationId: COMMENTS, text: "Answer me!!" });
  await open(page, COMMENTS);
  // Fails one attempt only: the first send is refused and the retry gets through.
  commands.fault({ operation: "createMessage", status: 500, times: 1 });
  await editor(page).click();
  await page.keyboard.type("We do ship there.");
  await button(page, "Send").click();
  await action(page, "We do ship there.", "Failed, please try again").tap();

  // The row must end with the text right after the time, for instance "5 pm" and then the
  // sentence. A remaining failure notice would break the match.
  await expect(row(page, "We do ship there.")).toHaveText(/\d [ap]mWe do ship there\.$/);
  const received = commands.customerReceived({ conversationId: COMMENTS });
  // The list must have exactly one entry, so the refused attempt has not arrived as a second
  // reply.
  expect(received).toMatchObject([{ mediaType: "fb_comment" }]);
});

test("a review reply that was refused is sent again", async ({ page, app }) => {
  const { commands } = app.demo;
  await open(page, ONE_REVIEW);
  commands.fault({ operation: "createMessage", status: 500, times: 1 });
  await editor(page).click();
  await page.keyboard.type("Thanks to you & the cat");
  await button(page, "Send").click();
  await action(page, "Thanks to you & the cat", "Failed, please try again").tap();

  await expect(row(page, "Thanks to you & the cat")).toHaveText(/^Direct Reply.*\d [ap]m$/);
  const received = commands.customerReceived({ conversationId: ONE_REVIEW });
  expect(received).toMatchObject([{ mediaType: "yotpo-agent-reply" }]);
  // The ampersand has to arrive as typed, not as an HTML entity.
  expect(received[0]?.yotpoData?.props?.[0]?.value).toBe("Thanks to you & the cat");
});

test("a review reply shows the files that were sent with it", async ({ page, app }) => {
  await open(page, ONE_REVIEW);
  await editor(page).click();
  await page.keyboard.type("This is how it hangs");
  await attach(page, "hook.txt");
  await button(page, "Send").click();
  const received = () => app.demo.commands.customerReceived({ conversationId: ONE_REVIEW });
  await expect.poll(received).toMatchObject([{ attachments: [expect.stringMatching("hook.txt")] }]);
  await expect(action(page, "This is how it hangs", "hook.txt")).toBeVisible();
});

test("every kind of comment stands under its post", async ({ page }) => {
  await open(page, COMMENTS);
  expect(await readTimeline(page, { oldest: POST })).toEqual(
    rowsLike(
      /commented on post TI Tidewick .* Slow Sunday.* 4 reactions 2 comments$/,
      "It is! From Thursday in both stores, and at https://tidewick.test/new",
      "Cheaper rugs on my page <3",
      /This comment was deleted by Ben \w+\.$/,
      "This one came without its record",
    ),
  );
  await expect(page.getByRole("img", { name: "Picture of the post" })).toBeVisible();
});

test("reviews, questions, answers and their replies are read", async ({ page }) => {
  await open(page, REVIEWS);
  const rows = await readTimeline(page);
  // The tags around "no" in the first pattern are expected as readable characters, so markup in a
  // review is shown and not applied.
  expect(rows).toEqual(
    rowsLike(
      /Customer Yuki Lindgren \(.*\) Rating 4 star .* <b>no<\/b> flicker.* Related Order #10412/,
      "Direct Reply A longer cable is on its way. Published yes",
      "View Product Review Title Still pleased Yuki",
      "Question Can it be dimmed?",
      "Public Reply Yes, in three steps. Sent for past shoppers no",
      "Customer Yuki Answer Hold the switch",
      "Approved Answer yes Thank you, Yuki!",
    ),
  );
  // Needed besides the patterns, because they let extra rows pass, including one that stands for
  // an unreadable record.
  expect(rows.join()).not.toMatch(/without its record|unknown kind/);
});

test("campaigns are read, also one without its record", async ({ page }) => {
  await open(page, CAMPAIGNS);
  expect(await readTimeline(page)).toEqual(
    rowsLike(
      /START A CHAT Autumn sideboards .* CAMPAIGN Not sure that it fits/,
      /^The long evenings sale.* CAMPAIGN Last days/,
      "CAMPAIGN A campaign without its record",
    ),
  );
});

test("direct messages are headed by their channel", async ({ page }) => {
  await open(page, FACEBOOK_MESSAGES);
  await readTimeline(page, { oldest: "Facebook Message" });
  await expect(button(page, "Open post")).toHaveCount(0);
});

test("a post's video waits for a tap, and rests again at its end", async ({ page, app }) => {
  app.demo.commands.history({ conversationId: VIDEO_POST, length: 1 });
  await open(page, VIDEO_POST);
  await expect(row(page, POST)).toContainText("48 likes");
  const video = timeline(page).locator("video");
  // State 4 means enough is loaded to play through. Checking the pause after that shows that
  // loading alone does not start the video.
  await expect(video).toHaveJSProperty("readyState", 4);
  await expect(video).toHaveJSProperty("paused", true);
  await button(page, "Play video").click();
  // The clip plays in real time, so this wait gets a longer limit.
  await expect(video).toHaveJSProperty("ended", true, { timeout: 15_000 });
  await expect(button(page, "Play video")).toBeVisible();
});
