/*
 * Sets the stage for tests with several conversations of one customer, and finds the widget and
 * the merge dialog on it. openProfile shapes the server's records before it loads the page and
 * signs in, so the page starts from the finished state. The locators are looked up anew at each
 * use and so follow the screen in front.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { timeline } from "./screen";
import { expect, signIn } from "./workspace";

export const PARCEL = "Where is my parcel?";

/** The profile beside a chat of Nell, who has started these chats before it. All of them are open. */
export async function openProfile(
  page: Page,
  { demo }: AppServer,
  earlier: string[],
  type = "user",
) {
  const [{ conversations }] = demo.state.workspaces;
  const start = (text: string) => {
    const { conversationId } = demo.commands.customerStarts({ text });
    const record = conversations.get(conversationId);
    if (!record) throw new Error("Nobody has started the conversation");
    return record;
  };
  // This chat serves to learn the customer's id. The loop then takes that id off all conversations
  // that carry it, this one included, so the widget counts just the chats started below.
  const { creatorId } = start("");
  for (const one of conversations.values()) {
    if (one.creatorId === creatorId) Object.assign(one, { creatorId: "", cookieId: "" });
  }
  const creator = { id: creatorId, type, firstName: "Nell", email: "nell@example.com" };
  // The parcel is started last and is therefore the newest. Each record gets its own copy of the
  // creator, so a test can change one without the others.
  const records = [...earlier, PARCEL].map((text) =>
    Object.assign(start(text), { creatorId, cookieId: "", creator: { ...creator } }),
  );
  await page.goto("/");
  await signIn(page);
  await page.getByRole("button", { name: PARCEL }).click();
  await expect(timeline(page).getByText(PARCEL)).toBeVisible();
  return { records, openTab: (name: string) => page.getByRole("tab", { name }).last().click() };
}

/** That of the conversation in front. */
export const widget = (page: Page) => page.getByTestId("conversations-widget").last();
export const inWidget = (page: Page, name: string) => widget(page).getByRole("button", { name });
export const dialog = (page: Page) => page.getByRole("dialog", { name: "Merge Conversations" });
/**
 * The button in the widget has the same name, so this one is looked for inside the dialog.
 */
export const merge = (page: Page) =>
  dialog(page).getByRole("button", { name: "Merge Conversations" });
