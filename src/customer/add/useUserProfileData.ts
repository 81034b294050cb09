/*
 * Leads from a customer's profile to a conversation by e-mail or SMS. A pressed channel goes
 * through start, which checks the SMS integration, the address or number, and whether the open
 * conversations are known. Then the agent is offered those conversations, or is taken straight to
 * a new one where there are none. A press that comes too early is kept in waiting until loading
 * ends. The customer belongs to the caller and is changed through setCreator.
 */
import { useEffect, useState } from "react";
import {
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_TWILIO_SMS,
  channelsObject,
} from "@/foundation/constants";
import { navigate } from "@/foundation/navigation/navigationRef";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { PersonRecord } from "@/foundation/records/person";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { countOverlays } from "@/foundation/ui/overlays/overlays";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { useAppDispatch } from "@/store/hooks";
import { useLiveEvents } from "@/store/live/liveEvents";
import { getCreatorProperties } from "@/store/properties/propertyCaches";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { smsLoad, useGetSmsIntegrations } from "@/store/workspace/integrations";
import { ownerOf, saveAttribute } from "../attributes/editor/saveAttribute";
import { useGetConversations } from "../conversations/useGetConversations";
import { callOffOpening, usePushConversation } from "../conversations/usePushConversation";
import { afterChange } from "./newCustomer";
import { useContactFields } from "./useContactFields";

/** The sheet around the form and the profile. */
export interface AddCustomerModalData {
  /** Hides the keyboard too. */
  handleCloseModalPress: () => void;
}

interface UserProfileInput {
  creator: Partial<PersonRecord>;
  /**
   * Takes a function, so that a live change builds on the newest record and not on that of an
   * older render.
   */
  setCreator: (change: (before: Partial<PersonRecord>) => Partial<PersonRecord>) => void;
  addCustomerModalData: AddCustomerModalData;
}

type Channel = typeof CONVERSATION_TYPE_EMAIL | typeof CONVERSATION_TYPE_TWILIO_SMS;

/** What each channel needs to know of the customer. */
const NEEDS = {
  [CONVERSATION_TYPE_EMAIL]: {
    name: "email",
    missing: "Email Id not available. Please update user profile.",
  },
  [CONVERSATION_TYPE_TWILIO_SMS]: {
    name: "phone",
    missing: "Phone number not available. Please update user profile",
  },
} as const satisfies Record<Channel, object>;

