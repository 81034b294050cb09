import type { UserRecord } from "../../src/foundation/records/workspace";

/** The role of those who may enter every workspace. */
export const SYSTEM_ADMIN = "SYSTEM_ADMIN";

const portrait = (name: string) => `/bucket/people/${name}.svg`;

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

export const AGENTS = [
  agent("ann", "TENANT_OWNER", "Ann", "Whitlock", {
    signatureText: "<p>Ann Whitlock<br>Tidewick customer care</p>",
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
