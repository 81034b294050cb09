import type { Page } from "@playwright/test";

export const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });

/** A widget of the customer profile, by its heading. */
export const widget = (page: Page, name: string) =>
  page.getByRole("heading", { name, exact: true }).locator("xpath=../..");

export const timeline = (page: Page) => page.getByRole("log", { name: "Messages" });

/** That of the conversation in front: another may still be sliding out. */
export const editor = (page: Page) =>
  page.getByTitle("Message editor").last().contentFrame().getByRole("textbox");

/** The addresses that the app hands to the browser from now on. */
export async function watchOpening(page: Page) {
  const opened = await page.evaluateHandle(() => {
    const addresses: string[] = [];
    Object.assign(window, { open: (address: string) => void addresses.push(address) });
    return addresses;
  });
  return () => opened.jsonValue();
}
