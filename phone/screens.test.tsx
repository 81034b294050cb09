/** Every screen once, with what it has to load. */
import { beforeEach, expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { navigate, returnToTabs } from "@/foundation/navigation/navigationRef";
import type { AppRoutes, AuthRoutes } from "@/foundation/navigation/routes";
import * as crashReports from "@/platform/crashReports";
import { orderRecord } from "../demo/data/orderRecords";
import { rechargeSubscriptions, retextionSubscriptions } from "../demo/data/subscriptions";
import { App, demo, signIn } from "./workspace";

/** The tabs of a conversation that has a form to fill in. */
const TABS = { Profile: "Orders", Forms: "Solution *", Chat: "Message editor" };

/** What a route is opened with, and words that stand on its screen alone. */
type Screens<Names extends keyof AppRoutes> = {
  /**
   * Every name needs an entry, so a route without one fails the type check instead of being
   * skipped.
   */
  [Name in Names]: { params?: AppRoutes[Name]; shows: string | RegExp };
};
/**
 * These routes are excluded from the list, so no entry is asked for them.
 */
type Navigators = "Auth" | "Main" | "Home";
type SignedOut = Exclude<keyof AuthRoutes, "Login">;
/** The sign-in leads to the inbox, and who opens the search comes to that of conversations. */
type Opened = keyof AuthRoutes | "Inbox" | "ConversationSearch";
/**
 * What remains of the app's routes. A route added to AppRoutes lands here by itself and then has
 * to be listed in SIGNED_IN.
 */
type SignedIn = Exclude<keyof AppRoutes, Navigators | Opened>;

const [workspace] = demo.state.workspaces;
const { customers } = workspace;

/** As its card in the customer's profile hands it on. */
function listed<Item extends { id: string }>(item: Item | undefined) {
  // Runs while the tables below are built, so a gap in the demo data stops the whole file at once
  // and not one screen later on.
  if (!item) throw new Error("The demo lacks a record");
  return { ...item, orderDbId: item.id };
}

function orderOf(number: number, kind: "orders" | "drafts") {
  const customer = customers.get(`customer-${number}`);
  // Takes the customer's first order or draft: orderOf(61, "orders") reads that of "customer-61".
  // A missing customer or order ends in the error of listed.
  const [order] = customer?.[kind] ?? [];
  return listed(customer && order && orderRecord(workspace, { customer, order }));
}

const SIGNED_OUT: Screens<SignedOut> = {
  ForgotPassword: { shows: "Reset Password" },
  VerifyCode: {
    params: { phone: "+15550100200", sessionId: "", username: "", shouldRemember: false },
    shows: "Enter verification code",
  },
};

/**
 * The entries are opened in the order written here, so the one that cannot be left has to stay
 * last. The download of CodePushUpdate never settles, which keeps its screen at the words that are
 * looked for.
 */
const SIGNED_IN: Screens<SignedIn> = {
  Views: { shows: "Awaiting Reply" },
  Search: { shows: "Search by customer, subject or message" },
  CustomerSearch: { params: { query: "Greta" }, shows: "Greta Solberg" },
  More: { shows: "Sign Out" },
  Conversation: {
    params: { conversationData: workspace.conversations.get("conversation-112") },
    shows: /Could you send me a photo/,
  },
  CustomerProfile: { shows: "Customise" },
  FiltersModal: { params: { mode: "filters" }, shows: "Clear filters" },
  OrderModal: { params: { orderDetails: { ...orderOf(61, "orders") } }, shows: /Spare bulb/ },
  DraftOrderModal: { params: { orderDetails: orderOf(148, "drafts") }, shows: /Marlow floor lamp/ },
  RechargeModal: {
    params: {
      orderDetails: listed(
        rechargeSubscriptions(customers, "store-tidewick", Date.now())[0]?.record,
      ),
    },
    shows: "Linen soap",
  },
  RetextionModal: {
    params: {
      orderDetails: listed(retextionSubscriptions(customers, Date.now())[1]?.record),
      appClientId: "store-little-tide",
    },
    shows: /Beeswax dinner candles/,
  },
  NotificationSettings: { shows: "Save Settings" },
  InboxSettings: { shows: "Inbox tabs" },
  OrganizationSettings: { shows: "Nettle & Finch" },
  ProfileSettings: { shows: "2-Step verification" },
  Compose: { shows: "Subject" },
  HTMLModal: { shows: "Full message" },
  CodePushUpdate: {
    params: { remotePackage: { download: () => new Promise(() => {}) } },
    shows: "Downloading update. Please wait..",
  },
  // Nothing leads away from it.
  UpdateScreen: {
    params: { updateDetails: demo.state.appVersions },
    shows: "Please update to the latest version of this app",
  },
};

/**
 * The spy only listens; the real function still runs.
 */
const recordError = jest.spyOn(crashReports, "recordError");
// Errors recorded in one test must not count against the next.
beforeEach(() => {
  recordError.mockClear();
});

/**
 * Labels count as well as texts, because "Message editor" is the label of a web view and not a
 * visible word.
 */
const isShown = (words: string | RegExp) =>
  screen.queryAllByText(words).length + screen.queryAllByLabelText(words).length > 0;

/**
 * The words are compared along with the result, so a failure names what was missing and not just
 * false.
 */
const expectShown = (words: string | RegExp) =>
  waitFor(() => expect([words, isShown(words)]).toEqual([words, true]));

async function openAll<Names extends keyof AppRoutes>(screens: Screens<Names>) {
  for (const name of Object.keys(screens) as Names[]) {
    const { params, shows } = screens[name];
    // The words must be absent before the screen opens. Otherwise they could belong to the tabs or
    // to a screen that has not closed, and finding them would prove nothing.
    expect([name, isShown(shows)]).toEqual([name, false]);
    await act(() => navigate(name, params));
    await expectShown(shows);
    // Back to the same starting point each time, so that one screen does not lie over the next.
    await act(() => returnToTabs());
  }
  // A screen can show its words and still have failed in part, so recorded errors and problems
  // noted by the demo fail the test too.
  expect(recordError.mock.calls).toEqual([]);
  expect(demo.problems).toEqual([]);
}

test("every screen before the sign-in opens", async () => {
  await render(<App />);
  // Navigating has to wait until the first screen stands.
  await screen.findByText("Sign in to Velmarion");
  await openAll(SIGNED_OUT);
});

test("every other screen opens, and every tab of a conversation", async () => {
  await render(<App />);
  await signIn();
  // A conversation's text shows that the inbox has loaded its list, not just opened.
  await screen.findByText("Found it, thanks!");

  await act(() => navigate("Conversation", SIGNED_IN.Conversation.params));
  // "Chat" comes last, so its editor has to come back after two other tabs were open.
  for (const [tab, words] of Object.entries(TABS)) {
    await fireEvent.press(await screen.findByRole("tab", { name: tab }));
    await expectShown(words);
  }
  // The conversation has to be closed first: it is opened again from the list, where its words
  // must not be on the screen yet.
  await act(() => returnToTabs());
  await openAll(SIGNED_IN);
});
