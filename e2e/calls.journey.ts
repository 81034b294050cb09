/*
 * Opens seeded conversations that hold call records, and checks both the rows' text and the
 * playback of recordings. Data that a test needs in another shape is changed in the demo's state
 * before openSeeded. Playback is judged by the audio players themselves, which watchSounds
 * collects by replacing the page's Audio constructor. It therefore has to run after the page has
 * loaded and before the first tap on Play.
 */
import type { Locator, Page } from "@playwright/test";
import { answeredCall } from "../demo/data/calls";
import { drag } from "./fingers";
import { openSeeded, readTimeline } from "./reading";
import { button, editor, timeline } from "./screen";
import { expect, test } from "./workspace";

/** Conversations of the demo's showcases. */
const CALLS = 25;
const BROKEN_CALLS = 264;
const MANY_CALLS = 187;
const LAST_CALL = `conversation-${MANY_CALLS}-121`;

/** The players that the page makes from now on: they stand nowhere in it. */
async function watchSounds(page: Page) {
  // The handle keeps the array inside the page, so later reads see players added since. A plain
  // evaluate would hand over a copy of the still empty list.
  const made = await page.evaluateHandle(() => {
    const players: HTMLAudioElement[] = [];
    // The class's base is evaluated before the assignment, so "extends Audio" still means the
    // browser's own constructor.
    window.Audio = class extends Audio {
      constructor(address?: string) {
        super(address);
        players.push(this);
      }
    };
    return players;
  });
  // Players come in the order in which they were made. The share is NaN while the duration is
  // unknown, which no "greater than" check accepts, so a poll goes on.
  return () =>
    made.evaluate((players) =>
      players.map(({ paused, currentTime, duration }) => ({
        isPlaying: !paused,
        share: currentTime / duration,
      })),
    );
}

/** The point at a share of a slider's way. */
async function along(slider: Locator, share: number) {
  const { x = 0, y = 0, width = 0, height = 0 } = (await slider.boundingBox()) ?? {};
  // Ten pixels are left out at either end: on a slider 220 wide, share 0.4 lies 10 + 200 * 0.4 =
  // 90 from its left edge.
  return { x: x + 10 + (width - 20) * share, y: y + height / 2 };
}

test("every kind of call is read, and one more is logged", async ({ page, app }) => {
  await openSeeded(page, CALLS);
  // The first row is left out. The array must match in length and order, so an extra row fails
  // too.
  expect((await readTimeline(page)).slice(1)).toEqual(
    [
      /Missed call \+15552550125 Aircall [\d:]+ [ap]m$/,
      /Outgoing call \+15552550125 Aircall [\d:]+ [ap]m$/,
      /Incoming call .* 00:01:15 The parcel is a week late. Ring back <b>after<\/b> five.$/,
      /Outgoing call .* 00:03:05$/,
      /This message was deleted by Ben Okafor$/,
      /Call Log .* the courier comes tomorrow. ringi... .mp3 recei... .pdf$/,
    ].map((row) => expect.stringMatching(row)),
  );

  // The refusal must be set before Send, because the test goes on through the row's own retry
  // button.
  app.demo.commands.fault({ operation: "createMessage", status: 400 });
  await editor(page).click();
  await page.keyboard.type("It has arrived");
  await button(page, "Send").click();
  await button(page, "Failed, please try again").click();
  const log = page.getByTestId(/^timeline-row /).filter({ hasText: "It has arrived" });
  await expect(log).toHaveText(/You\s*Call Log\s*[\d:]+ [ap]m/);
});

test("broken calls are read, and a recording that is none says so", async ({ page }) => {
  await openSeeded(page, BROKEN_CALLS);
  expect(await readTimeline(page)).toHaveLength(5);
  const call = page.getByTestId(/^timeline-row /).filter({ hasText: "01:02:05" });
  await call.getByRole("button", { name: "Play" }).click();
  await expect(call.getByRole("alert")).toContainText("This recording cannot be played.");
  await expect(button(page, "Pause")).toHaveCount(0);
});

