import { useEffect, useEffectEvent, useState } from "react";
import { SYSTEM_ADMIN } from "@/foundation/constants";
import { useAttempts } from "@/foundation/ui/lists/useAttempts";
import { searchTenantsService, type WorkspaceEntry } from "@/services/session/session";
import { useAppSelector } from "@/store/hooks";
import { findWorkspaces, sortWorkspaces } from "./workspaceList";

const PAUSE_MS = 300;

/** The agent's workspaces that fit the typed text; for system administrators, everybody's. */
export function useWorkspaceSearch() {
  const own = useAppSelector(({ auth }) => auth.tenants);
  const isAdmin = useAppSelector(
    ({ auth: { token } }) => token !== "" && token.operatorRole === SYSTEM_ADMIN,
  );
  const [text, setText] = useState("");
  /** What the list shows: a text that is looked for here, or what the service has found. Nothing where that failed. */
  const [search, setSearch] = useState<string | WorkspaceEntry[] | undefined>("");
  const { attempt, tellFailure } = useAttempts();

  const find = useEffectEvent(async (isCurrent: () => boolean) => {
    if (!isAdmin || !text) return setSearch(text);
    await searchTenantsService(text).then(
      (found) => isCurrent() && setSearch(found ?? []),
      () => {
        if (!isCurrent()) return;
        setSearch(undefined);
        tellFailure();
      },
    );
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text and "Try again" are the reasons to search
  useEffect(() => {
    let isCurrent = true;
    const timer = setTimeout(() => find(() => isCurrent), PAUSE_MS);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [text, attempt]);

  const found = typeof search === "string" ? findWorkspaces(own, search) : (search ?? []);
  return { text, setText, workspaces: sortWorkspaces(found), hasFailed: search === undefined };
}
