/*
 * Checks that two agents' lists stay in step with the demo service while random events, outages
 * and clicks of their own change it. Each desk remembers the filters its app last asked for; the
 * expected list is worked out from these and the service's state, then compared with the rows and
 * the number on screen. Every step moves Ann to a view, waits for agreement, lets things happen
 * and waits again. A log of the latest doings goes with each failure, and the seed in its first
 * entry feeds the random choices.
 */
import { setTimeout } from "node:timers/promises";
import type { Page } from "@playwright/test";
import type { StoredConversation } from "../demo/data/conversations";
import { createRandom } from "../demo/data/random";
import { findConversations } from "../demo/filters";
import type { AppServer } from "../scripts/appServer";
import type { ConversationListQuery } from "../src/inbox/listQuery";
import { drag, pressUntil } from "./fingers";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

// Everybody works, and the network fails now and then: what two agents see is what the service has.
// More of it: SEED=7 STEPS=200 playwright test agreement

const SEED = Number(process.env.SEED ?? 1);
/**
 * The default equals the number of views below, so a plain run brings Ann to each of them once.
 */
const STEPS = Number(process.env.STEPS ?? 22);

/**
 * Names as the menu shows them. "Done with" is there because the test adds that view to the
 * workspace before anyone signs in.
 */
const VIEWS = [
  ...["All", "My Inbox", "Mentions", "Unassigned", "Drafts", "Closed", "Snoozed"],
  ...["Awaiting Reply", "Trash", "All Chats", "All Tickets", "Emails", "Live Chat", "Facebook"],
  ...["Instagram", "Whatsapp", "Aircall", "SMS", "Attentive"],
  ...["Urgent orders", "Follow up today", "Done with"],
];

/**
 * Changes while the test runs: choose() sets the view, and the request listener in sitDown()
 * replaces the query.
 */
interface Desk {
  page: Page;
  agentId: string;
  view: string;
  /** What its app has last asked a list for. */
  query?: ConversationListQuery["filters"];
}

/** An agent at a phone that is long enough for many rows. */
async function sitDown(page: Page, name: string): Promise<Desk> {
  const desk: Desk = { page, agentId: `agent-${name}`, view: "All" };
  // Listens before the page is opened, so that the very first request for a list is noticed too.
  page.on("request", (request) => {
    if (!request.url().endsWith("views/conversations")) return;
    const { filters }: ConversationListQuery = request.postDataJSON();
    // A request with another count leaves the query alone, so the expected list keeps to the
    // filters of the latest request that had a count of 0.
    if (filters.count === 0) desk.query = filters;
  });
  await page.setViewportSize({ width: 390, height: 1800 });
  await page.goto("/");
  await signIn(page, `${name}@demo.test`);
  return desk;
}

const rowsOf = ({ page }: Desk) => page.getByTestId("conversation-row");

/** The customers of the first conversations have names of their own; a new one is told by its last text. */
const markOf = ({ id, creator, lastMessageText }: StoredConversation) =>
  String(/^conversation-\d+$/.test(id) ? creator?.firstName : lastMessageText);

/**
 * Works out what the desk should show: the filters the app really sent are applied to the
 * service's present state, then the status, then the newest message first. It throws without a
 * query, so callers must wait until the app has asked for a list.
 */
function listed({ demo }: AppServer, { agentId, query }: Desk): StoredConversation[] {
  const [workspace] = demo.state.workspaces;
  const agent = workspace.users[agentId];
  if (!agent || !query) throw new Error(`${agentId} has no list`);
  return findConversations(workspace, agent, query.otherFilters, demo.state.clock.now())
    .filter(({ status }) => status === query.statusViewFilter)
    .sort((a, b) => Number(b.lastMessageTime) - Number(a.lastMessageTime));
}