test("a recording is played and sought, and stays the only one that plays", async ({
  page,
  app,
}) => {
  test.slow();
  // So long that it stays near the place sought, however slow the machine.
  const messages = app.demo.state.workspaces[0].messagesOf(`conversation-${MANY_CALLS}`);
  const message = messages.find(({ id }) => id === LAST_CALL);
  Object.assign(message ?? {}, answeredCall(message?.callInfo ?? {}, 600));
  await openSeeded(page, MANY_CALLS);
  const rows = page.getByTestId(/^timeline-row /);
  const call = page.getByTestId(`timeline-row ${LAST_CALL}`);
  const slider = call.getByRole("slider", { name: "Aircall Voice Note" });
  await call.waitFor();
  const sounds = await watchSounds(page);
  // Before Play is tapped there is no player at all, which counts as share 0.
  const share = async () => (await sounds())[0]?.share ?? 0;
  await call.getByRole("button", { name: "Play" }).tap();
  await expect.poll(share).toBeGreaterThan(0);
  await call.getByRole("button", { name: "Pause" }).tap();
  // toMatchObject also compares the length of arrays, so this proves that only one player was
  // made.
  await expect.poll(sounds).toMatchObject([{ isPlaying: false }]);

  await drag(page, await along(slider, 0.02), await along(slider, 0.4));
  // With one digit, closeTo accepts less than 0.05 of difference, here 0.37 to 0.47. That covers
  // the 0.4 sought and some playing since. The recording was paused before, so seeking has also
  // started it again.
  await expect.poll(sounds).toEqual([{ isPlaying: true, share: expect.closeTo(0.42, 1) }]);
  // A sideways drag on the slider must not count as the gesture that replies to a message.
  await expect(page.getByText("Replying to")).toBeHidden();

  // The rows far away are drawn by the bubbles that stood here.
  await readTimeline(page);
  await expect(button(page, "Play").first()).toBeAttached();
  // A reused bubble must not show the playing state of the call it drew before.
  await expect(button(page, "Pause")).toHaveCount(0);
  await button(page, "Go to the newest message").tap();
  // The recording went on while its row was away, and the row that is drawn anew has to find it
  // again.
  await expect(call.getByRole("button", { name: "Pause" })).toBeInViewport();
  await expect(button(page, "Pause")).toHaveCount(1);

  const other = rows.filter({ hasNot: button(page, "Pause"), has: button(page, "Play") });
  await other.first().getByRole("button", { name: "Play" }).click();
  // The second recording gets a player of its own, and starting it pauses the first.
  await expect.poll(sounds).toMatchObject([{ isPlaying: false }, { isPlaying: true }]);
  await expect(button(page, "Pause")).toHaveCount(1);

  await button(page, "Back").click();
  await expect(timeline(page)).toBeHidden();
  await expect.poll(sounds).toMatchObject([{ isPlaying: false }, { isPlaying: false }]);
});

test("a recording pauses under another screen, and keeps its place", async ({ page, app }) => {
  const log = app.demo.state.workspaces[0].messagesOf(`conversation-${CALLS}`).at(-1);
  Object.assign(log ?? {}, { type: "text", htmlValue: "<p>As we agreed</p>", attachments: [] });
  await openSeeded(page, CALLS);
  await button(page, "Show More").waitFor();
  const sounds = await watchSounds(page);
  await button(page, "Play").first().tap();
  await expect.poll(async () => (await sounds())[0]?.share).toBeGreaterThan(0);
  await button(page, "Show More").tap();
  await expect.poll(sounds).toMatchObject([{ isPlaying: false }]);
  // Pausing must not rewind: a player set back to its start would give 0 here.
  expect((await sounds())[0]?.share).toBeGreaterThan(0);
});
