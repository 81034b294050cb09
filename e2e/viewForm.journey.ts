/*
 * These tests drive the form that makes and edits views, and compare what the page shows with what
 * the demo server has stored. Each begins signed in, with the list of views open. Some then change
 * the server's state directly or order a fault for a coming request, so the fault has to be set
 * before the press that sends it. Several tests change accounts to see a view, or the list of
 * colleagues, as someone else does.
 */
import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { button } from "./screen";
import { expectToast } from "./toasts";
import { expect, signIn, test } from "./workspace";

/**
 * Read anew at each call, so a test sees the views as they are after the last request.
 */
const views = ({ demo }: AppServer) => demo.state.workspaces[0].views;
const name = (page: Page) => page.getByRole("textbox", { name: "Name", exact: true });
/**
 * The accessible name of a row is the view followed by its count, as in "Emails 12", which keeps
 * "Edit Emails" from matching. The view goes into the pattern unescaped, so a name with characters
 * such as "+" or "(" would need escaping.
 */
const row = (page: Page, view: string) =>
  page.getByRole("button", { name: new RegExp(`^${view}\\s*\\d+`) });
const shownView = (page: Page, view: string) => button(page, `${view}, choose another view`);

test.beforeEach(async ({ page }) => {
  await page.goto("/");
  await signIn(page);
  await button(page, /Views$/).click();
});

/**
 * Leaves the present account and signs in as another, ending on the list of views. The wait for
 * "Emails" matters to callers that expect a row to be absent: before the list has loaded, that
 * would hold for any name.
 */
async function signInAs(page: Page, agent: string) {
  await button(page, "More").click();
  await button(page, "Sign Out").click();
  await signIn(page, `${agent}@demo.test`);
  await button(page, /Views$/).click();
  await expect(row(page, "Emails")).toBeVisible();
}

test("a view is made for a colleague, who finds it, and nobody else does", async ({
  page,
  app,
}) => {
  await button(page, "Create View").click();
  await button(page, "Choose an emoji").click();
  await page.getByPlaceholder("Search emojis").fill("heart");
  await button(page, "heart").click();
  await name(page).fill("Broken mails");
  await page.getByRole("radio", { name: "Shared" }).click();
  await button(page, "Share with").click();
  await page.getByPlaceholder("Search", { exact: true }).fill("BEN@");
  await page.getByRole("checkbox", { name: "Ben Okafor" }).click();
  await button(page, "Done").click();
  await expect(button(page, "Share with Ben Okafor + 0")).toBeVisible();

  await button(page, "Next").click();
  await page.getByRole("checkbox", { name: "Email", exact: true }).click();
  await page.getByRole("tab", { name: "Tags", exact: true }).click();
  await page.getByRole("checkbox", { name: "Damaged", exact: true }).click();
  await button(page, "Create").click();

  await expect(shownView(page, "Broken mails")).toBeVisible();
  // A new view is stored last. Each tab of the form gives one condition, and the colleague is kept
  // by id, not by the name or address that was searched for.
  expect(views(app).at(-1)).toMatchObject({
    emoji: "\u2764\uFE0F",
    filters: [
      { property: "type", values: ["email"] },
      { property: "tags", values: ["tag-damaged"] },
    ],
    sharing: { type: "SHARED", sharedWith: ["agent-ben"] },
  });

  await signInAs(page, "ben");
  await row(page, "Broken mails").click();
  await expect(shownView(page, "Broken mails")).toBeVisible();
  await signInAs(page, "priya");
  // Priya is not among those the view is shared with. The check counts only because `signInAs` has
  // already seen the list filled.
  await expect(row(page, "Broken mails")).toHaveCount(0);
});

test("colleagues who could not be loaded are missed aloud, and are offered once they have come", async ({
  page,
  app,
}) => {
  const { fault, calm } = app.demo.commands;
  // Ben's own record comes by itself.
  fault({ path: "users/agent-ben", times: Infinity });
  // Both faults stay until `calm` is called, so any repeated request in between fails too. They
  // are set before the sign-in so that no earlier answer can supply the colleagues.
  fault({ path: "users", method: "GET", status: 400, times: Infinity });
  await signInAs(page, "ben");
  await button(page, "Create View").click();
  await page.getByRole("radio", { name: "Shared" }).click();
  await button(page, "Share with").click();
  await expect(page.getByText("Could not be loaded")).toBeVisible();
  calm();
  await button(page, "Try again").click();
  await expect(page.getByRole("checkbox", { name: "Priya Raman" })).toBeVisible();
  await expect(page.getByText("Could not be loaded")).toHaveCount(0);
});

