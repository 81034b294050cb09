/*
 * Turns a role, a user id and the chat access into the CASL ability set that answers what an agent
 * may view, send or reply to. `defineRulesFor` builds the table of all roles for this one user,
 * picks the role's row and hands it to CASL. The user id goes into the conditions of some rules,
 * which are compared with the fields of the record asked about. The order within a row carries
 * meaning, so moving a line can grant or take away a right.
 */
import {
  createMongoAbility,
  type MongoAbility,
  type MongoQuery,
  type RawRuleOf,
} from "@casl/ability";
import {
  MANAGE,
  REPLY,
  SEND,
  SYSTEM_ADMIN,
  SYSTEM_USER,
  TENANT_ADMIN,
  TENANT_AGENT,
  TENANT_AGENT_FULL,
  TENANT_AGENT_LIMITED,
  TENANT_COLLABORATOR,
  TENANT_COLLABORATOR_LIMITED,
  TENANT_OWNER,
  TENANT_SUPERVISOR,
  TENANT_USER,
  type UserRole,
  VIEW,
} from "@/foundation/constants";

/**
 * `MANAGE` covers the other three: who has it on "all" may also view, send and reply, unless a
 * later rule objects.
 */
type Action = typeof MANAGE | typeof VIEW | typeof SEND | typeof REPLY;

/** "DeleteMessge" and "UnassginedView" are spelled so everywhere. */
type SubjectName =
  | "all"
  | "AddTags"
  | "AllConversationViews"
  | "Analytics"
  | "Automations"
  | "Configuration"
  | "Conversation"
  | "ConversationView"
  | "Customer Channels"
  | "Customers"
  | "Data Management"
  | "DeleteMessge"
  | "Help Center"
  | "Helpdesk"
  | "Helpdesk stats"
  | "Inbox"
  | "Live Chat"
  | "Message"
  | "Order"
  | "PendingSetup"
  | "People"
  | "ProfileActions"
  | "Reports"
  | "Revenue Analytics"
  | "Settings"
  | "UnassginedView"
  | "UpdateWhatsappChannelForm"
  | "Widget";

/** What an agent may do; asked with a subject's name or with a record of `./subjects`. */
export type AbilitySet = MongoAbility<[Action, SubjectName | object]>;
/**
 * The arguments of `can` as a tuple, the action first and then the subject.
 */
export type AbilityQuestion = Parameters<AbilitySet["can"]>;

type Rule = RawRuleOf<AbilitySet>;

/**
 * Without `conditions` a rule covers every record of its subject. With them CASL looks at the
 * record's fields, but a bare name has none: then a conditional `can` says yes and a conditional
 * `cannot` is passed over. An agent who asks to view "ConversationView" by name thus gets a yes,
 * and only a record is checked for its `userId`.
 */
function can(
  action: Action | Action[],
  subject: SubjectName | SubjectName[],
  conditions?: MongoQuery,
): Rule {
  return { action, subject, conditions };
}

/**
 * The same rule turned round; it takes away what an earlier `can` in the row has given.
 */
const cannot: typeof can = (...rule) => ({ ...can(...rule), inverted: true });

