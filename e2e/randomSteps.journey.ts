// Chance finds what nobody has thought of. SEED repeats a run, STEPS makes it longer.
import { randomUUID } from "node:crypto";
import { createRandom } from "../demo/data/random";
import { button, editor, timeline } from "./screen";
import { holdTimers } from "./timers";
import { expect, signIn, test } from "./workspace";

/**
 * The seed fixes the picks of steps, customers and conversations. Ids come from randomUUID and
 * times from the clock, so they differ between two runs with one seed.
 */
const SEED = Number(process.env.SEED ?? 1);
const STEPS = Number(process.env.STEPS ?? 12);

/** After one outage upon another the app loads again only after up to half a minute. */
const LATE_MS = 40_000;

// Each step is followed by a look for texts that are lost or with the wrong customer. That a text
// exists only once is checked at the end, since in between it may be both with the service and on
// the device.
test("whatever happens, each text is at its customer's conversation, once", async ({
  page,
  app,
}) => {
  console.log(`SEED=${SEED} STEPS=${STEPS}`);
  // Twelve steps get 120 s + 12 × 20 s, which is six minutes.
  test.setTimeout(120_000 + STEPS * 20_000);
  // This covers clicks and other actions but not expect, which has its own limit; mergeByColleague
  // therefore passes LATE_MS itself.
  page.setDefaultTimeout(LATE_MS);
  const random = createRandom(SEED);
  const { commands, requests, state } = app.demo;
  const [workspace] = state.workspaces;

  /** With an address that changes, and the conversations that they have had. */
  const people = ["Nell", "Otto"].map((name) => ({ name, address: "", ids: new Set<string>() }));
  type Customer = (typeof people)[number];
  const texts: { words: string; customer: Customer }[] = [];

  // An id is never taken out of the set. One that was merged away is no longer in the workspace's
  // map and drops out here, while strays still counts it as the customer's.
  const openOf = ({ ids }: Customer) =>
    [...ids].flatMap((id) => workspace.conversations.get(id) ?? []);

  let count = 0;
  function start(customer: Customer, type = random.pick(["email", "email", "messenger"])) {
    const id = `conversation-${randomUUID()}`;
    const creatorId = openOf(customer)[0]?.creatorId ?? `${customer.name} ${++count}`;
    customer.address ||= `${customer.name}${count}@example.com`.toLowerCase();
    // The full stop closes the number in the subject: open finds a row by part of its text, and
    // matter 1 would otherwise match matter 12 too.
    workspace.conversations.set(id, {
      ...{ id, type, email: "care@tidewick.test", from: customer.address },
      ...{ status: "OPEN", assignee: "unassigned", priority: "LOW", createdAt: Date.now() },
      ...{ subject: `${customer.name}'s matter ${++count}.`, creatorId },
      creator: { id: creatorId, type: "user", firstName: customer.name, email: customer.address },
    });
    commands.customerWrites({ conversationId: id, text: "Hello?" });
    customer.ids.add(id);
  }

  /** The conversation in front. */
  function here() {
    // The last view that the app reported counts. Before the first report the id is the word
    // "undefined" and there is no customer.
    const viewed = requests.findLast(({ path }) => path === "operator_viewing")?.body;
    const id = String(Object(viewed).conversationId);
    return { id, customer: people.find(({ ids }) => ids.has(id)) };
  }
  // A count, not a yes or no: editors can be stacked, and leave watches the number fall.
  const isOpen = () => page.getByTitle("Message editor").count();

  async function open(record = random.pick(openOf(random.pick(people)))) {
    const rows = page.getByTestId("conversation-row");
    // The newest stand at the top, and what is far from sight is not drawn.
    await rows.first().evaluate((row) => {
      for (let box = row.parentElement; box; box = box.parentElement) box.scrollTop = 0;
    });
    await rows.filter({ hasText: record.subject }).click();
    await expect(editor(page)).toBeVisible();
    // A visible editor is not enough. write asks here() whose text it types, so the app must have
    // reported this conversation first.
    await expect.poll(() => here().id).toBe(record.id);
  }

  /** Nothing else can be taken back. */
  async function openMail() {
    if ((await isOpen()) && workspace.conversations.get(here().id)?.type === "email") return;
    await leave();
    // A function, because start may add the first mail between the two calls.
    const mails = () => people.flatMap(openOf).filter(({ type }) => type === "email");
    if (!mails().length) start(random.pick(people), "email");
    await open(random.pick(mails()));
  }

  async function leave() {
    while (await isOpen()) {
      const before = await isOpen();
      await button(page, "Back").last().click();
      // Without this wait the loop could press Back again while the closing screen is still
      // counted.
      await expect.poll(isOpen).toBeLessThan(before);
    }
  }

  async function write() {
    if (!(await isOpen())) await open();
    const { customer } = here();
    if (!customer) throw new Error("Nobody knows whose conversation this is");
    // The index makes the words unique, and the full stop keeps text1 from being found in text10.
    const words = `text${texts.length}.`;
    await editor(page).click();
    // A draft may be there already; the new words go behind it and leave it whole.
    await page.keyboard.press("Control+End");
    await page.keyboard.type(words);
    await expect(editor(page)).toContainText(words);
    texts.push({ words, customer });
  }

  async function send() {
    await write();
    await button(page, "Send").last().click();
    await expect(editor(page)).toHaveText("");
  }

  async function mergeByColleague() {
    const customer = here().customer ?? random.pick(people);
    // openOf builds a new array, so shuffling it leaves the workspace's order alone.
    const [kept, ...others] = openOf(customer).sort(() => random.next() - 0.5);
    if (!kept || !others.length) return start(customer);
    const gone = others.map(({ id }) => id);
    // Must be read before the merge, which moves the app on to the kept conversation.
    const wasHere = (await isOpen()) && gone.includes(here().id);
    commands.colleagueMerges({ conversationId: kept.id, others: gone });
    if (wasHere) {
      await expect.poll(() => here().id, { timeout: LATE_MS }).toBe(kept.id);
      await expect(editor(page)).toBeVisible();
    }
    // A merge leaves one conversation, so this gives the customer a second one for the next merge.
    start(customer);
  }

  async function enterWorkspace(workspaceName: string) {
    await button(page, "More").tap();
    await button(page, "Workspace").tap();
    await page.getByRole("button", { name: workspaceName, exact: true }).tap();
    await expect(page.getByTestId("conversation-row").first()).toBeVisible();
  }

  const sentWith = (words: string) =>
    people
      .flatMap(openOf)
      .flatMap(({ id }) => workspace.messagesOf(id))
      .find(({ mediaValue }) => mediaValue?.includes(words));

  // The seed draws from these keys in their order, so adding, removing or moving a step changes
  // what a known seed does.
  const steps: Record<string, () => unknown> = {
    write,
    async send() {
      // A method's short form does not bind its own name, so this calls the function above and not
      // itself.
      await send();
      // The entry holds the customer itself, so the address expected is the present one, also
      // after "change the customer".
      const { words = "", customer } = texts.at(-1) ?? {};
      await expect.poll(() => sentWith(words)?.actualToEmails).toEqual([customer?.address]);
    },
    leave,
    async fail() {
      const drop = random.pick(["answer", "request"] as const);
      commands.fault({ operation: "createMessage", drop });
      await send();
    },
    async undo() {
      await openMail();
      await send();
      // That of the message before may still fade.
      await button(page, "Undo").last().click();
      await expect(editor(page)).toContainText(texts.at(-1)?.words ?? "");
    },
    async "undo after a merge"() {
      await openMail();
      // Held from before the send until Undo has been checked, so that the merge falls in between.
      const letTimePass = await holdTimers(page, 5000);
      await send();
      const { words = "" } = texts.at(-1) ?? {};
      await mergeByColleague();
      await button(page, "Undo").last().click();
      await expect(editor(page)).toContainText(words);
      // The pause between two catch-ups is as long.
      await letTimePass();
    },
    "merge by a colleague": mergeByColleague,
    async "merge during an outage"() {
      commands.network({ up: false });
      // Not awaited yet: if the open conversation is merged away, this waits for the app to
      // follow, which it can do only once the network is up again.
      const merging = mergeByColleague();
      await expect.poll(() => commands.listeners()).toBe(0);
      commands.network({ up: true });
      await merging;
      await expect.poll(() => commands.listeners()).toBe(1);
    },
    async "merge in another workspace"() {
      // With no editor open, mergeByColleague does not wait for the app to move to the kept
      // conversation.
      await leave();
      await enterWorkspace("Nettle & Finch");
      await mergeByColleague();
      await enterWorkspace("Tidewick");
    },
    async "own merge"() {
      await leave();
      await open();
      const { id, customer } = here();
      await page.getByRole("tab", { name: "Profile" }).last().click();
      const widget = page.getByTestId("conversations-widget").last();
      await widget.getByRole("button", { name: "Merge Conversations" }).click();
      const dialog = page.getByRole("dialog", { name: "Merge Conversations" });
      await dialog.getByRole("button", { name: "Merge Conversations" }).click();
      await expect(dialog).toHaveCount(0);
      await expect(editor(page)).toBeVisible();
      if (customer) expect(openOf(customer).map((one) => one.id)).toEqual([id]);
      if (customer) start(customer);
    },
    "change the customer"() {
      const customer = random.pick(people);
      const creatorId = `${customer.name} ${++count}`;
      // Read before the loop below overwrites it, since the event must name the old creator.
      const before = openOf(customer)[0]?.creatorId;
      customer.address = `${customer.name}${count}@example.com`.toLowerCase();
      const newCreator = {
        ...{ id: creatorId, type: "user", firstName: customer.name, email: customer.address },
      };
      for (const record of openOf(customer))
        Object.assign(record, { creatorId, creator: newCreator, from: customer.address });
      const data = { personIds: [before], newCreator };
      commands.emit({ event: "CHANGE_CONVERSATIONS_CREATOR_BY_PERSONID", data });
    },
    async restart() {
      await page.reload();
      await expect(page.getByTestId("conversation-row").first()).toBeVisible();
    },
  };

  /** Where a text is: with the service, and on the device. */
  async function placesOf(words: string) {
    // All conversations are searched, not just the customer's, or a text that went astray would
    // look lost. Two messages in one conversation give its id twice.
    const stored = [...workspace.conversations.keys()].flatMap((id) =>
      workspace
        .messagesOf(id)
        .filter(({ text, mediaValue }) => `${text}${mediaValue}`.includes(words))
        .map(() => id),
    );
    // This function runs in the browser and sees none of the variables here, so the words are
    // handed over as an argument.
    const kept = await page.evaluate((wanted) => {
      const { editor } = JSON.parse(localStorage.getItem("root") ?? "{}");
      const drafts = Object.values(editor.savedEditorContent).flatMap((one) =>
        Object.entries(Object(one)),
      );
      return [
        ...drafts.map(([key, content]) => ({ conversationId: key, ...Object(content) })),
        ...Object.values(editor.unsentMessages),
      ]
        .filter((one) => JSON.stringify(one).includes(wanted))
        .map(({ conversationId }) => String(conversationId));
    }, words);
    return { stored, kept };
  }

  const strays = async () => {
    const found: string[] = [];
    for (const { words, customer } of texts) {
      const { stored, kept } = await placesOf(words);
      const places = [...stored, ...kept];
      if (!places.length) found.push(`${words} is lost`);
      if (places.some((id) => !customer.ids.has(id))) found.push(`${words} is elsewhere`);
    }
    return found;
  };

  // Without a listener Playwright dismisses each dialog, and the app would take that for a no.
  page.on("dialog", (dialog) => void dialog.accept());
  for (const person of people) for (const _ of [1, 2, 3]) start(person);
  await page.goto("/");
  await signIn(page);
  await expect(page.getByTestId("conversation-row").first()).toBeVisible();

  for (let step = 1; step <= STEPS; step++) {
    const what = random.pick(Object.keys(steps));
    await test.step(`${step}: ${what}`, async () => {
      console.log(`${step}: ${what}`);
      await steps[what]?.();
      await expect.poll(strays).toEqual([]);
    });
  }

  await leave();
  for (const customer of people) {
    for (const record of openOf(customer)) {
      await open(record);
      const failed = timeline(page).getByRole("button", { name: "Failed, please try again" });
      while (await failed.count()) await failed.first().click();
      await leave();
    }
  }
  // Only one stored message and nothing on the device passes. A text stored twice in one
  // conversation is reported with that id twice.
  const doubles = async () => {
    const places = await Promise.all(texts.map(({ words }) => placesOf(words)));
    return places.flatMap(({ stored, kept }, i) =>
      stored.length === 1 && !kept.length ? [] : [`${texts[i]?.words}: ${stored} and ${kept}`],
    );
  };
  await expect.poll(doubles).toEqual([]);
  expect(await strays()).toEqual([]);

  commands.releaseMail();
  const received = people.flatMap(({ ids, name: first }) =>
    [...ids].flatMap((conversationId) =>
      commands.customerReceived({ conversationId }).map((mail) => ({ first, mail })),
    ),
  );
  // A changed address still begins with the first name: nell1@ and nell9@ both pass for Nell,
  // otto5@ does not.
  for (const { first, mail } of received)
    expect(mail.actualToEmails?.[0]).toMatch(new RegExp(`^${first}`, "i"));
});