test("a view gets another name, and its old one back after a lost answer", async ({
  page,
  app,
}) => {
  // Looks the view up by id, since its name changes during the test.
  const stored = () => views(app).find(({ id }) => id === "view-asked");
  // One of its conditions has no tab.
  const { filters } = stored() ?? {};
  await button(page, "Edit").click();
  await button(page, "Edit Where I was asked").click();
  const rename = async (text: string) => {
    await name(page).fill(text);
    await button(page, "Next").click();
    await button(page, "Save").click();
  };
  // Only the answer is lost: the server saves the new name, yet the page reports a failure. The
  // next check on the stored view shows both halves of that.
  app.demo.commands.fault({ path: "tenant/views/", method: "PUT", drop: "answer" });
  await rename("Asked for");
  await expectToast(page, "Something went wrong");
  // The conditions are compared with those read before the form was opened, so a save must also
  // carry along the one that the form cannot show.
  expect(stored()).toMatchObject({ name: "Asked for", filters });
  await button(page, "Back").click();
  // This is the name the form was opened with, but the server now holds "Asked for". The save must
  // therefore be sent even though the form seems unchanged, or the old name would not come back.
  await rename("Where I was asked");
  await expect(shownView(page, "Where I was asked")).toBeVisible();
  expect(stored()).toMatchObject({ name: "Where I was asked", filters });
});

test("a view shows as a colleague has left it, and one that is gone says so", async ({
  page,
  app,
}) => {
  await expect(row(page, "Urgent orders")).toBeVisible();
  // This is the server's own array, not a copy, so the changes below are what its next answers are
  // made from.
  const [{ views: stored }] = app.demo.state.workspaces;
  Object.assign(stored.find(({ id }) => id === "view-urgent") ?? {}, { name: "Late orders" });
  // Going to the inbox and back opens the list again, and with it comes the colleague's new name.
  await button(page, "Inbox").click();
  await button(page, /Views$/).click();
  await expect(row(page, "Late orders")).toBeVisible();

  await button(page, "Edit").click();
  await button(page, "Edit Late orders").click();
  await button(page, "Next").click();
  // The array is emptied and refilled in place, because assigning a new one to `stored` would
  // leave the server's untouched. The filter runs before `splice` removes anything, so the other
  // views survive.
  stored.splice(0, Infinity, ...stored.filter(({ id }) => id !== "view-urgent"));
  await button(page, "Save").click();
  await expectToast(page, "This view has been deleted.");
  await expect(row(page, "Emails")).toBeVisible();
  await expect(row(page, "Late orders")).toHaveCount(0);
});

test("a view that is refused stays in the form, and is saved once", async ({ page, app }) => {
  const before = views(app).length;
  const create = { method: "POST", path: "tenant/views/" };
  await button(page, "Create View").click();
  await button(page, "Next").click();
  await button(page, "Create").click();
  // A blank name passes "Next" and is refused only on "Create". The name is filled straight
  // afterwards without "Back", so this refusal has to return the agent to the first step, unlike
  // the server's refusal below.
  await expectToast(page, "View name cannot be blank");
  await name(page).fill("Second try");
  await button(page, "Next").click();

  app.demo.commands.fault({ ...create, status: 400 });
  await button(page, "Create").click();
  await expectToast(page, "Something went wrong");
  await button(page, "Back").click();
  await expect(name(page)).toHaveValue("Second try");
  await button(page, "Next").click();

  // The delay keeps the first request unanswered for half a second, so the second click of the
  // double click falls while it is under way. One more view than before means that only one of the
  // clicks created something.
  app.demo.commands.fault({ ...create, delay: 500 });
  await button(page, "Create").dblclick();
  await expect(shownView(page, "Second try")).toBeVisible();
  expect(views(app)).toHaveLength(before + 1);
});