/** What is wrong on an agent's screen; nothing once all is right. */
async function difference(app: AppServer, desk: Desk): Promise<string> {
  // Gives words instead of letting listed() throw, so that the poll in agree() tries again while
  // the app is loading.
  if (!desk.query) return `${desk.agentId} has no list yet`;
  const there = listed(app, desk).map(markOf);
  // The order of elements in the page is not that on the screen, as rows are reused. Those without
  // a box are left out, and the others are sorted by their upper edge.
  const rows = await rowsOf(desk).evaluateAll((found) =>
    found
      .filter((row) => row.getClientRects().length)
      .sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
      .map((row) => row.textContent ?? ""),
  );
  const { agentId, view } = desk;
  // Compares place by place. A row beyond the end of the expected list is held against "nobody"
  // and so counts as wrong.
  const isRight = rows.every((row, place) => row.includes(there[place] ?? "nobody"));
  // Not every row of a long list need be in the page: with 30 expected, 8 right ones from the top
  // are enough; with 3 expected, it takes exactly 3.
  if (!isRight || rows.length < Math.min(there.length, 8))
    return `${agentId}, ${view}: ${rows.join(" | ")} instead of ${there.slice(0, 14).join(" | ")}`;
  // Keeps just the digits, so "All (1,204)" is compared as "1204" with the full length of the
  // list, including what lies below the screen.
  const tab = (await button(desk.page, /^All \(/).textContent()) ?? "";
  const isCounted = tab.replace(/\D/g, "") === String(there.length);
  return isCounted ? "" : `${agentId}, ${view}: ${tab} over ${there.length}`;
}

/**
 * Before it switches, the menu must show the old view with the number that the service gives now.
 * That number is worked out once, so nothing should happen in the service meanwhile.
 */
async function choose(app: AppServer, desk: Desk, view: string) {
  const { page } = desk;
  // The word boundary after the count keeps 12 from matching 123. Without a count, any number will
  // do.
  const row = (name: string, count = "\\d+") =>
    page.getByRole("button", { name: new RegExp(`^${name}\\s*${count}\\b`) }).first();
  await page.getByRole("button", { name: /Views$/ }).click();
  await expect(row(desk.view, String(listed(app, desk).length))).toBeVisible();
  desk.view = view;
  await row(view).click();
  await expect(button(page, `${view}, choose another view`)).toBeVisible();
}

test("rows and numbers agree with the service, whatever happens", async ({
  page,
  app,
  browser,
  baseURL,
}) => {
  // One minute to set up and 15 seconds per step: 22 steps make 390 seconds.
  test.setTimeout(60_000 + STEPS * 15_000);
  const { commands, state } = app.demo;
  const [workspace] = state.workspaces;
  const random = createRandom(SEED);
  workspace.views.push({
    ...{ id: "view-done", name: "Done with", emoji: "🔥" },
    filters: [{ property: "status", values: ["CLOSED"] }],
    sharing: { type: "PUBLIC", sharedWith: [] },
  });
  // Gives each conversation a mark that is not part of another: "Nr1x" is not found in "Nr12x",
  // which "Nr1" would be. The creator is copied, so an object shared with others keeps its name.
  for (const [place, one] of [...workspace.conversations.values()].entries())
    one.creator = { ...one.creator, id: one.creator?.id ?? "", firstName: `Nr${place}x` };

  const ann = await sitDown(page, "ann");
  // A page from the browser has a context of its own, so Ben's session does not replace Ann's. It
  // is closed when the test's scope ends, also after a failure.
  await using elsewhere = await browser.newPage({ baseURL, hasTouch: true, isMobile: true });
  const ben = await sitDown(elsewhere, "ben");
  // Both apps must be listening before anything happens, or the first live events could pass one
  // of them by.
  await expect.poll(commands.listeners).toBe(2);

  let texts = 0;
  // The full stop matters: conversations begun here are recognised by their last text, and "Text
  // 1." is not found in "Text 12.".
  const text = () => `Text ${++texts}.`;
  const anyone = () => {
    // Those at the top of a list are where the work is.
    const near = random.chance(0.7) ? listed(app, random.pick([ann, ben])).slice(0, 12) : [];
    // A desk's list may be empty, in which case the pick falls back to all conversations.
    const all = near.length ? near : [...workspace.conversations.values()];
    return random.pick(all).id;
  };
  // Mia has no page here, so some changes come from a colleague whom neither desk belongs to.
  const agentId = () => random.pick(["agent-ann", "agent-ben", "agent-mia"]);
  const change = (changes: object) =>
    commands.colleagueChanges({ conversationId: anyone(), agentId: agentId(), ...changes });

  const events: Record<string, () => unknown> = {
    starts: () => commands.customerStarts({ text: text() }),
    writes: () => commands.customerWrites({ conversationId: anyone(), text: text() }),
    answers: () =>
      commands.colleagueWrites({ conversationId: anyone(), agentId: agentId(), text: text() }),
    mentions: () =>
      commands.colleagueWrites({
        ...{ conversationId: anyone(), agentId: agentId(), text: text() },
        mentions: [random.pick([ann, ben]).agentId],
      }),
    status: () => change({ status: random.pick(["OPEN", "CLOSED", "SNOOZED"]) }),
    assignee: () => change({ assignee: random.pick(["unassigned", agentId()]) }),
    priority: () => change({ priority: random.pick(["HIGH", "LOW"]) }),
    tags: () =>
      commands.colleagueTags({
        conversationId: anyone(),
        tagId: random.pick(["tag-cancel", "tag-address"]),
      }),
    // Changes the state first and then sends one event for both conversations, so an app that
    // loads again on the event finds the new tags. Both picks may be the same conversation; the
    // set keeps its tags free of doubles.
    tagsSome() {
      const conversationIds = [anyone(), anyone()];
      const tags = ["tag-cancel"];
      for (const id of conversationIds) {
        const conversation = workspace.conversations.get(id);
        if (conversation) conversation.tags = [...new Set([...(conversation.tags ?? []), ...tags])];
      }
      commands.emit({ event: "CONVERSATION_BULK_TAGS_UPDATE", data: { conversationIds, tags } });
    },
    archives() {
      const conversation = workspace.conversations.get(anyone());
      if (!conversation) return;
      conversation.isArchived = !conversation.isArchived;
      const status = conversation.isArchived ? "archive" : "unarchive";
      const data = { conversationIds: [conversation.id], status };
      commands.emit({ event: "CONVERSATIONS_ARCHIVED_UPDATE", data });
      commands.emit({ event: "VIEWS_COUNT_CHANGED", data: {} });
    },
  };
  // Uses the log that is declared further down, so it must not be called before that line has run.
  const happen = async () => {
    // What happens in one millisecond has no order.
    await setTimeout(2);
    const [name, act] = random.pick(Object.entries(events));
    const result = act();
    log.push(`${name} ${JSON.stringify(result ?? "")}`.slice(0, 200));
  };

  // The list reuses its rows: the first in the page may be one below the screen.
  const firstRow = () =>
    rowsOf(ann)
      .filter({ hasText: listed(app, ann).map(markOf)[0] })
      .first();
  const byHand: Record<string, () => Promise<unknown>> = {
    async closes() {
      const box = await firstRow().boundingBox();
      if (!box) return;
      // A point near the right edge, from which the row is pulled 240 pixels to the left: on a row
      // 390 wide from 330 to 90.
      const position = { x: box.width - 60, y: box.height / 2 };
      // What lies under the tap that has closed the menu of views hears nothing for a moment.
      await firstRow().click({ trial: true, position });
      // The position counts from the corner of the row, while the drag needs coordinates of the
      // page.
      const [x, y] = [box.x + position.x, box.y + position.y];
      await drag(ann.page, { x, y }, { x: x - 240, y });
      // The same swipe offers either word, depending on whether the conversation is closed
      // already.
      await button(ann.page, /^(Close|Reopen)$/)
        .first()
        .click();
    },
    // A long press starts the selection with nothing in it, so the row needs a click of its own
    // before it can be assigned.
    async assigns() {
      await pressUntil(firstRow(), ann.page.getByText("0 selected"));
      await firstRow().click();
      await button(ann.page, "Assign").click();
      await ann.page.getByText("Ben Okafor").click();
      await expect(ann.page.getByText("1 selected")).toBeHidden();
    },
  };

  const log: string[] = [`seed ${SEED}`];
  // The desks are checked one after the other, each with the full timeout. The message is put
  // together when a desk's turn begins and holds the last eight log entries.
  const agree = async (timeout = 10_000) => {
    for (const desk of [ann, ben]) {
      const message = () => log.slice(-8).join("\n");
      await expect
        .poll(() => difference(app, desk), {
          message: message(),
          timeout,
          intervals: [100],
        })
        .toBe("");
    }
  };
  // Also makes sure that both desks have a query, which choose() relies on.
  await agree();
  const views = VIEWS.toSorted(() => random.next() - 0.5);
  for (let step = 0; step < STEPS; step++) {
    // Starts over when the steps outnumber the views: step 22 takes the first of the shuffled
    // views again.
    const view = views[step % views.length] ?? "All";
    log.push(`${step}: ${view}`);
    await choose(app, ann, view);
    if (random.chance(0.2)) await choose(app, ben, random.pick(["All", "Unassigned", "My Inbox"]));
    await agree();

    const isOutage = random.chance(0.1);
    if (isOutage) commands.network({ up: false });
    // Counts down to zero inclusive, so even a draw of 0 lets one thing happen.
    for (let count = random.below(4); count >= 0; count--) await happen();
    if (isOutage) {
      log.push("after an outage");
      commands.network({ up: true });
      // Comparing makes sense once both apps are connected again; until then they could not hear
      // of changes.
      await expect.poll(commands.listeners).toBe(2);
    }
    // After one outage upon another the app loads again only after up to half a minute.
    await agree(isOutage ? 40_000 : undefined);
    if (random.chance(0.3) && (await rowsOf(ann).count())) {
      const name = random.pick(Object.keys(byHand));
      log.push(`Ann ${name}`);
      await byHand[name]?.();
      await agree();
    }
  }
});
