import type { Locator, Page } from "@playwright/test";

export async function heightOf(locator: Locator): Promise<number> {
  const box = await locator.boundingBox();
  return Math.round(box?.y ?? Number.NaN);
}

interface Point {
  x: number;
  y: number;
}

/** A finger that has come this far no longer counts as pressing. */
const UNDER_WAY = 20;

/** A thumb that rests at the end, so that the list does not roll on. */
export async function drag(page: Page, from: Point, to: Point, { hesitatesFor = 0 } = {}) {
  const touch = await page.context().newCDPSession(page);
  const send = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: Point[]) =>
    touch.send("Input.dispatchTouchEvent", { type, touchPoints });
  const length = Math.hypot(to.x - from.x, to.y - from.y);
  const moveTo = (way: number) => {
    const between = (side: keyof Point) => from[side] + ((to[side] - from[side]) * way) / length;
    return send("touchMove", { x: between("x"), y: between("y") });
  };
  // Together: while a busy browser answers the first, the touch would become a long press.
  await Promise.all([send("touchStart", from), moveTo(UNDER_WAY)]);
  if (hesitatesFor) await page.waitForTimeout(hesitatesFor);
  for (let step = 1; step <= 9; step++) await moveTo(UNDER_WAY + ((length - UNDER_WAY) * step) / 9);
  await page.waitForTimeout(100);
  await send("touchMove", to);
  await send("touchEnd");
}

/** Taps under a dialog, once its backdrop hears: it misses the second half of a double tap. */
export async function tapBesideDialog(page: Page) {
  const [x, y] = [195, 780] as const;
  await page.waitForFunction(
    ([left, top]) => document.elementFromPoint(left, top)?.matches("[tabindex='-1']"),
    [x, y] as const,
  );
  await page.touchscreen.tap(x, y);
}

/** Rests a finger on something until what it should bring is there. */
export async function pressUntil(target: Locator, brought: Locator) {
  // A trial waits until it stands still and nothing lies over it.
  await target.click({ trial: true });
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {};
  const touch = await target.page().context().newCDPSession(target.page());
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }];
  await touch.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints });
  await brought.waitFor();
  await touch.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
}

/** Holds what it drags until that has brought about what it should. */
export async function dragUntil(target: Locator, to: Locator, isThere: () => Promise<void>) {
  await target.click({ trial: true });
  const middleOf = async (one: Locator) => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await one.boundingBox()) ?? {};
    return { x: x + width / 2, y: y + height / 2 };
  };
  const [from, end] = [await middleOf(target), await middleOf(to)];
  const touch = await target.page().context().newCDPSession(target.page());
  const send = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: Point[]) =>
    touch.send("Input.dispatchTouchEvent", { type, touchPoints });
  await send("touchStart", from);
  await send("touchMove", { x: end.x, y: (from.y + end.y) / 2 });
  await send("touchMove", end);
  await isThere();
  await send("touchEnd");
}
