/*
 * Pins down how often subscription requests are sent when something fails. A change must reach the
 * service once, as a `query`, whether the connection, the server or the service itself fails it; a
 * read that meets a reset connection is sent again with the same variables.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { fakeBackend, type SentRequest } from "@/testing/fakeBackend";
import { Subscription } from "./subscription";

const of = { appClientId: "store", subscriptionId: "s1" };
const charge = { ...of, chargeId: 7 };

test.each<[string, () => Promise<unknown>]>([
  [
    "pauseRetextionSubscription",
    () => Subscription.pauseRetextionSubscription({ ...of, pausedDate: "2024-03-05" }),
  ],
  ["cancelRetextionSubscription", () => Subscription.cancelRetextionSubscription(of)],
  [
    "nextBillingRetextionSubscription",
    () => Subscription.nextBillingRetextionSubscription({ ...of, nextBillingDate: "2024-03-05" }),
  ],
  ["ordernowRetextionSubscription", () => Subscription.ordernowRetextionSubscription(of)],
  ["skipRetextionSubscription", () => Subscription.skipRetextionSubscription(of)],
  ["cancelSubscription", () => Subscription.cancelSubscription(of)],
  ["activateSubscription", () => Subscription.activateSubscription(of)],
  ["skipCharge", () => Subscription.skipCharge(charge)],
  ["unskipCharge", () => Subscription.unskipCharge(charge)],
  ["refundCharge", () => Subscription.refundCharge({ ...charge, amount: 5 })],
])("%s goes out as a query, and once, whatever becomes of it", async (name, change) => {
  // With fake time, a delayed repeat would run inside the test and show up among the requests,
  // where a real clock might bring it too late.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const refusal = { data: { [name]: null }, errors: [{ message: "Not allowed" }] };
  for (const [answer, message] of [
    [new TypeError("connection lost"), "Network Error"],
    [new Response("", { status: 503 }), "status code 503"],
    [{ errors: [{ message: "read ECONNRESET" }] }, "read ECONNRESET"],
    [refusal, "Not allowed"],
  ] as const) {
    // The function answers any number of requests, so a repeat would be recorded too.
    const requests = fakeBackend(() => answer);
    // Attached before the timers run, so that the rejection finds a handler when it comes.
    const outcome = expect(change()).rejects.toThrow(message);
    await vi.runAllTimersAsync();
    await outcome;
    // `toMatchObject` compares the length of arrays as well: a second request fails the test.
    expect(requests).toMatchObject([
      { body: { query: expect.stringContaining(`query ${name}(`) } },
    ]);
  }
});

test("reads are repeated, and name whom they ask about", async () => {
  const reset = { errors: [{ message: "read ECONNRESET" }] };
  // The first request gets the reset and the second the data, hence two equal requests below.
  const requests = fakeBackend([reset, { data: { fetchRechargeSubscription: [] } }]);
  const appClientIdList: string[] = [];
  expect(await Subscription.fetchRechargeSubscription({ uid: "p1", appClientIdList })).toEqual([]);
  const sent = ({ path, body }: SentRequest) => ({ path, ...(body as object) });
  const expected = { path: "/ucp", variables: { id: "p1", appClientIdList: [] } };
  expect(requests.map(sent)).toMatchObject([expected, expected]);
});
