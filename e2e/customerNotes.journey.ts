import type { Page } from "@playwright/test";
import type { AppServer } from "../scripts/appServer";
import { answer } from "./alerts";
import { openProfile as openProfileOfNell } from "./customerConversations";
import { tapBesideDialog } from "./fingers";
import { timeline } from "./screen";
import { expectToast } from "./toasts";
import { expect, holdRequests, signIn, test } from "./workspace";

/** The profile of a customer about whom nobody has noted anything. */
async function openProfile(page: Page, { demo }: AppServer) {
  const [{ customers, conversations }] = demo.state.workspaces;
  const { conversationId } = demo.commands.customerStarts({ text: "Hello, it’s me again" });
  const customer = customers.get(conversations.get(conversationId)?.creatorId ?? "");
  if (!customer) throw new Error("Nobody has started the conversation");
  customer.notes = [];
  await page.goto("/");
  await signIn(page);
  await openFromInbox(page);
  return customer;
}

async function openFromInbox(page: Page) {
  await page.getByRole("button", { name: "Hello, it’s me again" }).click();
  await expect(timeline(page).getByText("Hello, it’s me again")).toBeVisible();
  await page.getByRole("tab", { name: "Profile" }).click();
}

const widget = (page: Page) => page.getByTestId("notes-widget");
const press = (page: Page, name: string) =>
  widget(page).getByRole("button", { name, exact: true }).click();
const notes = (page: Page) => widget(page).getByTestId("customer-note");
const dialog = (page: Page) => page.getByRole("dialog", { name: "Add a note" });
const text = (page: Page) => dialog(page).getByLabel("Note");
const save = (page: Page) => dialog(page).getByRole("button", { name: "Save" });

async function addNote(page: Page, words: string) {
  await press(page, "Add a note");
  await text(page).fill(words);
  await save(page).click();
  await expect(dialog(page)).toBeHidden();
}

test("notes are added, changed and deleted across a page's edge", async ({ page, app }) => {
  const customer = await openProfile(page, app);
  for (const words of ["Likes blue", "Rings <b>twice</b>"]) await addNote(page, words);
  // What is written while the save runs belongs to the same note.
  const letGo = await holdRequests(page, "**/*", "createNote");
  await press(page, "Add a note");
  await text(page).fill("Has a");
  await save(page).click();
  await text(page).fill("Has a dog");
  letGo();
  await expect(notes(page).first()).toContainText("Has a");
  await expect(text(page)).toHaveValue("Has a dog");
  await save(page).click();
  await expect(dialog(page)).toBeHidden();
  await expect(notes(page)).toContainText(["Has a dog", "Rings twice"]);
  await expect(widget(page)).toContainText("Total 3");

  await press(page, "Next");
  await expect(notes(page)).toContainText(["Likes blue"]);
  Object.assign(customer.notes.find((note) => note.text === "Likes blue") ?? {}, {
    text: "Likes red",
  });
  app.demo.commands.fault({ operation: "getNotesByPerson", status: 400 });
  await press(page, "Edit");
  await expect(text(page)).toHaveValue("Likes blue");
  await dialog(page).getByRole("button", { name: "Try again" }).click();
  await expect(dialog(page)).toContainText("Changed meanwhile to: Likes red");
  await save(page).click();
  await expect(notes(page)).toContainText(["Likes red"]);
  await press(page, "Edit");
  await text(page).fill("Likes green");
  await save(page).click();
  await expect(notes(page)).toContainText(["Likes green"]);

  await answer(page, () => press(page, "Delete"), "dismiss");
  const question = await answer(page, () => press(page, "Delete"), "accept");
  expect(question).toBe("Are you sure you want to delete this note?");
  // The page has gone with its only note.
  await expect(notes(page)).toContainText(["Has a dog", "Rings twice"]);
  await expect(widget(page)).toContainText("Total 2");
  expect(customer.notes.map((note) => note.text)).toEqual(["Has a dog", "Rings <b>twice</b>"]);
});

