/*
 * Checks the texts of a membership card, for a full record and for one with gaps.
 */
import { expect, test } from "vitest";
import { membershipTexts } from "./membership";

/**
 * The keys differ from the client ids, so a shop is found only by its appClientId.
 */
const shops = {
  a: { appClientId: "1", name: "Outlet" },
  b: { appClientId: "2", name: "Tidewick" },
};
const config = { "get/connector": shops };

test("a card says which shop, since when and in which state", () => {
  // A balance of 0 is a real figure and must show as "0", not as a blank.
  const member = { id: "7", appClientId: "2", state: "ENABLED", pointsBalance: 0 };
  expect(membershipTexts({ ...member, createdAt: "2023-03-05" }, config)).toMatchObject({
    shop: "Tidewick",
    id: "#7",
    points: "0",
    memberSince: "Mar 5, 2023",
    state: "Enabled",
  });
});

test("what the service leaves out shows as nothing", () => {
  const { rows, ...texts } = membershipTexts({ id: "7", appClientId: "3", vipTierId: "" }, config);
  expect(texts).toEqual({ shop: "", id: "#7", points: "", memberSince: "--", state: "" });
  expect(rows.map(({ value }) => value)).toEqual(["", "-", ""]);
});
