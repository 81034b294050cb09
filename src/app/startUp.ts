import { useEffect } from "react";
import { AppState } from "react-native";
import { watchMerges } from "@/conversation/live/merges";
import { tellOfLeftMessages } from "@/conversation/sending/failedMessages";
import type { AuthToken } from "@/foundation/records/session";
import { identifyAgent, resetIdentity } from "@/platform/analytics";
import { askAfterUnsent } from "@/store/conversations/merging";
import { ownerOf } from "@/store/editor/owner";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { discardLeftToken, registerPushToken } from "@/store/session/pushToken";
import { init } from "@/store/startup/startup";
import { store } from "@/store/store";

/** Loads the workspace. */
export function useInitStartup(): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(init());
  }, [dispatch]);
}

/**
 * Asks whether the app may notify, and signs up for pushes. What fails is tried again when the app comes to the
 * front; an agent who has refused is not asked again.
 */
export function useSetFcmToken(): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    let isDue = true;
    const register = () => {
      if (!isDue) return;
      isDue = false;
      dispatch(registerPushToken()).catch((failure) => {
        isDue = true;
        console.log("No pushes", failure);
      });
    };
    register();
    const returning = AppState.addEventListener("change", register);
    return () => returning.remove();
  }, [dispatch]);
}

const DISCARD_AGAIN_MS = 30_000;

/**
 * For as long as nobody is signed in: a phone that was offline at the sign-out must not go on showing
 * customers' messages. Only trying again tells whether the network is back.
 */
export function useDiscardLeftToken(): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const discard = () => dispatch(discardLeftToken()).catch(() => {});
    discard();
    const returning = AppState.addEventListener("change", discard);
    const timer = setInterval(discard, DISCARD_AGAIN_MS);
    return () => {
      returning.remove();
      clearInterval(timer);
    };
  }, [dispatch]);
}

/** Tells the agent what an earlier session in this workspace has left unsent, and where it is now. */
export function useLeftMessages(): void {
  const dispatch = useAppDispatch();
  const owner = useAppSelector(ownerOf);
  useEffect(() => watchMerges(store), []);
  useEffect(() => {
    if (owner) dispatch(askAfterUnsent()).then(() => dispatch(tellOfLeftMessages()));
  }, [owner, dispatch]);
}

/** Tells product analytics who works here, as soon as the workspace is known. */
export function useInitPosthogIdentity(): void {
  const session = useAppSelector(({ auth }) => auth.token);
  const tenant = useAppSelector(({ auth }) => auth.currentTenant);
  useEffect(() => {
    if (session && tenant.tenantId) identify(session, tenant.brandName);
    else resetIdentity();
  }, [session, tenant]);
}

function identify(session: AuthToken, company?: string) {
  const { operatorId } = session;
  const agent = store.getState().auth.users[operatorId];
  try {
    identifyAgent(operatorId, {
      operatorId,
      name: session.operatorName,
      email: session.operatorEmail,
      role: session.operatorRole,
      avatar: agent?.imageURL,
      tenantId: agent?.tenantId,
      company,
    });
  } catch (failure) {
    console.log("The agent was not identified", failure);
  }
}
