/** Pushes, notifications, links and updates, in the shapes that each platform's libraries give them. */
import { afterEach, expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import type { Notification } from "expo-notifications";
import { AppState, Platform } from "react-native";
import { navigate, navigationRef } from "@/foundation/navigation/navigationRef";
import { getSession } from "@/foundation/storeAccess";
import { showNotification } from "@/platform/notifications";
import { setSystemParams } from "@/store/session/systemSlice";
import { notifications, phone, updates } from "./services";
import { App, demo, press, signIn } from "./workspace";

/**
 * With a single workspace in the demo, both names stand for it.
 */
const [tidewick, nettle = tidewick] = demo.state.workspaces;

/**
 * Required at the call and not at the top, so that this file asks for the store only once a test
 * runs, after the workspace's set-up has filled in the origins.
 */
const appStore = (): typeof import("@/store/store").store => require("@/store/store").store;
const selected = () => appStore().getState().conversations.selectedConversation;
const routeName = () => navigationRef.getCurrentRoute()?.name;
/**
 * The screens inside the first root route. A modal or another root screen above them is not in
 * this list, and before anything is mounted it is empty.
 */
const homeRoutes = () => navigationRef.getRootState()?.routes[0]?.state?.routes ?? [];
const findTabs = () => screen.findByRole("button", { name: "More" });

/**
 * The tenant is set after the spread, so it is the workspace's own id whatever the conversation
 * holds. The data carries the whole record once more as JSON text, the form in which a push names
 * its conversation.
 */
function firstOf(workspace: typeof tidewick) {
  const [conversation] = workspace.conversations.values();
  const record = { id: "", ...conversation, tenantId: workspace.id };
  return { ...record, data: { conversationData: JSON.stringify(record) } };
}

/**
 * Android's push has its data in the content. On iOS the content is empty, and the data is JSON
 * text under the trigger's payload, so the app has to look in both places.
 */
function pushOf(data: object) {
  if (Platform.OS === "android") return { content: { data }, trigger: { type: "push" } };
  return { content: {}, trigger: { type: "push", payload: { options: JSON.stringify({ data }) } } };
}

/**
 * Session and selection are compared together, so the right conversation in the wrong workspace
 * fails. The exact list of routes also fails when a second Conversation lies on top of the first.
 */
async function expectOpen({ id, tenantId }: { id: string; tenantId: string }) {
  await waitFor(() => {
    expect([getSession()?.tenantId, selected()]).toEqual([tenantId, id]);
    expect(homeRoutes().map(({ name }) => name)).toEqual(["Home", "Conversation"]);
  });
}

/** Holds the record back that a link or notification leads to. */
function holdRecord() {
  const answer = Promise.withResolvers<void>();
  const operation = "getConversationWithCreatorDetailV2";
  demo.commands.fault({ operation, until: answer.promise });
  // Counted first, so that asked() looks only at later requests and an earlier one for the same
  // operation cannot satisfy it.
  const before = demo.requests.length;
  const isAsked = () => JSON.stringify(demo.requests.slice(before)).includes(operation);
  return { letGo: answer.resolve, asked: () => waitFor(() => expect(isAsked()).toBe(true)) };
}

async function startSignedIn() {
  await render(<App />);
  await waitFor(() => expect(routeName()).toBeDefined());
  // A session can outlast the test that made it, and then there is no login form to fill in. The
  // route is awaited first, so that the app has settled on where it starts.
  if (!getSession()) await signIn();
  await findTabs();
}

/**
 * Both ways to stop the pushes fail here: the request about the token is dropped on its way to the
 * backend, and the phone cannot discard the token while it is offline.
 */
async function signOutOffline() {
  phone.isOnline = false;
  demo.commands.fault({ path: "users/set-fcm-token", drop: "request" });
  await press("More");
  await press("Sign Out");
}

// Whatever a test checks itself, it also fails if the demo backend has noted a problem by its end.
afterEach(() => expect(demo.problems).toEqual([]));

test("the backend gets Firebase's token, and its pushes are not shown in the open app", async () => {
  await startSignedIn();
  await waitFor(() =>
    expect(demo.state.pushTokens.get("agent-ann")?.get("this-phone")).toBe(phone.pushToken()),
  );

  const behaviourFor = (request: object) =>
    phone.foregroundHandler?.handleNotification({ request } as Notification);
  // A push trigger means that the message came from outside and stays hidden, while a null trigger
  // marks a notification that the app scheduled itself, which is shown.
  expect(await behaviourFor(pushOf({}))).toMatchObject({ shouldShowBanner: false });
  expect(await behaviourFor({ trigger: null })).toMatchObject({ shouldShowBanner: true });
});

test("a phone that was offline at the sign-out gets no more pushes once it is back", async () => {
  await startSignedIn();
  const token = phone.pushToken();
  await signOutOffline();
  await screen.findByText("Sign in to Velmarion");
  // The unchanged token shows that the discard failed at the sign-out, so the change expected
  // below must come from the next start of the app.
  expect(phone.pushToken()).toBe(token);
  await screen.unmount();

  phone.isOnline = true;
  await render(<App />);
  await waitFor(() => expect(phone.pushToken()).not.toBe(token));
});

test("a push service that is back when the app comes to the front sends the next agent's pushes alone", async () => {
  // Spied on before the app is rendered, so that its listeners are recorded and can be called by
  // hand below.
  const listen = jest.spyOn(AppState, "addEventListener");
  await startSignedIn();
  const token = phone.pushToken();
  await signOutOffline();
  await signIn("ben@demo.test");
  await findTabs();
  // Until the old token can be discarded, the next agent has none registered: it is still the one
  // that the first agent's pushes go to.
  expect(demo.state.pushTokens.get("agent-ben")).toBeUndefined();

  phone.isOnline = true;
  await act(() => {
    // Stands in for the return to the front. Each recorded listener is called, whichever event it
    // was added for.
    for (const [, listener] of listen.mock.calls) listener("active");
  });
  // The current token is read anew at each try, since it changes while this waits. The check after
  // it rules out that the old token was simply registered again.
  await waitFor(() =>
    expect(demo.state.pushTokens.get("agent-ben")?.get("this-phone")).toBe(phone.pushToken()),
  );
  expect(phone.pushToken()).not.toBe(token);
  // Leaves no session behind: startSignedIn would otherwise keep this agent for the tests that
  // follow.
  await press("More");
  await press("Sign Out");
  await screen.findByText("Sign in to Velmarion");
});

test("a push starts the app with its tabs, and its conversation follows", async () => {
  await startSignedIn();
  await screen.unmount();

  // With the record held back, the tabs can only appear if the start does not wait for it. It is
  // let go after they are found.
  const record = holdRecord();
  // As in a new process.
  appStore().dispatch(setSystemParams({ loading: true }));
  // Nothing is mounted yet, so no listener hears this press. The app has to pick it up as the last
  // response when it starts.
  phone.pressNotification(pushOf(firstOf(tidewick).data));
  await render(<App />);
  await findTabs();
  record.letGo();
  await expectOpen(firstOf(tidewick));
});

test("a push of another workspace starts the app in its conversation, once", async () => {
  await startSignedIn();
  await screen.unmount();

  phone.pressNotification(pushOf(firstOf(nettle).data));
  await render(<App />);
  await expectOpen(firstOf(nettle));

  // A second start without a new press must land in the inbox. If the app left the last response
  // in place, the same conversation would open again.
  await screen.unmount();
  await startSignedIn();
  expect(routeName()).toBe("Inbox");
});

test("a notification names its conversation, and the service says who gets the reply", async () => {
  await startSignedIn();
  const { id, tenantId } = firstOf(tidewick);
  // The id and tenant are real, but the addresses are not those of the record. They must not reach
  // the opened conversation, or a reply could go to whoever the push names.
  const forged = { id, tenantId, email: "eve@evil.test", creator: { email: "eve@evil.test" } };
  const record = holdRecord();
  // Marks where the requests of this press begin, so that messages fetched earlier do not count.
  const asked = demo.requests.length;
  await act(() => phone.pressNotification(pushOf({ conversationData: JSON.stringify(forged) })));
  // Its messages do not wait for the record.
  await waitFor(() =>
    expect(JSON.stringify(demo.requests.slice(asked))).toMatch(/getAllMessagesPaginated/),
  );
  record.letGo();
  await expectOpen({ id, tenantId });
  const { selectedConversationData: opened } = appStore().getState().conversations;
  expect(opened.creator?.id).toBe(firstOf(tidewick).creator?.id);
  expect(JSON.stringify(opened)).not.toContain("eve@evil.test");
});

test.each([
  ["link", "Conversation"],
  ["notification", "Compose"],
] as const)(
  "the conversation of a late %s closes no %s that the agent has opened since",
  async (kind, name) => {
    await startSignedIn();
    const record = holdRecord();
    // True from the press or link until the app is done with it. Its fall to false is the sign
    // that the late record was handled, and only then does an unchanged screen prove anything.
    const isOnItsWay = () => appStore().getState().deepLink.loading;
    const { id, data } = firstOf(tidewick);
    await act(() => {
      if (kind === "notification") phone.pressNotification(pushOf(data));
      else phone.openLink(`${process.env.EXPO_PUBLIC_APP_ORIGIN}/?id=${id}`);
    });
    // The request must be under way before the agent moves on, or the screen would not have been
    // opened after the link.
    await record.asked();
    await act(() => navigate(name));
    // The key belongs to one instance of a screen. In the first row both the link and the agent
    // lead to a "Conversation", so the name alone could not tell a replaced screen from the
    // agent's own.
    const opened = navigationRef.getCurrentRoute()?.key;

    expect(isOnItsWay()).toBe(true);
    await act(() => record.letGo());
    await waitFor(() => expect(isOnItsWay()).toBe(false));
    expect(navigationRef.getCurrentRoute()?.key).toBe(opened);
    await act(() => navigationRef.goBack());
  },
);

test("the app's own notification and a link take the place of what is open", async () => {
  await startSignedIn();
  const { data, id } = firstOf(tidewick);
  await showNotification({ title: "Message", body: "Hello", data, threadId: id });
  // Presses exactly what the app handed to the system, so the data has to survive the app's own
  // way of packing it.
  const [shown] = notifications.scheduleNotificationAsync.mock.lastCall ?? [];
  if (!shown) throw new Error("Nothing was shown");
  await act(() => phone.pressNotification(shown));
  await expectOpen(firstOf(tidewick));

  // The same conversation again: a fresh screen, and the modal over it goes.
  const before = homeRoutes()[1]?.key;
  await act(() => navigate("InboxSettings"));
  await act(() => phone.pressNotification(shown));
  await waitFor(() => expect(routeName()).toBe("Conversation"));
  // A new key at the same place in the stack shows that the conversation was opened afresh and not
  // merely uncovered.
  expect(homeRoutes()[1]?.key).not.toBe(before);

  await act(() =>
    phone.openLink(`${process.env.EXPO_PUBLIC_APP_ORIGIN}/?id=${firstOf(nettle).id}`),
  );
  await expectOpen(firstOf(nettle));
});

test("a bundle that fails to arrive can be tried again, and then restarts the app", async () => {
  // One entry for each attempt, in order: the first is the download that fails, the second is the
  // one that "Try Again" starts.
  const downloads: { resolve(result: { isNew: boolean }): void; reject(failure: Error): void }[] =
    [];
  updates.checkForUpdateAsync.mockResolvedValueOnce({ isAvailable: true });
  updates.fetchUpdateAsync.mockImplementation(
    () => new Promise((resolve, reject) => downloads.push({ resolve, reject })),
  );
  await render(<App />);
  await screen.findByText("Downloading update. Please wait..");
  await act(() => phone.download(0.429));
  // 0.429 is 42.9 percent, and 42 is expected: progress is rounded down, where rounding to the
  // nearest would give 43.
  expect(screen.getByRole("progressbar", { value: { now: 42 } })).toBeTruthy();

  await act(() => downloads[0]?.reject(new Error("No network")));
  await fireEvent.press(await screen.findByRole("button", { name: "Try Again" }));
  // Trying again must not restart the app by itself; that waits for the second download to arrive.
  expect(updates.reloadAsync).not.toHaveBeenCalled();
  await act(() => downloads[1]?.resolve({ isNew: true }));
  await waitFor(() => expect(updates.reloadAsync).toHaveBeenCalledTimes(1));
});

test("after a failed download the agent can go on without it", async () => {
  updates.checkForUpdateAsync.mockResolvedValueOnce({ isAvailable: true });
  updates.fetchUpdateAsync.mockRejectedValueOnce(new Error("The signature is wrong"));
  await render(<App />);
  await fireEvent.press(await screen.findByRole("button", { name: "Not Now" }));
  await waitFor(() => expect(routeName()).not.toBe("CodePushUpdate"));
});

test("neither the system's back nor a notification gets past a mandatory version", async () => {
  await startSignedIn();
  await screen.unmount();
  // Announced while the app is unmounted, so the next start is the one that meets it.
  demo.commands.version({ version: "1.0.1", isMandatory: true });
  await render(<App />);
  await screen.findByText("- Orders open faster");

  await act(() => navigationRef.goBack());
  await act(() => phone.pressNotification(pushOf(firstOf(tidewick).data)));
  // The notification still does its work underneath: the conversation opens in the first root
  // route while the current route stays the update screen.
  await expectOpen(firstOf(tidewick));
  expect(routeName()).toBe("UpdateScreen");
});
