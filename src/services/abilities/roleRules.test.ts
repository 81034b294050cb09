/*
 * Pins down the role table by putting the same questions to every role. One table of cases asks
 * for screens by name, one asks about sending, single records and widgets, and the last varies the
 * chat access. The agent is always "me", so a record of "other" shows whether a role reaches
 * beyond its own.
 */
import { subject } from "@casl/ability";
import { expect, test } from "vitest";
import defineRulesFor, { type AbilityQuestion } from "./roleRules";
import { ConversationSubject, ConversationView } from "./subjects";

/**
 * Keep this in plain sort order: the visible names are filtered from it as they stand and compared
 * with a sorted expectation.
 */
const SCREENS = [
  "AddTags",
  "AllConversationViews",
  "Analytics",
  "Automations",
  "Configuration",
  "Customer Channels",
  "Customers",
  "Data Management",
  "DeleteMessge",
  "Help Center",
  "Helpdesk",
  "Helpdesk stats",
  "Inbox",
  "Live Chat",
  "PendingSetup",
  "People",
  "ProfileActions",
  "Reports",
  "Revenue Analytics",
  "Settings",
  "UnassginedView",
  "UpdateWhatsappChannelForm",
] as const;
type Screen = (typeof SCREENS)[number];

const allBut = (...hidden: Screen[]) => SCREENS.filter((name) => !hidden.includes(name));
const ofAgents: Screen[] = [
  "Analytics",
  "Customers",
  "Helpdesk",
  "Helpdesk stats",
  "Inbox",
  "People",
  "ProfileActions",
  "Reports",
  "Settings",
  "UnassginedView",
];

// The last rows are no roles: the lookup minds upper and lower case, and "constructor" must not
// find what every object inherits.
test.each<[string, Screen[]]>([
  ["SYSTEM_ADMIN", allBut()],
  ["SYSTEM_USER", allBut()],
  ["TENANT_ADMIN", allBut("UpdateWhatsappChannelForm")],
  ["TENANT_OWNER", allBut("UpdateWhatsappChannelForm")],
  [
    "TENANT_SUPERVISOR",
    allBut("UpdateWhatsappChannelForm", "Data Management", "Help Center", "Live Chat"),
  ],
  ["TENANT_AGENT_FULL", [...ofAgents, "AddTags", "AllConversationViews"]],
  ["TENANT_USER", ofAgents],
  ["TENANT_AGENT", ofAgents],
  ["TENANT_AGENT_LIMITED", ["Helpdesk", "Inbox", "ProfileActions", "Settings"]],
  ["TENANT_COLLABORATOR", ["Helpdesk", "Inbox", "ProfileActions", "Settings"]],
  ["TENANT_COLLABORATOR_LIMITED", ["Helpdesk", "Settings"]],
  ["tenant_admin", []],
  ["constructor", []],
  ["", []],
])("what the role %o sees", (role, visible) => {
  const abilities = defineRulesFor(role, "me");
  expect(SCREENS.filter((name) => abilities.can("view", name))).toEqual(visible.toSorted());
});

/**
 * `satisfies` checks each entry as a question and still keeps the literal keys, from which
 * `Question` is made.
 */
const question = {
  send: ["send", "Message"],
  replyOwn: ["reply", new ConversationSubject({ assignee: "me" })],
  replyOther: ["reply", new ConversationSubject({ assignee: "other" })],
  replyUnassigned: ["reply", "UnassginedView"],
  viewOwn: ["view", new ConversationView({ userId: "me" })],
  viewOther: ["view", new ConversationView({ userId: "other" })],
  shopWidget: ["view", subject("Widget", { label: "Ecommerce" })],
  qualification: ["view", subject("Widget", { label: "Qualification" })],
  ordersWidget: ["view", subject("Widget", { label: "Orders" })],
  order: ["view", subject("Order", { count: 2 })],
} satisfies Record<string, AbilityQuestion>;
type Question = keyof typeof question;

const everything = Object.keys(question);
const ownOnly: Question[] = ["replyOwn", "viewOwn", "qualification", "ordersWidget"];

// "order" is refused to a full agent because no rule of that role names it. The limited
// collaborator loses "ordersWidget", as only the label "Qualification" is let through.
test.each<[string, string[]]>([
  ["SYSTEM_ADMIN", everything],
  ["SYSTEM_USER", everything],
  ["TENANT_ADMIN", everything],
  ["TENANT_OWNER", everything],
  ["TENANT_SUPERVISOR", everything],
  ["TENANT_AGENT_FULL", everything.filter((name) => name !== "order")],
  ["TENANT_USER", ["send", "replyUnassigned", ...ownOnly]],
  ["TENANT_AGENT", ["send", "replyUnassigned", ...ownOnly]],
  ["TENANT_AGENT_LIMITED", ["send", ...ownOnly]],
  ["TENANT_COLLABORATOR", ownOnly],
  ["TENANT_COLLABORATOR_LIMITED", ["replyOwn", "viewOwn", "qualification"]],
  ["guest", []],
])("what the role %o may do", (role, allowed) => {
  const abilities = defineRulesFor(role, "me");
  const answers = Object.entries(question).filter(([, [action, on]]) => abilities.can(action, on));
  // Both sides are sorted, so the order of the questions doesn't matter here.
  expect(answers.map(([name]) => name).sort()).toEqual(allowed.toSorted());
});

// undefined and null part ways: undefined takes the parameter's default, true, while null is
// turned into false. A tenant admin sends even with false, and a collaborator not even with true.
test.each([
  ["TENANT_AGENT", undefined, true],
  ["TENANT_AGENT", true, true],
  ["TENANT_AGENT", false, false],
  ["TENANT_AGENT", null, false],
  ["TENANT_SUPERVISOR", false, false],
  ["TENANT_AGENT_FULL", false, false],
  ["TENANT_ADMIN", false, true],
  ["TENANT_COLLABORATOR", true, false],
])("%s with chat access %o sends: %o", (role, isChatAccess, sends) => {
  expect(defineRulesFor(role, "me", isChatAccess).can("send", "Message")).toBe(sends);
});
