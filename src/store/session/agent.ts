import type { AuthToken } from "@/foundation/records/session";
import type { UserRecord } from "@/foundation/records/workspace";
import type { RootState } from "../store";

/** The agent in whose name a change is made. Fails once the session has ended. */
export function agentOf({ auth: { token } }: RootState): AuthToken {
  if (!token) throw new Error("Nobody is signed in");
  return token;
}

/** The signed-in agent as the workspace's list of agents has them. */
export const agentRecord = ({ auth: { token, users } }: RootState): UserRecord | undefined =>
  token ? users[token.operatorId] : undefined;

/** What the agent has set for their messages. The list has it, too, where their own record has not come. */
export const messageSettings = (
  state: RootState,
): Pick<UserRecord, "isSignatureEnabled" | "signatureText" | "undoMessage"> =>
  (isAgentKnown(state) ? state.auth.currentUser : agentRecord(state)) ?? {};

/** Whether the agent's own record has come. Until then nobody knows if they are available. */
export const isAgentKnown = ({ auth }: RootState): boolean =>
  auth.currentUser.operatorId !== undefined;
