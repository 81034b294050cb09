import type { useGoToConversation } from "@/customer/conversations/useGoToConversation";
import { CONVO_DOESNT_EXIST } from "@/foundation/constants";
import { screenOverTabs } from "@/foundation/navigation/navigationRef";
import { createTurns } from "@/foundation/newestRequest";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import { sessionId } from "@/store/asyncAction";
import { askForNewestMessages } from "@/store/conversations/newestMessages";
import { setDeepLinkLoading } from "@/store/screens/deepLinkSlice";
import { homePhase } from "@/store/startup/homePhase";
import { enterWorkspace, releaseTabs } from "@/store/startup/switchWorkspace";
import { store } from "@/store/store";
import { closeMedia } from "@/timeline/media/shownMedia";

/** The conversation that a link or a notification stands for. */
export interface Destination {
  /** Without it, the workspace of the session. */
  tenantId?: string;
  /** Where it is known, the conversation's messages come along with its record. */
  id?: string;
  /** Called in that workspace, which may still be loading. */
  load(): Promise<ConversationRecord | null | undefined>;
}

const takeTurn = createTurns();

/**
 * The one way from a link or a notification to its conversation, through a switch of the workspace
 * where that is needed. Of several that are under way, the one that the agent pressed last opens. None
 * closes what they have turned to meanwhile: whoever puts the loading dialog away no longer waits.
 */
export async function openFromOutside(
  findDestination: () => Promise<Destination | undefined>,
  goToConversation: ReturnType<typeof useGoToConversation>,
): Promise<void> {
  const isNewest = takeTurn();
  const openBefore = screenOverTabs();
  store.dispatch(setDeepLinkLoading({ loading: true }));
  try {
    // An earlier switch ends first: only a later one is the agent's own.
    await store.dispatch(enterWorkspace(undefined));
    let session = sessionId(store.getState());
    const isWanted = () =>
      isNewest() &&
      store.getState().deepLink.loading &&
      sessionId(store.getState()) === session &&
      [openBefore, undefined].includes(screenOverTabs());
    const destination = await findDestination();
    if (!destination || !isWanted()) return;
    let asked: ReturnType<Destination["load"]> | undefined;
    const ask = () => {
      asked = destination.load();
      // Its failure is told of below.
      asked.catch(() => {});
    };
    if (!(await store.dispatch(enterWorkspace(destination.tenantId, ask, isWanted)))) return;
    session = sessionId(store.getState());
    // They need not wait for the conversation.
    store.dispatch(releaseTabs());
    if (!(await workspaceLoaded())) return;
    const firstPage = destination.id ? askForNewestMessages(destination.id) : undefined;
    const conversation = await asked?.catch((failure) => {
      if (isWanted()) renderErrorToast();
      throw failure;
    });
    if (!isWanted()) return;
    if (conversation) {
      // A picture of the last customer's would hide it.
      closeMedia();
      goToConversation(conversation, { firstPage });
    } else renderErrorToast({ description: CONVO_DOESNT_EXIST });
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
