/*
 * Runs Channels against a fake backend that hands out its prepared answers one per request, and
 * checks how lost answers, refusals and failed short links reach the caller. Each test prepares
 * its own answers first, since the calls use them up in order.
 */
import { expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { Channels } from "./channels";

const comment = { channelId: "c", commentId: "p_1" };
const user = { channelId: "c", userId: "u" };

const refusal = (message: string) => Response.json({ message }, { status: 400 });

test.each<[string, () => Promise<unknown>]>([
  ["like", () => Channels.facebookLikeComment(comment)],
  ["unlike", () => Channels.facebookUnlikeComment(comment)],
  ["deletion", () => Channels.facebookDeleteComment(comment)],
  ["block", () => Channels.facebookBlockUser(user)],
  ["unblock", () => Channels.facebookUnblockUser(user)],
])("a %s whose answer is lost is not repeated", async (_, run) => {
  // The second answer would let a repeat succeed, so the rejection and the count of 1 together
  // show that the request went out once.
  const requests = fakeBackend([new Error("Connection lost"), {}]);
  await expect(run()).rejects.toThrow("Network Error");
  expect(requests).toHaveLength(1);
});

// All three refusals have status 400; their wording alone decides between 400, 200 and a
// rejection.
test("a block too soon after the last one is an answer, any other refusal a failure", async () => {
  fakeBackend([
    refusal("To soon reblocking the user. Please try after 48 Hours"),
    refusal("This user is already blocked"),
    refusal("No such user"),
  ]);
  expect(await Channels.facebookBlockUser(user)).toEqual({ status: 400 });
  expect(await Channels.facebookBlockUser(user)).toEqual({ status: 200 });
  await expect(Channels.facebookBlockUser(user)).rejects.toThrow("status code 400");
});

test("short links fall back on what is known", async () => {
  // Keeps the expected errors out of the output and counts them: one for each failed call, 2 in
  // all.
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  fakeBackend([refusal(""), refusal("")]);
  const url = "https://app.test/helpdesk";
  expect(await Channels.getshortURL({ url })).toEqual({ shortURL: url });
  expect(await Channels.getshortURLDetails({ domain: "go.test", path: "x" })).toEqual({
    message: "Could not get link details",
    error: true,
  });
  expect(log).toHaveBeenCalledTimes(2);
  log.mockRestore();
});
