/*
 * Checks the words `returnLastSeen` finds for a customer's times, measured from the present clock.
 */
import { expect, test } from "vitest";
import { returnLastSeen } from "./lastSeen";

const daysAgo = (days: number) => Date.now() - days * 86_400_000;

test("a customer who was never seen is offline", () => {
  // Numeric text, the fallback to `updatedAt`, and text that is no time.
  const creators = [{ lastSeen: String(daysAgo(2)) }, { updatedAt: daysAgo(3) }, { lastSeen: "?" }];
  const seen = creators.map((creator) => returnLastSeen({ creator }));
  expect(seen).toEqual(["2 days ago", "3 days ago", "offline"]);
});

test("a customer seen by a clock ahead of the device's was there just now", () => {
  // Minus one day lies in the future.
  expect(returnLastSeen({ creator: { lastSeen: daysAgo(-1) } })).toBe("a few seconds ago");
});
