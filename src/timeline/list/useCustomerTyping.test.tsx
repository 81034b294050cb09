// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { updateTypingEvent } from "@/store/live/presence";
import { store } from "@/store/store";
import { useCustomerTyping } from "./useCustomerTyping";

/**
 * Renders the bare text, so the page's textContent is exactly what the hook returns.
 */
const Preview = () => useCustomerTyping("here").text;

test("the preview follows this customer a second later, and goes after 25 more", () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  vi.useFakeTimers();
  const page = document.createElement("div");
  const types = (text: string, conversationId = "here") =>
    store.dispatch(updateTypingEvent({ conversationId, text }));
  const after = (milliseconds: number) => {
    act(() => vi.advanceTimersByTime(milliseconds));
    return page.textContent;
  };

  // Sent before the hook mounts, so it counts as already seen. The unrelated action below wakes
  // the store's subscribers, and even then this text must not appear.
  types("From before");
  act(() =>
    createRoot(page).render(
      <Provider store={store}>
        <Preview />
      </Provider>,
    ),
  );
  store.dispatch({ type: "something else" });
  expect(after(2000)).toBe("");

  types("Wh");
  expect(after(900)).toBe("");
  // The second event restarts the wait: "Wh" never shows, and "Where" needs its own full 1000 ms.
  // The event from elsewhere neither replaces the text nor restarts the timer.
  types("Where");
  types("Another customer", "elsewhere");
  expect([after(999), after(1)]).toEqual(["", "Where"]);
  types("Another customer again", "elsewhere");
  expect([after(24_999), after(1)]).toEqual(["Where", ""]);

  types("Hello");
  after(1000);
  // An emptied box waits too: "Hello" stands for another 999 ms and goes at 1000.
  types("");
  expect([after(999), after(1)]).toEqual(["Hello", ""]);
});
