import type { RootState } from "../store";

/**
 * Whose text it is: the signed-in agent, in the workspace of the session. Nobody else gets to see or
 * to send what is kept under it. Empty while nobody is signed in.
 */
export function ownerOf({ auth: { token } }: Pick<RootState, "auth">): string {
  return token ? `${token.tenantId}/${token.operatorId}` : "";
}

/** Where a draft stands on the device. */
export interface DraftPlace {
  owner: string;
  key: string;
}

export const nameOf = ({ owner, key }: DraftPlace) => `${owner}/${key}`;
