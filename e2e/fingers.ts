import type { Locator, Page } from "@playwright/test";

export async function heightOf(locator: Locator): Promise<number> {
  const box = await locator.boundingBox();
  return Math.round(box?.y ?? Number.NaN);
}

interface Point {
  x: number;
  y: number;
}

/** A thumb that rests at the end, so that the list does not roll on. */
export async function drag(page: Page, from: Point, to: Point) {
  const touch = await page.context().newCDPSession(page);
  const send = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: Point[]) =>
    touch.send("Input.dispatchTouchEvent", { type, touchPoints });
  await send("touchStart", from);
  for (let step = 1; step <= 10; step++) {
    const between = (side: keyof Point) => from[side] + ((to[side] - from[side]) * step) / 10;
    await send("touchMove", { x: between("x"), y: between("y") });
  }
  await page.waitForTimeout(100);
  await send("touchMove", to);
  await send("touchEnd");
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
