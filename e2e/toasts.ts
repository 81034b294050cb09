// On a busy machine a toast may come and go between two looks, so the page keeps a list of them.
import { expect, type Page } from "@playwright/test";

declare const toastsShown: string[];

export async function watchToasts(page: Page) {
  await page.addInitScript(() => {
    if (window !== window.top) return;
    Object.assign(window, { toastsShown: [] });
    const known = new WeakSet<Element>();
    new MutationObserver(() => {
      for (const toast of document.querySelectorAll('[data-testid="toast"]')) {
        if (known.has(toast) || !toast.checkVisibility()) continue;
        known.add(toast);
        toastsShown.push(toast.textContent);
      }
    }).observe(document, { childList: true, subtree: true });
  });
}

/** A toast with this text has shown since the last one that was expected. */
export async function expectToast(page: Page, text: string) {
  await expect
    .poll(() => page.evaluate(() => toastsShown))
    .toContainEqual(expect.stringContaining(text));
  await page.evaluate((found) => {
    toastsShown.splice(0, toastsShown.findLastIndex((one) => one.includes(found)) + 1);
  }, text);
}

/** None has shown since the last one that was expected. */
export async function expectNoToast(page: Page) {
  expect(await page.evaluate(() => toastsShown)).toEqual([]);
}
