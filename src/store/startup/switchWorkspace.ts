import { ERROR_SWITCHING_TENANT } from "@/foundation/constants";
import { returnToTabs } from "@/foundation/navigation/navigationRef";
import { renderErrorToast } from "@/foundation/toasts";
import { type HttpResponse, RequestFailure } from "@/services/http/transport";
import { switchTenantService } from "@/services/session/session";
import { type SignInAnswer, sessionFrom } from "@/services/session/signIn";
import { sessionId } from "../asyncAction";
import { switchTenant } from "../session/session";
import { setSystemParams } from "../session/systemSlice";
import type { StoreApi, Thunk } from "../store";
import { runOnSwitchingTenant } from "./startup";

let runningSwitch: Promise<boolean> | undefined;

/**
 * The one way to another workspace, behind the loader. Says whether the session has moved; where it
 * has not, the agent has been told and is where they were. What needs the session alone can begin
 * `onArrival`, while the workspace is still loading. It closes what is open, unless that is no longer wanted.
 */
export const switchWorkspace =
  (tenantId: string, onArrival = () => {}, isWanted = () => true): Thunk<Promise<boolean>> =>
  (dispatch, getState) => {
    dispatch(setSystemParams({ loading: true }));
    runningSwitch = moveSession({ dispatch, getState }, tenantId, onArrival, isWanted).finally(
      () => {
        runningSwitch = undefined;
        dispatch(releaseTabs());
      },
    );
    return runningSwitch;
  };

/** Switches only where the session is elsewhere. Without a workspace, the present one will do. */
export const enterWorkspace =
  (
    tenantId: string | undefined,
    onArrival = () => {},
    isWanted = () => true,
  ): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // Where the session is, is known only when an earlier switch has ended.
    while (runningSwitch) await runningSwitch;
    const { token } = getState().auth;
    if (!token) return false;
    if (tenantId && tenantId !== token.tenantId) {
      return dispatch(switchWorkspace(tenantId, onArrival, isWanted));
    }
    onArrival();
    return true;
  };

/** Ends the loader, unless a switch still needs it. */
export const releaseTabs = (): Thunk => (dispatch) => {
  if (!runningSwitch) dispatch(setSystemParams({ loading: false }));
};

async function moveSession(
  { dispatch, getState }: StoreApi,
  tenantId: string,
  onArrival: () => void,
  isWanted: () => boolean,
) {
  const { token } = getState().auth;
  if (!token) return false;
  const began = sessionId(getState());
  const isAwaited = () => sessionId(getState()) === began && isWanted();
  let answer: HttpResponse<SignInAnswer>;
  try {
    answer = await switchTenantService({ rememberMe: true, deviceKey: token.deviceKey, tenantId });
    // Looked at before it is stored: the old session must survive a wrong answer.
    if (sessionFrom(answer.data.data).tenantId !== tenantId) throw new Error("Another workspace");
  } catch (failure) {
    if (isAwaited())
      renderErrorToast({ description: serviceMessage(failure) || ERROR_SWITCHING_TENANT });
    return false;
  }
  // The answer would sign an agent in again who has signed out meanwhile.
  if (!isAwaited()) return false;

  returnToTabs();
  await dispatch(switchTenant(answer));
  onArrival();
  await dispatch(runOnSwitchingTenant());
  return true;
}

function serviceMessage(failure: unknown): string | undefined {
  if (!(failure instanceof RequestFailure)) return undefined;
  return (failure.response?.data as { data?: { message?: string } } | undefined)?.data?.message;
}
