/*
 * Lets an agent go away or stop live channels or tickets, and passes the change to
 * saveAvailability. The switches show what the store holds, not a local copy. In "v2" a change
 * that takes the agent away from work first opens the offline dialog, and its answer decides
 * whether conversations are reassigned; other changes are saved at once. Until the agent is known,
 * a spinner or a failure stands in place of the switches.
 */
import { useState } from "react";
import {
  AWAY_MODE,
  CAN_ACCEPT_LIVE_CHANNELS,
  CAN_ACCEPT_TICKET_CHANNELS,
} from "@/foundation/constants";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { isAgentKnown } from "@/store/session/agent";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { OfflineModal, Switch } from "../kit";
import { saveAvailability } from "./saveAvailability";

type AvailabilityKey =
  typeof AWAY_MODE | typeof CAN_ACCEPT_LIVE_CHANNELS | typeof CAN_ACCEPT_TICKET_CHANNELS;

/** The switches with which an agent goes away or stops a kind of channel, as rows of a card. */
export function AvailabilitySection() {
  const dispatch = useAppDispatch();
  const isKnown = useAppSelector(isAgentKnown);
  const agent = useAppSelector(({ auth }) => auth.currentUser);
  const workspace = useAppSelector(({ auth }) => auth.currentTenant);
  // A workspace without a version counts as "v2", so it gets the dialog and the channel switches.
  const workloadManagementVersion = workspace.workloadManagementVersion ?? "v2";
  // Away mode that is not set counts as available; only an explicit true means away.
  const isAvailable = agent.awayMode !== true;
  // The channel switches need all three: "v2", an agent who is not away, and an assignment type
  // other than "MANUAL". Missing assignment settings pass the last test.
  const choosesChannels =
    workloadManagementVersion === "v2" &&
    isAvailable &&
    workspace.assignmentSettings?.type !== "MANUAL";
  /** The switch that waits for the dialog's answer. */
  const [pendingKey, setPendingKey] = useState<AvailabilityKey>(AWAY_MODE);
  const [showOfflineModal, setShowOfflineModal] = useState(false);

  const save = (key: AvailabilityKey, value: boolean, shouldReassignConversations = false) =>
    dispatch(
      saveAvailability({
        [key]: value,
        shouldReassignConversations,
        workloadManagementVersion,
      }),
    );
  const changeAvailability = (key: AvailabilityKey, value: boolean) => {
    // Away mode is the inverse of the channel flags: true takes the agent away there, false does
    // so for a channel. AWAY_MODE with true gives true === true, live channels with false gives
    // false === false, so both ask first; live channels with true gives true === false and is
    // saved directly.
    const takesAway = value === (key === AWAY_MODE);
    if (workloadManagementVersion !== "v2" || !takesAway) return save(key, value);
    // Only the key has to be kept, since the value follows from it once the dialog answers.
    // Nothing is dispatched until then.
    setPendingKey(key);
    setShowOfflineModal(true);
  };

  // Must stay below the hooks above, which have to run in the same order on every render.
  if (!isKnown) return <UnknownAvailability />;
  return (
    <>
      <Switch
        heading="Available"
        isChecked={isAvailable}
        onToggle={(isOn) => changeAvailability(AWAY_MODE, !isOn)}
      />
      {choosesChannels && (
        <>
          <Switch
            heading="Accept live channels"
            isChecked={agent.canAcceptLiveChannels === true}
            onToggle={(isOn) => changeAvailability(CAN_ACCEPT_LIVE_CHANNELS, isOn)}
          />
          <Switch
            heading="Accept tickets"
            isChecked={agent.canAcceptTicketChannels === true}
            onToggle={(isOn) => changeAvailability(CAN_ACCEPT_TICKET_CHANNELS, isOn)}
          />
        </>
      )}
      <OfflineModal
        showOfflineModal={showOfflineModal}
        setShowOfflineModal={setShowOfflineModal}
        handleDialogAction={({ shouldReassignConversations }) => {
          // Only changes that take away get here, so the value is true for away mode and false for
          // a channel.
          save(pendingKey, pendingKey === AWAY_MODE, shouldReassignConversations);
          setShowOfflineModal(false);
        }}
      />
    </>
  );
}

/** No switch stands as if it were known: a tap would go by what is not there. */
function UnknownAvailability() {
  const { hasFailed } = useStartupLoad(({ auth }) => auth.getCurrentUser);
  return hasFailed ? <LoadFailure what="Your availability" /> : <Spinner />;
}
