/*
 * Checks that entriesOf reuses its row records when a message is added at the newest end.
 */
import { expect, test } from "vitest";
import type { ChatItem } from "@/foundation/records/message";
import { entriesOf, keyOf } from "./entries";

const item = (_id: string): ChatItem => ({ _id, type: "text", user: { _id: 2 } });

test("a new item makes new rows of itself and its neighbour, and of no other", () => {
  const messages = ["c", "b", "a"].map(item);
  const before = entriesOf(messages);
  // The comparison is by identity, so a rebuilt row counts as changed even if its contents are
  // equal.
  const changed = entriesOf([item("d"), ...messages]).filter((entry) => !before.includes(entry));
  expect(changed.map(keyOf)).toEqual(["d_noDate", "c_noDate"]);
});
