/*
 * Keeps the agents and teams of a workspace in memory and answers who an id stands for. A load
 * turns the raw records into entries and fills three maps, for teammates, teams and both together
 * with "All Open"; the lookups read those maps. Mentions, online agents and getUsers go back to
 * the raw user records, which hold fields that the entries lack. All of this is state of the
 * module, shared by every importer, and empty until the first load.
 */
import { TASK_BOT, UNASSIGNED } from "./constants";
import type { TeamRecord, UserRecord } from "./records/workspace";

/** Whoever a conversation can be assigned to: a teammate, a team or one of the fixed entries. */
export interface AssigneeEntry {
  id: string;
  /** "You" for the signed-in agent. */
  name: string;
  /**
   * The agent's real name also where `name` is "You". Teams and the fixed entries have none.
   */
  actualName?: string;
  imageName: "user" | "teams" | "unassigned";
  imageURL?: string;
  role?: string;
  email?: string;
  canBeAssignedToConversations?: boolean;
}

export interface MentionOption {
  id: string;
  type: "user" | "team";
  label: string;
  initial: string;
  email?: string;
  imageURL?: string;
}

export const ALL_ASSIGNEE: AssigneeEntry = { id: "all", name: "All Open", imageName: "teams" };
export const UNASSIGNED_ASSIGNEE: AssigneeEntry = {
  id: UNASSIGNED,
  name: "Unassigned",
  imageName: "unassigned",
};

const ASSIGNEE_TYPE_TEAM = "team";
const ASSIGNEE_TYPE_OPERATOR = "operator";

/**
 * Read while entries are built, so a change of it shows in the names only after the next load.
 */
let myId: string | undefined;
let users: UserRecord[] = [];
let teamMates = new Map<string, AssigneeEntry>();
let teams = new Map<string, AssigneeEntry>();
let everyone = new Map<string, AssigneeEntry>();

/**
 * Builds the entry of one agent. First name "Ann" with last name "Lee" gives "Ann Lee"; without a
 * first name the email is the name, even if there is a last name.
 */
function teamMateEntry(user: UserRecord): AssigneeEntry {
  const { id, firstName, lastName = "", email = "" } = user;
  const actualName = firstName ? `${firstName} ${lastName}`.trim() : email;
  return {
    id,
    name: id === myId ? "You" : actualName,
    actualName,
    imageName: "user",
    imageURL: user.imageURL,
    role: user.role,
    email,
    canBeAssignedToConversations: user.canBeAssignedToConversations,
  };
}

/**
 * Keeps the order of the list. Of two entries with the same id the later one wins, in the place of
 * the earlier.
 */
function byId(entries: AssigneeEntry[]): Map<string, AssigneeEntry> {
  return new Map(entries.map((entry) => [entry.id, entry]));
}

interface Workspace {
  users?: Record<string, UserRecord>;
  /** A list, or a record keyed by team id. */
  teams?: TeamRecord[] | Record<string, TeamRecord>;
  operatorId?: string;
}

/** The directory of the workspace's agents and teams. Each start-up load replaces it whole. */
export const Assignees = {
  ASSIGNEE_TYPE_TEAM,
  ASSIGNEE_TYPE_OPERATOR,

  // A getter, since a plain property would keep the undefined from when the module was evaluated.
  get MY_ID(): string | undefined {
    return myId;
  },

  // Missing users or teams count as none, and the fixed entries are there even then. Returns the
  // joint list in display order: "All Open", "Unassigned", agents, teams.
  load(workspace: Workspace): AssigneeEntry[] {
    // Must come before the entries are built, as teamMateEntry compares each id with it to write
    // "You".
    myId = workspace.operatorId;
    users = Object.values(workspace.users ?? {});
    teamMates = byId([UNASSIGNED_ASSIGNEE, ...users.map(teamMateEntry)]);
    teams = byId(
      Object.values(workspace.teams ?? {}).map(({ teamId, name }) => ({
        id: teamId,
        name,
        imageName: "teams",
      })),
    );
    everyone = byId([ALL_ASSIGNEE, ...teamMates.values(), ...teams.values()]);
    return Assignees.getAssignees();
  },

  // Also drops the fixed entries, so even "all" has no name until the next load. myId stays.
  flushData(): void {
    users = [];
    teamMates = new Map();
    teams = new Map();
    everyone = new Map();
  },

  getAssignees: (): AssigneeEntry[] => [...everyone.values()],
  getTeamMates: (): AssigneeEntry[] => [...teamMates.values()],
  getTeams: (): AssigneeEntry[] => [...teams.values()],
  getTeamsAndTeammates: (): AssigneeEntry[] => [...teamMates.values(), ...teams.values()],
  defaultSelectedAssignee: (): string => ALL_ASSIGNEE.id,
  getMyId: (): string | undefined => myId,

  getTeamMateName(id?: string): string {
    const name = teamMates.get(id ?? "")?.name;
    // Compared with undefined so that an empty name, of an agent with neither first name nor
    // email, is returned as it is.
    if (name !== undefined) return name;
    if (id === "operator") return TASK_BOT;
    return id === "customer" ? "Customer" : "User";
  },

  // Unlike getTeamMateName it also knows teams and "all", and leaves an unknown id undefined
  // instead of giving it a general word.
  getAssigneeName(id?: string): string | undefined {
    return everyone.get(id ?? "")?.name ?? (id === "operator" ? TASK_BOT : undefined);
  },

  // Teams and the fixed entries carry no picture, so they give an empty text like unknown ids do.
  getImgUrl: (id?: string): string => everyone.get(id ?? "")?.imageURL ?? "",

  isTeamAssignee: (id?: string): boolean => teams.has(id ?? ""),

  isItAssignedToTeamCurrently: (conversation: { assignee?: string }): boolean =>
    teams.has(conversation.assignee ?? ""),

  /** Fails for an id that is neither a teammate nor a team. */
  getAssigneeType(id?: string): typeof ASSIGNEE_TYPE_TEAM | typeof ASSIGNEE_TYPE_OPERATOR {
    // Also true for the unassigned entry, which load puts among the teammates.
    if (teamMates.has(id ?? "")) return ASSIGNEE_TYPE_OPERATOR;
    if (teams.has(id ?? "")) return ASSIGNEE_TYPE_TEAM;
    throw new TypeError("Invalid Assignee Value");
  },

  // An agent without awayMode counts as online.
  onlineOperatorIds: (): string[] => users.filter((user) => !user.awayMode).map(({ id }) => id),

  getUsers: (): UserRecord[] => users.filter((user) => user.firstName),

  // Lists agents before teams. Agents are labelled from the raw fullName, so the signed-in one
  // appears by name and not as "You".
  getMentionsOption(): MentionOption[] {
    const agents = users.flatMap(({ id, fullName, email, imageURL }): MentionOption[] => {
      // The empty list makes flatMap drop the user: one without a full name, or one whose
      // invitation is still open.
      if (!fullName || fullName === "Pending Invitation") return [];
      return [
        { id, type: "user", label: fullName, initial: fullName.slice(0, 2), email, imageURL },
      ];
    });
    const groups = Assignees.getTeams().map(
      ({ id, name }): MentionOption => ({
        id,
        type: "team",
        label: name,
        initial: name.slice(0, 2),
      }),
    );
    return [...agents, ...groups];
  },
};
