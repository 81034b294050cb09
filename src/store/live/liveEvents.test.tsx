// @vitest-environment jsdom
import { act, useEffect, useState } from "react";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import type { ConversationMessage } from "@/foundation/records/message";
import type { AuthToken } from "@/foundation/records/session";
import { createRoot } from "@/testing/createRoot";
import { demo, signInToDemo } from "@/testing/demoSession";

/**
 * Static imports are evaluated before this line runs, so the modules below are imported
 * dynamically, to follow the finished sign-in.
 */
const { store } = await signInToDemo();
const { Message } = await import("@/services/models/message");
const { useAppSelector } = await import("../hooks");
const { isSameMessage } = await import("../conversations/sameMessage");
const { connectLiveEvents } = await import("./connection");
const { relayEvent, useLiveEvents } = await import("./liveEvents");

const root = createRoot();

vi.spyOn(console, "log").mockImplementation(() => {});

const seen: string[] = [];

function Screen({ name }: { name: string }) {
  useLiveEvents({
    CONVERSATION_TAGS_UPDATED: ({ id }) => seen.push(`${name} ${id}`),
    CONVERSATIONS_MERGED: () => {
      throw new Error("This screen is broken");
    },
  });
  return null;
}

test("a screen gets every event since it opened, once, in order, and as it is by then", () => {
  // Lets act run without a React warning, which would go to console.error and spoil the count of
  // two below.
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const error = vi.spyOn(console, "error").mockImplementation(() => {});
  // Keys are positions: opening "changed" where "first" stood keeps that screen mounted and
  // changes its prop, and opening nothing unmounts them.
  const open = (...names: string[]) =>
    act(() => root.render(names.map((name, key) => <Screen key={String(key)} name={name} />)));
  const tag = (id: string) =>
    store.dispatch(relayEvent({ eventType: "CONVERSATION_TAGS_UPDATED", eventData: { id } }));

  tag("before");
  open("first", "second");
  open("changed", "second");
  tag("a");
  // Both screens throw here. relayEvent catches and logs each failure, which makes the two console
  // errors, and the events after it still arrive.
  store.dispatch(relayEvent({ eventType: "CONVERSATIONS_MERGED", eventData: {} }));
  tag("b");
  tag("b");
  expect(seen.join()).toBe("changed a,second a,changed b,second b,changed b,second b");
  expect(error).toHaveBeenCalledTimes(2);
  open();
  tag("after");
  expect(seen).toHaveLength(6);
  expect(store.getState().webhookEvent.eventData).toEqual({ id: "after" });
});

const conversationId = "conversation-1";
let timeline: ConversationMessage[] = [];

/** A conversation as simple as can be: loads its history, takes the events, and catches up. */
function Timeline() {
  const [messages, setMessages] = useState<ConversationMessage[]>([]);
  const refresh = useAppSelector(({ system }) => system.triggertRefresh);
  // Works from the latest list, not from the one last drawn, so two additions before a render both
  // count. A message that comes by event and again in the history is shown once.
  const add = (news: ConversationMessage[]) =>
    setMessages((shown) => [
      ...shown,
      ...news.filter((message) => !shown.some((one) => isSameMessage(one, message))),
    ]);
  // Listens from a layout effect, which runs before the effect that loads the history, so no
  // message falls between the two.
  useLiveEvents({ conversation_new_message_added: (message) => add([message]) });
  // biome-ignore lint/correctness/useExhaustiveDependencies: every refresh loads again
  useEffect(() => {
    Message.getMessages({ conversationId }).then(add);
  }, [refresh]);
  timeline = messages;
  return null;
}

test("after an interruption within a burst nothing is missing and nothing is there twice", async () => {
  const disconnect = connectLiveEvents(store.getState().auth.token as AuthToken, store.dispatch);
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", false);
  root.render(
    <Provider store={store}>
      <Timeline />
    </Provider>,
  );
  await vi.waitFor(() => expect(timeline.length).toBeGreaterThan(0));

  const { commands } = demo;
  for (let number = 1; number <= 50; number++) {
    // Numbers 15 to 29 are written while the network is down.
    if (number === 15) commands.network({ up: false });
    if (number === 30) commands.network({ up: true });
    // The remainder is 0 for 5, 10 and so on up to 50: those ten come from the colleague, the
    // other forty from the customer.
    const write = number % 5 ? commands.customerWrites : commands.colleagueWrites;
    write({ conversationId, text: `burst ${number}` });
    // From 30 on the pause is 120 ms, so some 2.5 seconds of new messages follow the network's
    // return and may overlap the catching up.
    await new Promise((resolve) => setTimeout(resolve, number < 30 ? 10 : 120));
  }
  const stored = demo.state.workspaces[0].messagesOf(conversationId);
  // Sorting leaves the order out of the comparison, while a gap or a double still makes the lists
  // differ.
  const textsOf = (messages: ConversationMessage[]) =>
    messages.map(({ mediaValue }) => mediaValue).sort();
  await vi.waitFor(() => expect(textsOf(timeline)).toEqual(textsOf(stored)));
  disconnect();
});