/** The profile of a customer who was just added or found, and the ways from there to a conversation. */
export function useUserProfileData({
  creator,
  setCreator,
  addCustomerModalData,
}: UserProfileInput) {
  const { id = "", type } = creator;
  const dispatch = useAppDispatch();
  const { outboundSmsEnabled } = useGetSmsIntegrations();
  const numbers = useStartupLoad(smsLoad);
  const {
    list: openConversations,
    loading: isLoadingConversations,
    hasFailed: areConversationsUnknown,
  } = useGetConversations(creator);
  // These belong to the dialog for missing data and start without saved texts, unlike those of the
  // form.
  const fields = useContactFields();
  // A conversation must go to the address that the profile shows by now.
  useLiveEvents({ UPDATE_LEAD: (change) => setCreator(afterChange(change)) });

  // The channel pressed last. It outlasts waiting and incomplete, because the dialog of open
  // conversations still needs it for its label and for a new conversation.
  const [channel, setChannel] = useState<Channel>();
  /** The channel whose dialog for the missing address or number is open. */
  const [incomplete, setIncomplete] = useState<Channel>();
  const missingIntegrationModalData = useModalStates();
  const openConversationsModalData = useModalStates();

  const leave = () => {
    openConversationsModalData.closeModal();
    addCustomerModalData.handleCloseModalPress();
  };
  // Hands over the record of this render, with the live changes that have reached it.
  const compose = (currentChannel: Channel | undefined) => {
    leave();
    navigate("Compose", { currentChannel, selectedItem: creator });
  };
  // Reached only once the conversations are known, so an empty list means that there are none.
  const offerOpenConversations = (pressed: Channel) => {
    if (openConversations.length) openConversationsModalData.openModal();
    else compose(pressed);
  };

  /** A channel that waits for the open conversations, and how many layers lay over the screen then. */
  const [waiting, setWaiting] = useState<{ channel: Channel; overlays: number }>();
  // Goes on with a waiting press when loading ends. Clearing the state first does no harm, as
  // waiting still holds the value of this render. With one layer open at the press and two by now,
  // nothing is opened; with one or none it goes on.
  useOnChange(isLoadingConversations, () => {
    if (isLoadingConversations) return;
    setWaiting(undefined);
    if (areConversationsUnknown) {
      if (waiting) renderErrorToast();
      return;
    }
    // Not over what the agent has opened meanwhile.
    if (waiting && countOverlays() <= waiting.overlays) offerOpenConversations(waiting.channel);
  });
  // The order counts: the integration comes before the number, so nobody is asked for a number
  // that could not be used yet. A new press also replaces one that still waits.
  const start = (pressed: Channel) => {
    setChannel(pressed);
    setWaiting(undefined);
    const { name, missing } = NEEDS[pressed];
    if (pressed === CONVERSATION_TYPE_TWILIO_SMS && !outboundSmsEnabled) {
      // While the integrations are loading or have failed to load, outboundSmsEnabled proves
      // nothing, so the dialog about a missing integration is held back.
      if (numbers.isLoading || numbers.hasFailed) {
        renderErrorToast();
        retryFailedWidgets();
      } else missingIntegrationModalData.openModal();
    } else if (!creator[name]) {
      // An empty string counts as missing too.
      renderErrorToast({ description: missing });
      setIncomplete(pressed);
    } else if (isLoadingConversations || areConversationsUnknown) {
      // A failed load is treated like a running one: the press waits, and the retry is to bring
      // the list.
      setWaiting({ channel: pressed, overlays: countOverlays() });
      retryFailedWidgets();
    } else offerOpenConversations(pressed);
  };

  const isEmail = channel === CONVERSATION_TYPE_EMAIL;
  // With the customer and the kind in the key, saving an e-mail does not block saving a phone
  // number, while a second press on the same save is held off.
  const task = `add a missing ${isEmail ? "email" : "phone"} to ${id}`;
  const updateUserProperty = async () => {
    const isValid = isEmail ? fields.isEmailInputValid : fields.isPhoneInputValid;
    fields.setShowEmailError(isEmail && !isValid);
    fields.setShowPhoneError(!isEmail && !isValid);
    if (!isValid) return;
    // The number is saved complete with its calling code, not as it was typed.
    const property = isEmail
      ? { name: "email", value: fields.emailInput }
      : { name: "phone", value: fields.completeNumber };
    await unlessRunning(task, async () => {
      try {
        await dispatch(saveAttribute(ownerOf({}, {}, creator), property));
      } catch {
        renderErrorToast();
        // Leaves before setIncomplete, so the dialog stays open with its input for another try.
        return;
      }
      // Awaited before the dialog closes, so loading lasts until the properties are fetched.
      await dispatch(getCreatorProperties({ id, type }));
      // A save that ends late leaves the dialog of the other channel alone.
      setIncomplete((open) => (open === channel ? undefined : open));
    });
  };

  const pushConversation = usePushConversation(creator, leave);
  // Whoever leaves the profile has turned to something else.
  useEffect(() => callOffOpening, []);
  return {
    onPressEmail: () => start(CONVERSATION_TYPE_EMAIL),
    onPressSms: () => start(CONVERSATION_TYPE_TWILIO_SMS),
    /** Shows itself busy: it goes on as soon as the open conversations are known. */
    waitingChannel: waiting?.channel,
    isEmail,
    isSms: channel === CONVERSATION_TYPE_TWILIO_SMS,
    channelDisplayName: channel && channelsObject[channel]?.label,

    incompleteInfoModalData: {
      isModalOpen: incomplete !== undefined,
      closeModal: () => setIncomplete(undefined),
    },
    modalHeader: "Add missing data",
    ...fields,
    updateUserProperty,
    loading: useObservable(runningTasks, (tasks) => tasks.has(task)),

    missingIntegrationModalData,
    openConversations,
    openConversationsModalData: {
      ...openConversationsModalData,
      // Closing by hand also calls off a conversation that is being opened. The function leave
      // uses the inner closeModal and calls nothing off.
      closeModal() {
        callOffOpening();
        openConversationsModalData.closeModal();
      },
    },
    // The channel is set by then, because start sets it before this dialog can open.
    goToComposeNewConversation: () => compose(channel),
    // This id is the conversation's and hides the customer's from above.
    onPressSingleConversation: ({ id }: ConversationRecord) => void pushConversation(id),
  };
}
