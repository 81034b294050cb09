/*
 * Builds the user records of the demo's agents. One function lays down the defaults that they
 * share and spreads each person's differences over them; the list at the end calls it once per
 * person. The ids it derives are how other data points to an agent, as the teams do with
 * "agent-sam".
 */
import type { UserRecord } from "../../src/foundation/records/workspace";

/** The role of those who may enter every workspace. */
export const SYSTEM_ADMIN = "SYSTEM_ADMIN";

const portrait = (name: string) => `/bucket/people/${name}.svg`;

/**
 * What stands in `more` is spread last and wins over any default: "hana" ends up with an empty
 * imageURL instead of "/bucket/people/hana.svg".
 */
function agent(name: string, role: string, firstName: string, lastName: string, more = {}) {
  return {
    id: `agent-${name}`,
    userId: `agent-${name}`,
    email: `${name}@demo.test`,
    role,
    firstName,
    lastName,
    fullName: `${firstName} ${lastName}`,
    imageURL: portrait(name),
    awayMode: false,
    isChatAccess: true,
    canAcceptLiveChannels: true,
    canAcceptTicketChannels: true,
    canBeAssignedToConversations: true,
    layout: "focused",
    activeTabFilterType: "all+chats+tickets",
    undoMessage: true,
    ...more,
  } satisfies UserRecord;
}

/**
 * The markup names the property agentFullName; the text between the tags is only a placeholder,
 * not anybody's name.
 */
const AGENT_NAME =
  '<vm-prop data-type="text" data-property-name="agentFullName" data-property-category="agent"' +
  ' data-property-display-name="Agent name" class="vm-inserted-property">%Agent name%</vm-prop>';

export const AGENTS = [
  agent("ann", "TENANT_OWNER", "Ann", "Whitlock", {
    // The way the web app stores it, with a token for her name.
    signatureText: `<p style="margin: 0px;"><p style="margin: 0px;">${AGENT_NAME}</p><p style="margin: 0px;"><span style="font-size: 12px; font-family: Georgia, serif;">Tidewick customer care</span></p></p>`,
    isSignatureEnabled: true,
  }),
  agent("ben", "TENANT_AGENT", "Ben", "Okafor"),
  agent("mia", "TENANT_SUPERVISOR", "Mia", "Lindqvist"),
  agent("new", "TENANT_AGENT_FULL", "Noa", "Weiss"),
  agent("tomas", "TENANT_ADMIN", "Tomás", "Herrera", { awayMode: true }),
  agent("priya", "TENANT_AGENT_FULL", "Priya", "Raman"),
  agent("lucas", "TENANT_AGENT_LIMITED", "Lucas", "Ferreira"),
  agent("hana", "TENANT_COLLABORATOR", "Hana", "Sato", { imageURL: "", awayMode: true }),
  agent("sam", SYSTEM_ADMIN, "Sam", "Adeyemi", { imageURL: "" }),
];
