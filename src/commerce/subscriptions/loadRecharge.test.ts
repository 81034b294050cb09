/*
 * Runs loadRecharge against a fake backend and checks which requests go out, with which variables,
 * and which parts arrive. The helper `load` gathers all three results, so each test only chooses
 * the subscription and the request to refuse.
 */
import { expect, test } from "vitest";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { type LoadedRecharge, loadRecharge } from "./loadRecharge";

/**
 * These ids differ from those of the loaded subscription, so the requests show which of the two
 * was used.
 */
const listed = { id: "61", appClientId: "store" };

/** What the screen holds in the end, whether all of it has come, and what was asked for. */
async function load(subscription: object | null, refused = "nothing") {
  const asked: unknown[] = [];
  fakeBackend(({ body }: SentRequest) => {
    const { query, variables } = body as { query: string; variables: object };
    // Takes the first word that stands directly before an opening parenthesis; the lookahead keeps
    // the parenthesis out of the name.
    const field = /\w+(?=\()/.exec(query)?.[0] ?? "";
    asked.push([field, variables]);
    // Part of a name is enough: "Single" matches only the first request, and the default "nothing"
    // matches none of the three.
    if (field.includes(refused)) return new Response("", { status: 400 });
    const isList = field !== "fetchSingleRechargeSubscription";
    return { data: { [field]: isList ? [{ id: `of ${field}` }] : subscription } };
  });
  const loaded: LoadedRecharge = {};
  // A rejection becomes false instead of ending the test, so the parts taken before it can still
  // be checked.
  const isWhole = await loadRecharge(listed, (part) => Object.assign(loaded, part)).then(
    () => true,
    () => false,
  );
  return { loaded, isWhole, asked };
}

const subscription = { id: "62", appClientId: "shop", addressId: "a1", customerId: "c1" };

test("address and charges are asked for with the ids of the loaded subscription", async () => {
  const { loaded, isWhole, asked } = await load(subscription);
  expect(isWhole).toBe(true);
  // The address comes before the charges because loadRecharge starts it first, though it waits for
  // neither before starting the other.
  expect(asked).toEqual([
    ["fetchSingleRechargeSubscription", listed],
    [
      "fetchRechargeSubscriptionAddress",
      { addressId: "a1", appClientId: "shop", customerId: "c1" },
    ],
    ["fetchChargeSubscription", { id: "62", appClientId: "shop" }],
  ]);
  expect(loaded).toEqual({
    subscription,
    address: { id: "of fetchRechargeSubscriptionAddress" },
    charges: [{ id: "of fetchChargeSubscription" }],
  });
});

// The second case leaves `refused` undefined, so the default applies and the backend answers with
// null.
test.each<[string, object | null, string?]>([
  ["is refused", subscription, "Single"],
  ["is gone", null],
])("nothing is asked for after a subscription that %s", async (_, found, refused) => {
  expect(await load(found, refused)).toMatchObject({
    loaded: {},
    isWhole: false,
    asked: [["fetchSingleRechargeSubscription", listed]],
  });
});

test("charges that are refused leave the rest alone", async () => {
  const { loaded, isWhole } = await load(subscription, "fetchChargeSubscription");
  expect(isWhole).toBe(false);
  expect(loaded).toEqual({ subscription, address: { id: "of fetchRechargeSubscriptionAddress" } });
});
