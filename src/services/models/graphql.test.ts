/*
 * Runs the same answers through both GraphQL models to settle what counts as a failure, what as a
 * result, and how many requests a read may take.
 */
import { expect, it } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { HelpdeskGraphQL, UCPGraphQL } from "./graphql";

const errors = [{ message: "Something broke" }];
const reset = { data: null, errors: [{ message: "read ECONNRESET" }] };
const resetField = { ...reset, data: { tags: null } };

// The number is the count of requests: a reset connection is tried five times in all, any other
// error just once.
it.each([
  ["errors in the place of the result", [{ data: { tags: null }, errors }], 1, "Something broke"],
  ["errors alone", [{ errors }], 1, "Something broke"],
  ["a connection that was reset each time", Array(5).fill(reset), 5, "read ECONNRESET"],
  ["a field that was reset each time", Array(5).fill(resetField), 5, "read ECONNRESET"],
])("%s fail a read", async (_, answers, count, message) => {
  for (const model of [HelpdeskGraphQL, UCPGraphQL]) {
    // Each model gets its own copy, so nothing that happens to the list in one round reaches the
    // next.
    const requests = fakeBackend([...answers]);
    const read = model.run({ query: "query tags { tags }", queryName: "tags" });
    await expect(read).rejects.toThrow(message);
    expect(requests).toHaveLength(count);
  }
});

it.each([
  ["with errors beside it", { data: { tags: ["a"] }, errors }, ["a"]],
  ["that says there is none", { data: { tags: null } }, null],
])("a result %s is a result", async (_, answer, expected) => {
  for (const model of [HelpdeskGraphQL, UCPGraphQL]) {
    fakeBackend([answer]);
    expect(await model.run({ query: "query tags { tags }", queryName: "tags" })).toEqual(expected);
  }
});
