/*
 * Checks that `firstChoices` makes a full set of choices out of whatever is stored. Whole objects
 * are compared, so a field of another app that slipped through would fail the test.
 */
import { expect, test } from "vitest";
import { firstChoices } from "./notificationChoices";

const defaults = {
  notifyOnDesktopWhen: "active-on-desktop",
  notifyUserOn: "live+mentions",
  notifyOnEmailWhen: "never",
  notifyOnMobileWhen: "not-active-on-desktop",
  emailSubscriptionActive: false,
};
/**
 * Each value differs from its default, so a wrong fallback shows. "on full moon" is offered by no
 * group and still passes, because the desktop field takes any non-empty string.
 */
const chosen = {
  notifyOnDesktopWhen: "on full moon",
  notifyUserOn: "nothing",
  notifyOnEmailWhen: "everytime",
  notifyOnMobileWhen: "never",
  emailSubscriptionActive: true,
};

test.each([
  ["nothing stored", undefined, defaults],
  ["known values, and a field of another app", { ...chosen, teamNotifications: true }, chosen],
  [
    "one unknown value",
    { ...chosen, notifyUserOn: "all" },
    { ...chosen, notifyUserOn: "live+mentions" },
  ],
  [
    "values of the wrong kind",
    { notifyOnDesktopWhen: "", notifyOnEmailWhen: true, emailSubscriptionActive: "true" },
    defaults,
  ],
])("the screen opens with %s", (_, notificationSettings, expected) => {
  expect(firstChoices({ notificationSettings })).toEqual(expected);
});
