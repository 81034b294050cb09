import type { Page } from "@playwright/test";
import { timeline } from "./screen";
import { expect, signIn } from "./workspace";

const BEGINNING = "This is the beginning of the conversation";

/** What reaches the screen when a record is drawn without being understood. */
const GIBBERISH = /[{[]\s*\\?"|\{\}|\[object |\bundefined\b|NaN|Invalid Date/;

/** The chip of a day stands in the first row after midnight, which is where the clock puts it. */
const withoutDay = (text: string) => text.replace(/^\w{3} \d\d, \d{4} ?/, "");

/** Starts the app with the link to a seeded conversation. */
export async function openSeeded(page: Page, number: number) {
  await page.goto(`/inbox?id=conversation-${number}`);
  await signIn(page);
}

/**
 * Scrolls through the open conversation from its newest row to its oldest, and stays there. Gives the
 * text of every row without its day, the oldest first, each on one line. A post comes after the messages and stands above
 * the beginning: name some words of it as `oldest`.
 */
export async function readTimeline(page: Page, { oldest = BEGINNING } = {}): Promise<string[]> {
  const list = timeline(page).last();
  await list
    .getByTestId(/^timeline-row /)
    .first()
    .waitFor();
  const seen = new Map<string, string>();
  await expect(async () => {
    const { rows, isAtEnd } = await list.evaluate(readAndScroll, seen.size === 0);
    for (const { id, text } of rows) seen.set(id, text);
    expect([...seen.values()].join("\n")).toContain(oldest);
    expect(isAtEnd, "the oldest row is reached").toBe(true);
  }).toPass({ intervals: [0], timeout: 60_000 });

  const texts = [...seen.values()].reverse().map(withoutDay);
  expect(
    texts.filter((text) => GIBBERISH.test(text)),
    "rows that show a raw record",
  ).toEqual([]);
  return texts;
}

/** In the page: the rows in view, the newest first. The oldest stays in view, so that none is skipped. */
async function readAndScroll(list: HTMLElement, fromNewest: boolean) {
  const scroller = [...list.querySelectorAll("div")].find((one) =>
    ["auto", "scroll"].includes(getComputedStyle(one).overflowY),
  );
  if (!scroller) throw new Error("The timeline has no list");
  if (fromNewest) scroller.scrollTop = 0;
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));

  const frame = scroller.getBoundingClientRect();
  const rows = [...list.querySelectorAll<HTMLElement>('[data-testid^="timeline-row "]')]
    .filter((row) => row.checkVisibility({ opacityProperty: true }))
    .map((row) => {
      const { top, bottom } = row.getBoundingClientRect();
      // biome-ignore lint/performance/useDomNodeTextContent: it keeps the lines of a row apart
      const shown = row.innerText;
      // The icon font draws with private characters.
      const text = shown.replace(/[\s\p{Co}]+/gu, " ").trim();
      return { id: row.dataset.testid ?? "", text, top, bottom };
    })
    .filter(({ top, bottom }) => bottom > frame.top && top < frame.bottom)
    .sort((a, b) => b.top - a.top);

  const isAtEnd = scroller.scrollHeight - scroller.scrollTop - scroller.clientHeight < 2;
  // The list is upside down: further means older.
  const top = Math.max(frame.top, rows.at(-1)?.top ?? frame.bottom);
  scroller.scrollTop += Math.max(0, frame.bottom - top - frame.height / 4);
  return { rows, isAtEnd };
}
