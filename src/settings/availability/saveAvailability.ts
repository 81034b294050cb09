import type { AuthToken } from "@/foundation/records/session";
import { isSameValue } from "@/foundation/takeNewer";
import { renderErrorToast } from "@/foundation/toasts";
import { ConversationProperties } from "@/services/models/conversationProperties";
import { type Availability, fetchDetails, saveAwayModeDetails } from "@/services/session/account";
import { sessionId } from "@/store/asyncAction";
import { Socket } from "@/store/live/socket";
import { SocketEvents } from "@/store/live/socketEvents";
import { agentOf } from "@/store/session/agent";
import { getCurrentUser, modifyCurrentUser } from "@/store/session/workspaceData";
import type { Thunk } from "@/store/store";
import { type AvailabilityChange, statusNotice, storedFlags } from "./availabilityChange";

/** The changes of one session. They are sent in turn, so that the last one holds. */
interface Queue {
  session: string;
  lastTurn: Promise<void>;
  /** What the service has, as far as the app knows. */
  stored: Availability;
  /** What it has not answered yet, the newest last. */
  unanswered: Availability[];
}

let queue: Queue = { session: "", lastTurn: Promise.resolve(), stored: {}, unanswered: [] };

/** The agent's switches move at once, and go back where the service does not take the change. */
export const saveAvailability =
  (change: AvailabilityChange): Thunk<Promise<void>> =>
  (dispatch, getState) => {
    const { awayMode, canAcceptLiveChannels, canAcceptTicketChannels } =
      getState().auth.currentUser;
    const session = sessionId(getState());
    if (queue.session !== session) {
      queue = { session, lastTurn: Promise.resolve(), stored: {}, unanswered: [] };
    }
    const mine = queue;
    if (!mine.unanswered.length) {
      mine.stored = { awayMode, canAcceptLiveChannels, canAcceptTicketChannels };
    }
    const { shouldReassignConversations, workloadManagementVersion, ...flag } = change;
    mine.unanswered.push(flag);
    dispatch(modifyCurrentUser(flag));
    mine.lastTurn = mine.lastTurn.then(() => dispatch(send(change, mine)));
    return mine.lastTurn;
  };

const send =
  (change: AvailabilityChange, { session, stored, unanswered }: Queue): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isCurrent = () => sessionId(getState()) === session;
    const flags = storedFlags(change);
    const isStored = isCurrent() && (await isTaken(flags, agentOf(getState())));
    unanswered.shift();
    if (!isCurrent()) return;

    if (isStored) Object.assign(stored, flags);
    dispatch(modifyCurrentUser(Object.assign({}, isStored ? flags : stored, ...unanswered)));
    if (!isStored) {
      renderErrorToast();
      // The service may have taken it all the same.
      if (!unanswered.length) dispatch(getCurrentUser());
      return;
    }

    const { awayMode } = change;
    const { operatorId, tenantId } = agentOf(getState());
    Socket.emit(SocketEvents.OTHER_DATA_UPDATE_EVENTS, {
      type: "AWAY_MODE_UPDATED",
      data: { awayMode },
    });
    Socket.emit(SocketEvents.AGENT_PROPERTIES_UPDATED, { awayMode, agentId: operatorId });
    const notice = statusNotice(change, { operatorId, tenantId });
    if (!notice) return;
    await ConversationProperties.unassignConverastionsOnLogout(notice).catch(() => {
      if (isCurrent()) renderErrorToast();
    });
  };

async function isTaken(flags: Availability, agent: AuthToken): Promise<boolean> {
  const { operatorId, operatorEmail, operatorRole } = agent;
  try {
    await saveAwayModeDetails(operatorId, {
      ...flags,
      userEmail: operatorEmail,
      role: operatorRole,
    });
    return true;
  } catch {
    // Perhaps only the answer got lost. Then the rest must follow, or nobody takes the conversations over.
    const answer = await fetchDetails(operatorId).catch(() => undefined);
    const record: Availability | undefined = answer?.data.data;
    return record !== undefined && isSameValue({ ...record, ...flags }, record);
  }
}
