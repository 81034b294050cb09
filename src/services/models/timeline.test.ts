/*
 * Checks that timeline entries are parsed from their JSON texts, and that those with a broken or
 * absent text are left out.
 */
import { expect, test } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { Timeline } from "./timeline";

test("the entries of a timeline are read from their texts", async () => {
  const stored = [{ data: '{"id":"a"}' }, { data: "{broken" }, {}];
  const requests = fakeBackend([{ data: { timelinesByUID: stored } }]);
  expect(await Timeline.getAll("ada", 5)).toEqual([{ id: "a" }]);
  // The call gives no `direction`, so 1 is what the model adds.
  expect(requests[0]?.body).toMatchObject({
    variables: { uid: "ada", createdAt: 5, direction: 1 },
  });
});
