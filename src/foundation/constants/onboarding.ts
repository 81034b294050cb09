/*
 * Describes the setup checklist and picks the part of it that belongs to a role. Steps sit in two
 * lists, one for the workspace and one for the agent's own profile. A role first decides which
 * lists count, then the chosen steps become a record keyed by `stepId`, and the sorted ids are
 * derived from that record. Both functions therefore agree on what a role gets.
 */
import { SYSTEM_ADMIN, TENANT_ADMIN, TENANT_OWNER } from "./roles";
import { ROUTE_NAMES } from "./routeNames";

/**
 * Typed as plain strings, so that `includes` accepts a role of any spelling; the match is exact.
 */
export const GETTING_STARTED_ROLES: readonly string[] = [TENANT_ADMIN, SYSTEM_ADMIN, TENANT_OWNER];

export const GETTING_STARTED_CONSTANTS = {
  IN_PROGRESS: "IN_PROGRESS",
  SKIPPED: "SKIPPED",
  COMPLETED: "COMPLETED",
} as const;
export const GETTING_STARTED_CONSTANTS_ARRAY: readonly string[] =
  Object.values(GETTING_STARTED_CONSTANTS);

export interface GettingStartedStep {
  /**
   * Becomes the key in the record of steps, so it must be unique across both lists: a later
   * duplicate would replace the earlier step.
   */
  stepId: string;
  /**
   * Position in the checklist, ascending. Numbers may repeat: business hours and the support email
   * are both 3, and then their place in the list decides.
   */
  order: number;
  title: string;
  desc: string;
  buttonText: { completed: string; inComplete: string };
  /** a path of the web app */
  buttonRoute: string;
  afterCompletedRoute?: { name: string };
  icon: string;
  required: boolean;
  /**
   * Texts and route for a step that is begun but not finished; `desc` is a function because both
   * addresses are known only at run time.
   */
  pending?: {
    title: string;
    desc: (from: string, to: string) => string;
    pendingRoute: { name: string };
  };
}

const WORKSPACE_STEPS: readonly GettingStartedStep[] = [
  {
    stepId: "CONNECTOR",
    order: 1,
    title: "Connect your store",
    desc: "Connect to a store to start retrieving customer data.",
    buttonText: { completed: "Store Connected", inComplete: "Add store" },
    buttonRoute: "/apps/browse-apps",
    afterCompletedRoute: { name: ROUTE_NAMES.GETTING_STARTED_CHAT_APPEARANCE },
    icon: "share",
    required: true,
  },
  {
    stepId: "MESSANGER_STYLE",
    order: 2,
    title: "Select your chat appearance",
    desc: "Choose colours, show agent profiles on Live Chat home page.",
    buttonText: { completed: "Appearance Selected", inComplete: "Select appearance" },
    buttonRoute: "/gs-chat-appearance",
    afterCompletedRoute: { name: ROUTE_NAMES.GETTING_STARTED_BUSINESS_HOURS },
    icon: "share",
    required: true,
  },
  {
    stepId: "BUSSINESS_HOURS",
    order: 3,
    title: "Set Business Hours",
    desc: " Set team office hours and reply time",
    buttonText: { completed: "Business Hours Set", inComplete: "Set business hours" },
    buttonRoute: "/gs-business-hours",
    afterCompletedRoute: { name: ROUTE_NAMES.ENABLE_NOTIFICATIONS },
    icon: "share",
    required: true,
  },
  {
    stepId: "CONNECT_EMAIL",
    order: 3,
    title: "Add a support email",
    desc: "Add a support email to get your support emails in Helpdesk",
    buttonText: { completed: "Email Added", inComplete: "Add email address" },
    buttonRoute: "/channels/emails/add",
    afterCompletedRoute: { name: ROUTE_NAMES.FACEBOOK },
    icon: "email",
    required: true,
    pending: {
      title: "Email setup is pending",
      desc: (from, to) => `Forward emails from ${from} to ${to}`,
      pendingRoute: { name: ROUTE_NAMES.UPDATE_EMAILS },
    },
  },
  {
    stepId: "CONNECT_FACEBOOK",
    order: 4,
    title: "Connect Facebook and Instagram",
    desc: "Respond to DMs and post comments",
    buttonText: { completed: "Facebook Added", inComplete: "Add facebook" },
    buttonRoute: "/channels/facebook",
    afterCompletedRoute: { name: ROUTE_NAMES.FACEBOOK },
    icon: "email",
    required: true,
  },
];

const AGENT_STEPS: readonly GettingStartedStep[] = [
  {
    stepId: "COMPLETE_PROFILE",
    order: 5,
    title: "Complete your profile setup",
    desc: "Setup your display picture and name.",
    buttonText: { completed: "Profile Updated", inComplete: "Go to profile" },
    buttonRoute: "/setup-profile",
    icon: "email",
    required: true,
  },
  {
    stepId: "ENABLE_NOTIFICATIONS",
    order: 6,
    title: "Enable notifications",
    desc: "Enable notifications to get notifiy about latest updates",
    buttonText: { completed: "Notifications Enabled", inComplete: "Enable notification" },
    buttonRoute: "/enable-notifications",
    afterCompletedRoute: { name: ROUTE_NAMES.MESSENGER_LIST },
    icon: "bell",
    required: true,
  },
];

/** Only those who run the workspace set it up; everybody sets up their own profile. */
export function GETTING_STARTED_STEPS(role = ""): Record<string, GettingStartedStep> {
  // A missing or unknown role falls to the agent's steps, so the default "" yields two steps,
  // while TENANT_OWNER yields all seven.
  const steps = GETTING_STARTED_ROLES.includes(role)
    ? [...WORKSPACE_STEPS, ...AGENT_STEPS]
    : AGENT_STEPS;
  return Object.fromEntries(steps.map((step) => [step.stepId, step]));
}

export function GETTING_STARTED_STEP_IDS(role = ""): string[] {
  // Sorting in place is harmless here, since `Object.values` makes a new array. The sort is
  // stable: orders 1, 2, 3, 3, 4, 5, 6 leave BUSSINESS_HOURS before CONNECT_EMAIL.
  return Object.values(GETTING_STARTED_STEPS(role))
    .sort((a, b) => a.order - b.order)
    .map((step) => step.stepId);
}
