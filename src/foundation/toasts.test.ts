/*
 * Checks how long toasts stay, how a repeated one replaces the first, and what closing them all
 * leaves behind. Time is faked, so each test moves the clock itself. The list of toasts belongs to
 * the module and outlives a test, which is why it is emptied before each one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import {
  closeAllToasts,
  renderErrorToast,
  renderSuccessToast,
  renderToast,
  shownToasts,
  showToast,
} from "./toasts";

vi.useFakeTimers();
// Runs the closing timers and the fade timers that these start, so no toast of the test before is
// left.
beforeEach(() => vi.runAllTimers());

const texts = () => shownToasts.get().map(({ description }) => description);
const generic = "Something went wrong. Please try again later.";

test.each([
  ["the plain toast", () => renderToast(""), 2000, { description: generic, placement: "top" }],
  [
    "the error toast",
    () => renderErrorToast(),
    3000,
    { description: generic, status: "error", closable: true, placement: "top" },
  ],
  [
    "the success toast",
    () => renderSuccessToast({ description: "Saved", placement: "bottom" }),
    3000,
    { description: "Saved", status: "success", closable: true, placement: "bottom" },
  ],
])("%s has its defaults and goes by itself", (_name, show, duration, expected) => {
  show();
  expect(shownToasts.get()).toMatchObject([{ ...expected, leaving: false }]);
  vi.advanceTimersByTime(duration - 1);
  expect(shownToasts.get()).toMatchObject([{ leaving: false }]);
  // Covers the last millisecond and the fade of 180 ms after it.
  vi.advanceTimersByTime(500);
  expect(shownToasts.get()).toEqual([]);
});

test("a toast that says the same again takes the first one's place for its full time", () => {
  renderErrorToast();
  renderToast("Copied", 9000);
  vi.advanceTimersByTime(2000);
  renderErrorToast();
  expect(texts()).toEqual(["Copied", generic]);
  // It is now 4900 ms: the first error's timer went off at 3000 and found its id gone, while the
  // second error stays until 5000.
  vi.advanceTimersByTime(2900);
  expect(texts()).toEqual(["Copied", generic]);
});

test("closing all toasts spares the one shown right after", () => {
  // Toasts with their own content never count as the same, so both of these are in the list.
  showToast({ render: () => null, duration: 5000 });
  showToast({ render: () => null, duration: 5000 });
  closeAllToasts();
  renderToast("Snooze removed", 5000);
  vi.advanceTimersByTime(500);
  expect(texts()).toEqual(["Snooze removed"]);
});
