import { CONVO_DOESNT_EXIST } from "@/foundation/constants";
import { createTurns } from "@/foundation/newestRequest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import { sessionId } from "@/store/asyncAction";
import { setDeepLinkLoading } from "@/store/screens/deepLinkSlice";
import { homePhase } from "@/store/startup/homePhase";
import { enterWorkspace, releaseTabs } from "@/store/startup/switchWorkspace";
import { store } from "@/store/store";

/** The conversation that a link or a notification stands for. */
export interface Destination {
  /** Without it, the workspace of the session. */
  tenantId?: string;
  /** Called in that workspace. */
  load(): Promise<ConversationRecord | null | undefined>;
}

const takeTurn = createTurns();

/**
 * The one way from a link or a notification to its conversation, through a switch of the workspace
 * where that is needed. Of several that are under way, the one that the agent pressed last opens.
 */
export async function openFromOutside(
  findDestination: () => Promise<Destination | undefined>,
  goToConversation: (conversation: ConversationRecord) => void,
): Promise<void> {
  const isNewest = takeTurn();
  try {
    const destination = await findDestination();
    if (!destination || !isNewest()) return;
    if (!(await store.dispatch(enterWorkspace(destination.tenantId)))) return;

    const session = sessionId(store.getState());
    const [conversation, isLoaded] = await Promise.all([destination.load(), workspaceLoaded()]);
    if (!isLoaded || !isNewest() || sessionId(store.getState()) !== session) return;
    if (conversation) goToConversation(conversation);
    else renderErrorToast({ description: CONVO_DOESNT_EXIST });
  } catch (failure) {
    console.log("The conversation was not opened", failure);
  } finally {
    if (isNewest()) store.dispatch(setDeepLinkLoading({ loading: false }));
    store.dispatch(releaseTabs());
  }
}

/** Right after a sign-in there are no agents and channels yet to draw a conversation with. */
function workspaceLoaded(): Promise<boolean> {
  return new Promise((resolve) => {
    const look = () => {
      const state = store.getState();
      const phase = homePhase({ ...state, system: { ...state.system, loading: false } });
      if (phase === "loading" && state.auth.token) return;
      stopLooking();
      resolve(phase === "ready");
    };
    const stopLooking = store.subscribe(look);
    look();
  });
}
