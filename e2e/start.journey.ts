/*
 * Checks what a start loads and when it may succeed. One test reloads a signed-in page, records
 * the modules that are evaluated and compares them with the screens found in the bundle's source
 * text. The other refuses one part of the workspace's configuration and expects an error with a
 * retry instead of an inbox.
 */
import { configOf } from "../demo/data/workspace";
import { bundledModules, type Module, watchModules } from "./modules";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

const SUBJECT = "A question.";

/** What the inbox can open without a route. */
const SHEETS = /\/(pickers|snooze)\/.*\.tsx$|\/MediaModal\.tsx$/;

test("a signed-in start evaluates no screen but the inbox, and comes to rest", async ({
  page,
  app,
}) => {
  // One subject for all conversations makes the first row findable whatever the sort order.
  for (const conversation of app.demo.state.workspaces[0].conversations.values()) {
    conversation.subject = SUBJECT;
  }
  const firstRow = page.getByRole("button", { name: SUBJECT }).first();
  await page.goto("/");
  await signIn(page);
  await expect(firstRow).toBeVisible();

  // Set up after signing in and before the reload, so the modules of the sign-in run are not
  // counted.
  const evaluatedModules = await watchModules(page, SUBJECT);
  await page.reload();
  await expect(firstRow).toBeVisible();
  const evaluated = (await evaluatedModules()).map(({ path }) => path);
  test.info().annotations.push({ type: "modules", description: String(evaluated.length) });

  expect(screens(bundledModules()).filter((path) => evaluated.includes(path))).toEqual([
    "src/app/InboxStack.tsx",
    "src/app/TabStack.tsx",
    "src/inbox/Inbox.tsx",
  ]);
  expect(evaluated.filter((path) => SHEETS.test(path))).toEqual([]);

  await expect(page.getByRole("img", { name: "Awaiting reply" }).first()).toBeVisible();
  const isMoving = () =>
    page.evaluate(() => document.getAnimations().some(({ playState }) => playState === "running"));
  await expect.poll(isMoving).toBe(false);
});

test("a workspace whose brand is refused does not open without its rules", async ({
  page,
  app,
}) => {
  const { commands, state } = app.demo;
  const refusal = { status: false, data: { message: "Too busy" } };
  // The later key wins in the spread, so the brand alone is refused inside an answer that
  // otherwise succeeds with status 200.
  const data = { ...configOf(state.workspaces[0]), "get/brand/single": refusal };
  commands.fault({ path: "tenant/config", times: Infinity, status: 200, answer: { data } });
  await page.goto("/");
  await signIn(page);
  await expect(page.getByText("Your workspace could not be loaded")).toBeVisible();

  commands.calm();
  await button(page, "Retry").click();
  await expect(button(page, /^Chats \([1-9]/)).toBeVisible();
});

/** The files of all that a navigator names as the component of a route. */
function screens(modules: Module[]): string[] {
  const ours = modules.filter(({ path }) => path.startsWith("src/"));
  // Both "component={Inbox}" and "getComponent={() => Inbox}" yield the name Inbox.
  const names = ours
    .filter(({ text }) => text.includes(".Screen"))
    .flatMap(({ text }) => [...text.matchAll(/\b(?:component=\{|getComponent=\{\(\) => )(\w+)/g)])
    .map(([, name]) => name);
  // The closing word boundary keeps Inbox from also matching an export named InboxStack.
  const definition = new RegExp(`^export (function|const|class) (${names.join("|")})\\b`, "m");
  return ours
    .filter(({ text }) => definition.test(text))
    .map(({ path }) => path)
    .sort();
}
