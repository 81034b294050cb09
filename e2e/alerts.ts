import type { Page } from "@playwright/test";

/** Answers the dialog that a press brings, and gives its words. */
export async function answer(page: Page, press: () => Promise<void>, choice: "accept" | "dismiss") {
  const answered = page.waitForEvent("dialog").then(async (dialog) => {
    await dialog[choice]();
    return dialog.message();
  });
  await press();
  return answered;
}