test("a note that could not be saved keeps its text, and a double press makes one", async ({
  page,
  app,
}) => {
  const customer = await openProfile(page, app);
  app.demo.commands.fault({ operation: "createNote", status: 500 });
  await press(page, "Add a note");
  await text(page).fill("Only after five");
  await save(page).click();
  await expectToast(page, "Something went wrong. Please try again later.");
  await expect(text(page)).toHaveValue("Only after five");
  // A tap beside the dialog is no "Close".
  await tapBesideDialog(page);
  await expect(dialog(page)).toBeHidden();
  await press(page, "Add a note");
  await expect(text(page)).toHaveValue("Only after five");

  // "Close" gives up no text that is on its way.
  app.demo.commands.fault({ operation: "createNote", status: 500 });
  const letFail = await holdRequests(page, "**/*", "createNote");
  await save(page).click();
  await dialog(page).getByRole("button", { name: "Close" }).click();
  letFail();
  await expectToast(page, "Something went wrong. Please try again later.");
  await press(page, "Add a note");
  await expect(text(page)).toHaveValue("Only after five");

  await dialog(page).getByRole("button", { name: "Close" }).click();
  await press(page, "Add a note");
  await text(page).fill("Only after five");

  // The answer gets lost, and so does the look for the note.
  app.demo.commands.fault({ operation: "createNote", drop: "answer" });
  app.demo.commands.fault({ operation: "getNotesByPerson", status: 500, times: Infinity });
  await save(page).dblclick();
  await expect.poll(() => customer.notes.length).toBe(1);
  await expect(save(page)).toBeEnabled();
  app.demo.commands.calm();
  await save(page).dblclick();
  await expect(notes(page)).toContainText(["Only after five"]);
  expect(customer.notes).toHaveLength(1);

  // A change whose answer gets lost can be taken back.
  app.demo.commands.fault({ operation: "updateNote", drop: "answer" });
  await press(page, "Edit");
  await text(page).fill("Only after six");
  await save(page).click();
  await expect.poll(() => customer.notes[0]?.text).toBe("Only after six");
  await text(page).fill("Only after five");
  await save(page).click();
  await expect(dialog(page)).toBeHidden();
  expect(customer.notes[0]?.text).toBe("Only after five");

  app.demo.commands.fault({ operation: "deleteNote", status: 500 });
  await answer(page, () => press(page, "Delete"), "accept");
  await expectToast(page, "Something went wrong. Please try again later.");
  await expect(notes(page)).toHaveCount(1);

  // The phone ends the app.
  await press(page, "Edit");
  await text(page).fill("Only after six");
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem("root")))
    .toContain("Only after six");
  Object.assign(customer.notes[0] ?? {}, { text: "Only after seven" });
  await page.reload();
  await openFromInbox(page);
  await press(page, "Edit");
  await expect(text(page)).toHaveValue("Only after six");
  await expect(dialog(page)).toContainText("Changed meanwhile to: Only after seven");
  await dialog(page).getByRole("button", { name: "Close" }).click();
  await press(page, "Edit");
  await expect(text(page)).toHaveValue("Only after seven");
  await tapBesideDialog(page);

  // A colleague deletes what the agent is writing in.
  await press(page, "Edit");
  await text(page).fill("Only after eight");
  customer.notes = [];
  await save(page).click();
  await expect(notes(page)).toContainText(["Only after eight"]);
  expect(customer.notes).toHaveLength(1);

  // A colleague has been faster.
  customer.notes = [];
  await answer(page, () => press(page, "Delete"), "accept");
  await expect(notes(page)).toHaveCount(0);
});

