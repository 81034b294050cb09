/*
 * Holds the table of notification settings that the screen draws, and turns a stored record into a
 * complete set of choices. The table also decides what is valid: `firstChoices` keeps a stored
 * value of a listed text field only if one of that field's options has it, so removing an option
 * also resets the agents who had chosen it when they open the screen.
 */
import {
  ACTIVE_ON_DESKTOP,
  EVERYTIME,
  LIVE_MENTIONS,
  LIVE_MENTIONS_TICKETS,
  NEVER,
  NOT_ACTIVE_ON_DESKTOP,
  NOTHING,
} from "@/foundation/constants/agentSettings";
import type { UserRecord } from "@/foundation/records/workspace";

/** The part of `notificationSettings` that is edited, in the order in which it is stored. */
export interface NotificationChoices {
  /**
   * Has no group in `choiceGroups`, so no row changes it; it is read and saved along with the
   * rest.
   */
  notifyOnDesktopWhen: string;
  notifyUserOn: string;
  notifyOnEmailWhen: string;
  notifyOnMobileWhen: string;
  emailSubscriptionActive: boolean;
}

/**
 * With the default type argument, `value` is `string | boolean` whatever the `field`, so the
 * compiler does not notice a text value in a group whose field is a boolean.
 */
interface ChoiceGroup<Field extends keyof NotificationChoices = keyof NotificationChoices> {
  caption: string;
  field: Field;
  options: readonly { label: string; value: NotificationChoices[Field] }[];
  /** Means nothing to an agent who wants no notifications. */
  needsNotifications?: boolean;
}

export const choiceGroups: readonly ChoiceGroup[] = [
  {
    caption: "Notify me about",
    field: "notifyUserOn",
    options: [
      { label: "Live channels & Mentions", value: LIVE_MENTIONS },
      { label: "Live Channels, Mentions & Tickets", value: LIVE_MENTIONS_TICKETS },
      { label: "Nothing", value: NOTHING },
    ],
  },
  {
    caption: "Mobile Notifications",
    field: "notifyOnMobileWhen",
    options: [
      { label: "Notify on mobile when I'm not active on desktop", value: NOT_ACTIVE_ON_DESKTOP },
      { label: "Notify on mobile always", value: EVERYTIME },
      { label: "Never", value: NEVER },
    ],
    needsNotifications: true,
  },
  {
    caption: "Email Notifications",
    field: "notifyOnEmailWhen",
    options: [
      {
        label: "Notify on email when i'm not active on desktop & mobile",
        value: NOT_ACTIVE_ON_DESKTOP,
      },
      { label: "Notify on email always", value: EVERYTIME },
      { label: "Never", value: NEVER },
    ],
    needsNotifications: true,
  },
  {
    caption: "Email Subscriptions",
    field: "emailSubscriptionActive",
    options: [
      {
        label: "Get a daily summary and updates on your usage of the platform",
        value: true,
      },
      { label: "Never", value: false },
    ],
  },
];

/** A stored value that the screen does not offer gives way to the default. */
export function firstChoices({ notificationSettings }: Partial<UserRecord>): NotificationChoices {
  // Without stored settings each lookup below finds undefined, and each field takes its default.
  const stored = notificationSettings ?? {};
  const known = (field: keyof NotificationChoices, fallback: string) => {
    const group = choiceGroups.find((each) => each.field === field);
    // The comparison is strict and by field: for `notifyOnEmailWhen` a stored "everytime" is kept,
    // while a stored `true` equals no option and gives `NEVER`. A field without a group would get
    // its fallback too.
    const isOffered = group?.options.some(({ value }) => value === stored[field]);
    return isOffered ? String(stored[field]) : fallback;
  };
  const { notifyOnDesktopWhen: desktop } = stored;
  // Only the boolean `true` turns the email subscription on; the text "true" counts as off.
  return {
    notifyOnDesktopWhen: typeof desktop === "string" && desktop ? desktop : ACTIVE_ON_DESKTOP,
    notifyUserOn: known("notifyUserOn", LIVE_MENTIONS),
    notifyOnEmailWhen: known("notifyOnEmailWhen", NEVER),
    notifyOnMobileWhen: known("notifyOnMobileWhen", NOT_ACTIVE_ON_DESKTOP),
    emailSubscriptionActive: stored.emailSubscriptionActive === true,
  };
}
