import type { AuthToken } from "./records/session";
import type {
  BrandRecord,
  HelpCenterStatus,
  UserRecord,
  WorkspaceConfig,
} from "./records/workspace";

/** The part of the state that the lower floors read. */
export interface SharedState {
  auth: {
    /** The empty text while nobody is signed in. */
    token: AuthToken | "";
    config?: WorkspaceConfig;
    users: Record<string, UserRecord>;
    currentTenant: Partial<BrandRecord>;
    currentUser: Partial<UserRecord>;
    helpCenterStatus: HelpCenterStatus[];
  };
  startup: { isAppLoaded: boolean };
  user: { fcmToken: string };
  theme: { theme?: string };
}

export interface SharedStore {
  getState(): SharedState;
  dispatch(action: unknown): unknown;
}

let current: SharedStore | undefined;

/** The store puts itself here as it is made, so that the floors below need not import it. */
export function setStore(store: SharedStore): void {
  current = store;
}

export function getStore(): SharedStore | undefined {
  return current;
}

export function getSession(): AuthToken | undefined {
  return current?.getState().auth.token || undefined;
}

/** Absent until the workspace is loaded and after sign-out. */
export function getWorkspaceConfig(): WorkspaceConfig | undefined {
  return current?.getState().auth.config;
}
