import type { UserRecord } from "../src/foundation/records/workspace";
import { type Account, createAccounts } from "./accounts.ts";
import { type Media, Problem, Refusal } from "./answers.ts";
import { SEEDED_FILES } from "./data/attachments.ts";
import { createWorkspaces, type Workspace } from "./data/workspace.ts";
import type { FacebookPage } from "./rest/moderation.ts";
import { type Session, Sessions } from "./sessions.ts";

export interface StateOptions {
  /** How many conversations the shop has; 300 unless told otherwise. */
  conversations?: number;
  /** Seconds that an id token lasts; an hour unless told otherwise. */
  tokenLifetime?: number;
  now?: () => number;
}

interface AppVersion {
  version: string;
  /** "true" or "false" */
  isMandatory: string;
  releaseNotes: string[];
  releaseNotesUrl: string;
}

/** Everything that the demo remembers and that a reset brings back to the seed. */
export interface DemoState {
  clock: { now(): number; tokenLifetime: number };
  sessions: Sessions;
  accounts: Account[];
  /** The first is the one with everything in it. */
  workspaces: [Workspace, ...Workspace[]];
  /** The verification session in force, by agent. */
  sentCodes: Map<string, string>;
  wrongCodes: Map<string, { wrong: number; at: number }>;
  /** Push tokens by agent and device. */
  pushTokens: Map<string, Map<string, string>>;
  /** Attachments and uploaded files by their path under "bucket/". */
  files: Map<string, Media>;
  facebook: FacebookPage;
  /** The version-check file, by platform. */
  appVersions: Record<string, AppVersion>;
  /** Where an agent lands after signing in comes first. */
  workspacesOf(userId: string): Workspace[];
  workspace(tenantId: string): Workspace;
  agentOf(session: Session): UserRecord;
}

export function createState(options: StateOptions): DemoState {
  const clock = {
    now: options.now ?? Date.now,
    tokenLifetime: (options.tokenLifetime ?? 3600) * 1000,
  };
  const state: DemoState = {
    clock,
    sessions: new Sessions(clock),
    accounts: createAccounts(),
    workspaces: createWorkspaces(options.conversations ?? 300, clock.now()),
    sentCodes: new Map(),
    wrongCodes: new Map(),
    pushTokens: new Map(),
    files: new Map(SEEDED_FILES),
    facebook: { comments: new Map(), blocks: new Map() },
    appVersions: { ios: createVersion(), android: createVersion(), web: createVersion() },
    workspacesOf: (userId) =>
      state.workspaces.filter(({ id, users }) => users[userId]?.tenantId === id),
    workspace(tenantId) {
      const workspace = state.workspaces.find(({ id }) => id === tenantId);
      if (!workspace) throw new Problem(`There is no workspace ${tenantId}`, 404);
      return workspace;
    },
    agentOf({ userId, tenantId }) {
      const agent = state.workspace(tenantId).users[userId];
      if (!agent) throw new Refusal("You are not a member of this workspace.", 403);
      return agent;
    },
  };
  return state;
}

const createVersion = (): AppVersion => ({
  version: "1.0.0",
  isMandatory: "false",
  releaseNotes: ["Replies are saved while you type", "Orders open faster"],
  releaseNotesUrl: "https://tidewick.test/app",
});
