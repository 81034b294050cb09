import { Config } from "@/foundation/config";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { AuthToken } from "@/foundation/records/session";
import type { TagRecord } from "@/foundation/records/tag";
import type { UserRecord, WorkspaceConfig } from "@/foundation/records/workspace";
import { setDataFromJWTToken } from "@/foundation/sessionClaims";
import { getSession } from "@/foundation/storeAccess";
import { userAgent } from "@/platform/device";
import { axiosGetter } from "../http/sessionClient";
import { path } from "../http/transport";
import type { SignInAnswer } from "./signIn";

const {
  AUTH_MANAGER_URL: auth,
  USERS_URL: users,
  TENANT_MANAGER_URL: tenant,
  HELPDESK_SERVICE_URL: helpdesk,
} = Config;

/** A workspace that the agent can switch to. */
export interface WorkspaceEntry {
  id: string;
  brandName?: string;
}

/** The session with new tokens; the refresh token itself stays. */
export async function refreshTokenService(): Promise<AuthToken> {
  const session = getSession();
  if (!session) throw new Error("No session to refresh");
  const { data: answer } = await axiosGetter("api").post<{
    data: { idToken: string; accessToken: string };
  }>(
    "v1/velmarion-authpy-service/refresh",
    { userAgent: userAgent(), deviceKey: "" },
    // Repeating a refresh does no harm, and a lost answer must not cost the session.
    { skipAuthRefresh: true, isRead: true },
  );
  const { idToken, accessToken } = answer.data;
  return {
    ...session,
    access: accessToken,
    token: idToken,
    ...setDataFromJWTToken(idToken, accessToken),
  };
}

export const switchTenantService = (payload: {
  rememberMe: boolean;
  deviceKey: string;
  tenantId: string;
}) => axiosGetter().post<SignInAnswer>(`${auth}/switchtenant`, payload);

export const getConfigService = () => dataOf<WorkspaceConfig>(`${tenant}/config`);

export const getUsersService = () => dataOf<Record<string, UserRecord>>(users);

export const getTenantsService = () => dataOf<WorkspaceEntry[]>(`${tenant}/brand`);

export const searchTenantsService = (text: string) =>
  dataOf<WorkspaceEntry[]>(tenant + path`/brand?searchQuery=${text}`);

export async function getConversationService(body: unknown): Promise<ConversationRecord[]> {
  const list = `${helpdesk}/views/conversations`;
  return (await axiosGetter().post<ConversationRecord[]>(list, body, { isRead: true })).data;
}

export async function getConversationTagService() {
  const tags = `${tenant}/conversation-tag`;
  const options = { answersStatus: true };
  return (await axiosGetter().get<{ status?: boolean; data?: TagRecord[] }>(tags, options)).data;
}

async function dataOf<T>(from: string): Promise<T | undefined> {
  return (await axiosGetter().get<{ data?: T }>(from)).data.data;
}
