/*
 * Walks one agent from the sign-in to a sent reply with key presses alone. Some steps place the
 * focus directly, while the order of the Tab key is checked only from the editor along the buttons
 * beside it. The steps build on each other, so a lost focus shows in the step that follows.
 */
import { button, editor, timeline } from "./screen";
import { expect, test } from "./workspace";

test("an agent signs in and answers with nothing but a keyboard", async ({ page, app }) => {
  const { keyboard } = page;
  const text = "Any news for me?";
  app.demo.commands.customerWrites({ conversationId: "conversation-112", text });
  await page.goto("/");
  await page.getByLabel("Email", { exact: true }).focus();
  await keyboard.type("ann@demo.test");
  await keyboard.press("Enter");
  // No field is focused in between: Enter must have moved on to the password by itself.
  await keyboard.type("demo-demo");
  await keyboard.press("Enter");
  await page.getByTestId("conversation-row").filter({ hasText: text }).focus();
  await keyboard.press("Enter");
  await expect(timeline(page)).toContainText(text);

  await editor(page).focus();
  await keyboard.type("On its way");
  await expect(button(page, "Send")).toBeVisible();
  for (const name of ["Add to message", "Format", "Macros", "AI assistant"]) {
    await keyboard.press("Tab");
    await expect(button(page, name)).toBeFocused();
  }
  await keyboard.press("Tab");
  await keyboard.press("Enter");
  const channels = page.getByRole("dialog", { name: "Select Channel" });
  await expect(channels).toBeVisible();
  // Also where the page of the editor has the focus, whose keys the app does not hear.
  await editor(page).focus();
  await keyboard.press("Escape");
  await expect(channels).toHaveCount(0);

  await button(page, "Send").focus();
  await keyboard.press("Enter");
  await expect(timeline(page)).toContainText("On its way");
});
