import type { Locator, Page } from "@playwright/test";
import { pressUntil } from "./fingers";
import { expect } from "./workspace";

/** Opens the actions of a message by a long press on a part of it, and takes one. */
export async function choose(page: Page, target: Locator, action: string) {
  const sheet = page.getByRole("dialog", { name: "Message actions" });
  await pressUntil(target, sheet);
  await sheet.getByRole("button", { name: action }).tap();
  await expect(sheet).toBeHidden();
}
