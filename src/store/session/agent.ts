import type { AuthToken } from "@/foundation/records/session";
import type { RootState } from "../store";

/** The agent in whose name a change is made. Fails once the session has ended. */
export function agentOf({ auth: { token } }: RootState): AuthToken {
  if (!token) throw new Error("Nobody is signed in");
  return token;
}
