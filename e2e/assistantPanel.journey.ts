/*
 * Plays an agent who works with suggested replies in the assistant panel, first while a long reply
 * is still being written, then while a short one is edited and generated anew. Buttons are looked
 * up inside the panel's region, so that a "Send" or "Edit" elsewhere on the page is not taken for
 * the panel's. Both tests start from a seeded conversation and pick a tab before they touch the
 * panel.
 */
import type { Page } from "@playwright/test";
import { openSeeded } from "./reading";
import { button, timeline } from "./screen";
import { expect, test } from "./workspace";

const panel = (page: Page) => page.getByRole("region", { name: "AI assistant" });
const tab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true });
const ofPanel = (page: Page, name: string) =>
  panel(page).getByRole("button", { name, exact: true });

test("the end of a long reply is in view while it grows, and its buttons when it is done", async ({
  page,
  app,
}) => {
  const { promise: until, resolve: goOn } = Promise.withResolvers<void>();
  await openSeeded(page, 221);
  await tab(page, "Prompt").click();
  // Set before the button is pressed: the reply then stops part-way until goOn() resolves the
  // promise, and the next two checks meet it while it is still growing.
  app.demo.commands.fault({ path: "brevanto/v1/draft", after: 0.5, until });
  await button(page, "Explain it step by step").click();
  await expect(panel(page)).toContainText("7. Bring");
  await expect(panel(page).getByText("Generating reply")).not.toBeInViewport();
  goOn();
  await expect(ofPanel(page, "Send")).toBeInViewport({ ratio: 1 });
  // A small phone: the panel gives way, not the composer, nor the messages that the reply answers.
  await page.setViewportSize({ width: 320, height: 568 });
  await expect(page.getByTitle("Message editor")).toBeInViewport({ ratio: 1 });
  // A timeline that is not shown has no box; undefined does not pass for a height, so the poll
  // goes on trying.
  await expect.poll(async () => (await timeline(page).boundingBox())?.height).toBeGreaterThan(120);
});

test("an edit shows at once; Cancel takes it back, the cross keeps it", async ({ page }) => {
  await openSeeded(page, 221);
  await tab(page, "Suggest a reply").click();
  const dialog = page.getByRole("dialog", { name: "Edit" });
  const edit = async (text: string, end: string) => {
    await ofPanel(page, "Edit").click();
    await dialog.getByRole("textbox").fill(text);
    // Checked while the dialog is still open, so the panel has to follow the typing and not the
    // button that ends it.
    await expect(panel(page)).toContainText(text);
    await dialog.getByRole("button", { name: end }).click();
    await expect(dialog).toHaveCount(0);
  };
  await edit("Something else", "Cancel");
  await expect(panel(page)).toContainText("Hello Freya");
  await edit("Your new address is on it.", "Close");
  await expect(panel(page)).toContainText("Your new address is on it.");

  await panel(page).getByRole("link", { name: "Add a Hint" }).click();
  await page.getByRole("dialog").getByRole("textbox").fill("ring twice");
  await button(page, "Generate").click();
  await expect(ofPanel(page, "Send")).toBeVisible();
  // The edited text outlives a new generation, and the hint is worked in beside it.
  await expect(panel(page)).toContainText("Your new address is on it.");
  await expect(panel(page)).toContainText("About your question: ring twice");
});
