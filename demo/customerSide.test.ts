/*
 * Drives a CustomerSide on fake timers, so that waits of several seconds pass at once, and checks
 * what arrives and what is answered.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { CustomerSide, LIVELY } from "./customerSide.ts";

// Both remaining mails are released at 8000 ms. The second restarts the wait for the answer, so
// only one is written, at 7 + 1 = 8.
test("held mail leaves by itself unless it is taken back, and two get one answer", () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const write = vi.fn();
  const side = new CustomerSide(write, LIVELY);
  const mail = { conversationId: "lamp", type: "text", createdAt: 7, allowUnsend: true };
  for (const id of ["a", "b", "c"]) side.post({ ...mail, id });

  vi.advanceTimersByTime(5000);
  expect(side.takeBack("b")).toBe(true);
  vi.runAllTimers();
  expect(side.takeBack("a")).toBe(false);
  expect(side.received("lamp").map(({ id }) => id)).toEqual(["a", "c"]);
  expect(write.mock.calls).toMatchObject([[{ conversationId: "lamp", at: 8 }]]);
});
