/*
 * Checks how the inbox settings screen gets its first values from the agent's record and the
 * workspace's creation time. The two tables take the age rule by itself, then its effect on stored
 * tabs, and the last test compares the whole result.
 */
import { expect, test } from "vitest";
import { firstChoices, shouldHideInboxTabsOptions } from "./inboxChoices";

// The limit is strict: 1 January 2024 UTC itself gives false, one millisecond later gives true. An
// unreadable or absent time counts as old, so the tab choices stay on offer.
test.each([
  ["2024-01-01T00:00:00.001Z", true],
  [String(Date.UTC(2025, 3, 1)), true],
  [Date.UTC(2024, 0, 1), false],
  ["2019-06-30T12:00:00Z", false],
  ["some day", false],
  [undefined, false],
])("a workspace of %s has never had other tabs than those by status: %s", (createdAt, isHidden) => {
  expect(shouldHideInboxTabsOptions({ createdAt })).toBe(isHidden);
});

test.each([
  ["", "open+snoozed+closed", false],
  ["open+snoozed+closed", "open+snoozed+closed", false],
  ["all+chats+tickets", "all+chats+tickets", true],
  ["by+brand", "by+brand", true],
])(
  "in a young workspace the stored tabs %j are kept as %j, and offered: %s",
  (stored, activeTabFilterType, offersTabs) => {
    const choices = firstChoices({ activeTabFilterType: stored }, { createdAt: "2025-01-01" });
    expect(choices).toMatchObject({ activeTabFilterType, offersTabs });
  },
);

test("what the screen does not know gives way, but for the tabs", () => {
  // An unknown layout falls back to "focused", while unknown tabs are kept, since saving would
  // otherwise replace them.
  const stored = { activeTabFilterType: "by+brand", layout: "tiles", undoMessage: undefined };
  const workspace = { premiumFeatures: { undoMessage: true } };
  expect(firstChoices(stored, workspace)).toEqual({
    ...{ activeTabFilterType: "by+brand", layout: "focused", undoMessage: false },
    ...{ offersTabs: true, offersUndo: true },
  });
});
