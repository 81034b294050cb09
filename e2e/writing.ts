/*
 * Helpers for tests that write a reply to a mail. `startWriting` has a customer write to an open
 * mail, lets the caller alter its record, and then signs in and opens it with the editor in use.
 * It returns that record with a way to read the replies the server has received since.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import type { ConversationRecord } from "../src/foundation/records/conversation";
import { button, editor } from "./screen";
import { expect, signIn } from "./workspace";

/** An open mail, which a word of its customer has brought to the top of the inbox. */
function newestMail({ demo }: AppServer) {
  const [workspace] = demo.state.workspaces;
  const mail = [...workspace.conversations.values()].find(
    ({ type, status, isArchived, isItYotpo }) =>
      type === "email" && status === "OPEN" && !isArchived && !isItYotpo,
  );
  if (!mail) throw new Error("There is no open mail");
  demo.commands.customerWrites({ conversationId: mail.id, text: "Any news for me?" });
  // Counted after the customer's message, so that message is not among the added ones: with 4
  // known, the replies are sought from the fifth on.
  const known = workspace.messagesOf(mail.id).length;
  const added = () => workspace.messagesOf(mail.id).slice(known);
  return {
    record: mail,
    replies: () => added().filter(({ senderType }) => senderType === "operator"),
  };
}

export async function openMail(page: Page) {
  // The row is found by the text that `newestMail` has the customer write, so that must have
  // happened first.
  await page.getByTestId("conversation-row").filter({ hasText: "Any news for me?" }).click();
  await editor(page).waitFor();
}

export async function startWriting(
  page: Page,
  app: AppServer,
  prepare?: (record: ConversationRecord) => void,
) {
  const mail = newestMail(app);
  // Runs before the page is opened, so the app's first load already has the changes.
  prepare?.(mail.record);
  await page.goto("/");
  await signIn(page);
  await openMail(page);
  await expect(button(page, "Send")).toBeHidden();
  await editor(page).click();
  await expect(button(page, "Send")).toBeVisible();
  return mail;
}

/**
 * The editor is a page in a frame, so while it has the focus the outer document names the frame
 * itself as its active element.
 */
export const hasKeyboard = (page: Page) =>
  expect.poll(() => page.evaluate(() => document.activeElement?.tagName)).toBe("IFRAME");

export async function attach(page: Page, ...names: string[]) {
  await button(page, "Add to message").click();
  // The wait starts before the press and is awaited only after it, otherwise the chooser could
  // open unnoticed.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Add file").click();
  const files = names.map((name) => ({ name, mimeType: "text/plain", buffer: Buffer.from(name) }));
  await (await chooser).setFiles(files);
  await expect(page.getByRole("dialog")).toHaveCount(0);
}
