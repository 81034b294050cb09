/*
 * Checks the copy that prepareSequence makes: the first step as it was, a delay on the later ones,
 * and no change to the macro passed in.
 */
import { expect, test } from "vitest";
import { prepareSequence } from "./sequence";

test("the copy that enrols gives each later step its delay, and leaves the macro as it is", () => {
  const files = { attachments: [{ name: "box.jpg" }], attachmentsPath: ["seed/box.jpg"] };
  const replies = Array.from({ length: 25 }, (_, place) => ({ value: `Step ${place}`, ...files }));
  const macro = { id: "m", name: "  Follow up ", actionList: [{ action: "/close" }], replies };
  // Cloned before the call, so the last expectation notices a change made in place.
  const before = structuredClone(macro);

  // Only places 1 and 2 have delays. The emptied one stays empty, while place 24 falls back to one
  // day.
  const { replies: steps = [], ...rest } = prepareSequence(macro, {
    1: { value: "3", unit: "week" },
    2: { value: "", unit: "hour" },
  });
  expect(rest).toEqual({
    id: "m",
    name: "Follow up",
    value: "Step 0",
    actionList: macro.actionList,
  });
  expect(steps[0]).toEqual(replies[0]);
  // The strict comparison would also fail on an attachments key left behind as undefined.
  expect(steps[1]).toStrictEqual({
    value: "Step 1",
    attachmentsPath: files.attachmentsPath,
    sendAt: { suffix: "WEEKS", value: "3" },
  });
  expect(steps[2]?.sendAt).toEqual({ suffix: "HOURS", value: "" });
  expect(steps[24]?.sendAt).toEqual({ suffix: "DAYS", value: "1" });
  expect(macro).toEqual(before);
});
