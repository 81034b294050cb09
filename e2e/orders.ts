import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button } from "./screen";
import { expect, signIn } from "./workspace";

/** The newest order of a conversation's customer, as the demo holds it, and what its shop has in stock. */
export function newestOrder({ demo }: AppServer, conversation: number) {
  const [workspace] = demo.state.workspaces;
  const order = workspace.customers.get(`customer-${conversation}`)?.orders[0];
  if (!order) throw new Error(`The customer of conversation ${conversation} has no order`);
  return { order, stock: workspace.stock };
}

/** Opens the profile of a conversation's customer, with the details of their newest order. */
export async function openNewestOrder(page: Page, conversation: number) {
  await page.goto("/");
  await signIn(page);
  await page.waitForFunction(() => localStorage.root?.includes('"isAppLoaded":true'));
  await page.goto(`/inbox?id=conversation-${conversation}`);
  await page.getByRole("tab", { name: "Profile" }).click();
  await button(page, "View more").first().click();
  await expect(page.getByText("Net payment")).toBeVisible();
}

/** The sheet of an order's action. */
export const orderSheet = (page: Page, name: string) => page.getByRole("dialog", { name });

export async function openAction(page: Page, name: string) {
  // The notes under the orders have an "Edit" too.
  await button(page, name).first().click();
  return orderSheet(page, name);
}