test("what is written on while a note is being saved ends in that note", async ({ page, app }) => {
  const customer = await openProfile(page, app);
  const letGo = await holdRequests(page, "**/*", "createNote");
  await press(page, "Add a note");
  await text(page).fill("Has a dog");
  await save(page).click();
  await text(page).fill("Has a dog called Rex");
  await tapBesideDialog(page);
  letGo();
  await expect(notes(page)).toContainText(["Has a dog called Rex"]);

  // The next note, begun before the answer, takes the place of none.
  const letFirstGo = await holdRequests(page, "**/*", "createNote");
  await press(page, "Add a note");
  await text(page).fill("Likes blue");
  await save(page).click();
  await tapBesideDialog(page);
  await press(page, "Add a note");
  await text(page).fill("Likes tea");
  letFirstGo();
  await expect(notes(page).first()).toContainText("Likes blue");
  await save(page).click();
  await expect(dialog(page)).toBeHidden();
  await expect(notes(page)).toContainText(["Likes tea", "Likes blue"]);
  customer.notes.splice(0, 2);

  // The phone ends the app before the answer.
  app.demo.commands.fault({ operation: "createNote", drop: "answer" });
  app.demo.commands.fault({ operation: "getNotesByPerson", status: 500, times: Infinity });
  await press(page, "Add a note");
  await text(page).fill("Rings");
  await save(page).click();
  await expect.poll(() => customer.notes.length).toBe(2);
  await text(page).fill("Rings twice");
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem("root")))
    .toContain("Rings twice");
  await page.reload();
  app.demo.commands.calm();
  await openFromInbox(page);
  await expect(notes(page)).toContainText(["Rings", "Has a dog called Rex"]);
  await press(page, "Add a note");
  await expect(text(page)).toHaveValue("");
  await tapBesideDialog(page);
  await widget(page).getByRole("button", { name: "Edit", exact: true }).first().click();
  await expect(text(page)).toHaveValue("Rings twice");
  await save(page).click();
  await expect(dialog(page)).toBeHidden();
  expect(customer.notes.map((note) => note.text)).toEqual(["Rings twice", "Has a dog called Rex"]);
});

test("a note about a visitor goes along to the customer's record when they sign in", async ({
  page,
  app,
}) => {
  const visitor = await openProfile(page, app);
  await addNote(page, "Seems to be in a hurry");
  await press(page, "Add a note");
  await text(page).fill("Wants it by Friday");
  const [{ customers, conversations }] = app.demo.state.workspaces;
  const customer = [...customers.values()].find((one) => one !== visitor && !one.notes.length);
  if (!customer) throw new Error("There is no other customer");
  const { id, firstName } = customer;
  const newCreator = { id, firstName, type: "user" };
  const { cookieId } =
    [...conversations.values()].find((one) => one.creatorId === visitor.id && one.cookieId) ?? {};
  const data = { cookieId, newCreator };
  app.demo.commands.emit({ event: "CHANGE_CONVERSATIONS_CREATOR_BY_COOKIEID", data });
  await expect(notes(page)).toHaveCount(0);
  await expect(text(page)).toHaveValue("Wants it by Friday");
  await save(page).click();
  await expect(notes(page)).toContainText(["Wants it by Friday"]);
  expect(customer.notes.map((note) => note.text)).toEqual(["Wants it by Friday"]);
});

test("a note that is being written goes along when a colleague merges the conversation", async ({
  page,
  app,
}) => {
  const { records, openTab } = await openProfileOfNell(page, app, ["A vase"]);
  const [vase, parcel] = records;
  await openTab("Profile");
  await press(page, "Add a note");
  await text(page).fill("Has a dog");
  const merge = async () =>
    app.demo.commands.colleagueMerges({
      conversationId: vase?.id ?? "",
      others: [parcel?.id ?? ""],
    });
  await answer(page, merge, "accept");
  await expect(timeline(page).last().getByText("A vase")).toBeVisible();
  await openTab("Profile");
  await press(page, "Add a note");
  await expect(text(page)).toHaveValue("Has a dog");
  await save(page).click();
  await expect(notes(page)).toContainText(["Has a dog"]);
  await press(page, "Add a note");
  await expect(text(page)).toHaveValue("");
});