/** Of the rules that apply to a question, the last one decides; without any the answer is no. */
function rulesByRole(userId: string, isChatAccess: boolean): Record<UserRole, Rule[]> {
  // A widget labelled "Ecommerce" meets both widget rules of an agent, and the later `cannot`
  // decides. One labelled "Orders" meets only the `can` and stays visible.
  const hiddenWidgets = { label: { $in: ["Predictive Analysis", "Ecommerce", "Properties"] } };
  const ownViews = { userId };
  const ownConversations = { assignee: userId };
  // In the supervisor's row this must follow `can(MANAGE, "all")`, which covers sending too and
  // would otherwise overrule a `cannot`. The rows of the system roles, owner and admin leave it
  // out, so chat access changes nothing for them.
  const sendByChatAccess = (isChatAccess ? can : cannot)(SEND, "Message");

  const owner = [
    can(MANAGE, "all"),
    can(VIEW, "DeleteMessge"),
    can(VIEW, "PendingSetup"),
    can(VIEW, ["Help Center", "Live Chat"]),
    cannot(VIEW, "UpdateWhatsappChannelForm"),
  ];

  // No line here covers "all", so whatever is not named is refused, an "Order" for instance. The
  // plain `can` for widgets has to stay before the `cannot` with labels, or the hidden ones would
  // show.
  const agent = [
    can(VIEW, "Widget"),
    cannot(VIEW, "Widget", hiddenWidgets),
    can(VIEW, ["Helpdesk", "Inbox", "Analytics", "Customers", "People", "Settings"]),
    cannot(VIEW, ["Customer Channels", "Automations", "Configuration"]),
    cannot(VIEW, "Revenue Analytics"),
    can(VIEW, ["Helpdesk stats", "Reports"]),
    cannot(VIEW, "Data Management"),
    can(VIEW, "ConversationView", ownViews),
    can([VIEW, REPLY], "Conversation", ownConversations),
    cannot(VIEW, "AllConversationViews"),
    can([VIEW, REPLY], "UnassginedView"),
    can(VIEW, "ProfileActions"),
    cannot(VIEW, "DeleteMessge"),
    cannot(VIEW, "AddTags"),
    cannot(VIEW, "UpdateWhatsappChannelForm"),
    sendByChatAccess,
  ];

  // The return type demands a row for each `UserRole`, so a new role doesn't compile without one.
  // The limited collaborator's widget rules run the other way round from the agent's: first all
  // are refused, then one label is let through.
  return {
    [SYSTEM_ADMIN]: [
      can(MANAGE, "all"),
      can(VIEW, "DeleteMessge"),
      can(VIEW, "UpdateWhatsappChannelForm"),
    ],
    [SYSTEM_USER]: [can(MANAGE, "all"), can(VIEW, "DeleteMessge")],
    [TENANT_ADMIN]: owner,
    [TENANT_OWNER]: owner,
    [TENANT_SUPERVISOR]: [
      can(MANAGE, "all"),
      cannot(VIEW, "UpdateWhatsappChannelForm"),
      cannot(VIEW, ["Data Management", "Help Center", "Live Chat"]),
      can(VIEW, "DeleteMessge"),
      sendByChatAccess,
    ],
    [TENANT_AGENT_FULL]: [
      can(VIEW, "Widget"),
      can(VIEW, ["Helpdesk", "Inbox", "Analytics", "People", "Customers", "Settings"]),
      cannot(VIEW, ["Customer Channels", "Automations", "Configuration"]),
      cannot(VIEW, "Revenue Analytics"),
      can(VIEW, ["Helpdesk stats", "Reports"]),
      cannot(VIEW, "Data Management"),
      can(VIEW, "ConversationView"),
      can([VIEW, REPLY], "Conversation"),
      can(VIEW, "ProfileActions"),
      can(VIEW, "AllConversationViews"),
      can([VIEW, REPLY], "UnassginedView"),
      cannot(VIEW, "DeleteMessge"),
      can(VIEW, "AddTags"),
      cannot(VIEW, "UpdateWhatsappChannelForm"),
      sendByChatAccess,
    ],
    [TENANT_USER]: agent,
    [TENANT_AGENT]: agent,
    [TENANT_AGENT_LIMITED]: [
      can(VIEW, "Widget"),
      cannot(VIEW, "Widget", hiddenWidgets),
      can(VIEW, ["Helpdesk", "Inbox", "Settings"]),
      cannot(VIEW, ["Customer Channels", "Automations", "Configuration"]),
      cannot(VIEW, ["Customers", "People", "Analytics", "Data Management"]),
      cannot(VIEW, "Order", { count: { $eq: 1 } }),
      can(VIEW, "ConversationView", ownViews),
      can([VIEW, REPLY], "Conversation", ownConversations),
      cannot(VIEW, "AllConversationViews"),
      cannot(VIEW, "UnassginedView"),
      can(VIEW, "ProfileActions"),
      cannot(VIEW, "DeleteMessge"),
      cannot(VIEW, "AddTags"),
      cannot(VIEW, "UpdateWhatsappChannelForm"),
      sendByChatAccess,
    ],
    [TENANT_COLLABORATOR]: [
      can(VIEW, "Widget"),
      cannot(VIEW, "Widget", hiddenWidgets),
      can(VIEW, ["Helpdesk", "Inbox", "Settings"]),
      cannot(VIEW, ["Customer Channels", "Automations", "Configuration"]),
      cannot(VIEW, ["Customers", "People", "Analytics", "Data Management"]),
      cannot(VIEW, "UpdateWhatsappChannelForm"),
      can(VIEW, "ConversationView", ownViews),
      can([VIEW, REPLY], "Conversation", ownConversations),
      cannot(VIEW, "AllConversationViews"),
      cannot(VIEW, "UnassginedView"),
      cannot(SEND, "Message"),
      can(VIEW, "ProfileActions"),
      cannot(VIEW, "DeleteMessge"),
      cannot(VIEW, "AddTags"),
    ],
    [TENANT_COLLABORATOR_LIMITED]: [
      cannot(VIEW, "Widget"),
      can(VIEW, "Widget", { label: "Qualification" }),
      can(VIEW, ["Helpdesk", "Settings"]),
      cannot(VIEW, ["Customer Channels", "Automations", "Configuration"]),
      cannot(VIEW, ["Customers", "People", "Analytics", "Data Management"]),
      can(VIEW, "ConversationView", ownViews),
      cannot(VIEW, "AllConversationViews"),
      cannot(VIEW, "UnassginedView"),
      can([VIEW, REPLY], "Conversation", ownConversations),
      cannot(SEND, "Message"),
      cannot(VIEW, "AddTags"),
      cannot(VIEW, "ProfileActions"),
      cannot(VIEW, "UpdateWhatsappChannelForm"),
    ],
  };
}

/** A role that is not in the table may do nothing. An absent `isChatAccess` counts as true. */
export default function defineRulesFor(
  role: string,
  userId: string,
  isChatAccess: boolean | null = true,
): AbilitySet {
  // A map finds only the table's own keys. On the plain object, a role called "constructor" would
  // find an inherited function instead of rules.
  const rules = new Map(Object.entries(rulesByRole(userId, Boolean(isChatAccess))));
  return createMongoAbility<AbilitySet>(rules.get(role) ?? []);
}
