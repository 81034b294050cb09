import { TYPE_USER } from "@/foundation/constants";
import { capitalize, isBlocked } from "@/foundation/people";
import type { CreatorRecord } from "@/foundation/records/conversation";
import type { ChatItem } from "@/foundation/records/message";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { showAlert } from "@/platform/alert";
import { isAnswerLost, RequestFailure } from "@/services/http/transport";
import { unanswered } from "@/services/http/unanswered";
import { Channels } from "@/services/models/channels";
import { Cookie } from "@/services/models/cookie";
import { SourcePerson } from "@/services/models/sourcePerson";
import { currentCreator } from "@/store/properties/creator";
import {
  fetchCurrentConversationProperties,
  updateCreatorProperty,
} from "@/store/properties/propertyCaches";
import type { AppDispatch, RootState, Thunk } from "@/store/store";

const QUESTIONS = {
  block:
    "Are you sure you want to block this user? Blocking will prevent them from viewing and interacting with your profile completely. This action is reversible.",
  unblock:
    "Are you sure you want to unblock this user? They will be able to view and interact with your profile again.",
};
type Verb = keyof typeof QUESTIONS;

const TOO_SOON =
  "This user was recently blocked and cannot be blocked again. Please try again later.";

/** One for all comments of a conversation: it is their author who is blocked. */
export const blockTask = ({ conversationDetails }: ChatItem) =>
  `block the customer of ${conversationDetails?.id}`;

const creatorOf = (state: RootState, { conversationDetails }: ChatItem): CreatorRecord =>
  conversationDetails ? currentCreator(conversationDetails, state) : {};

export const isAuthorBlocked = (state: RootState, item: ChatItem): boolean =>
  isBlocked(creatorOf(state, item));

export const promptBlockUnblock =
  (item: ChatItem): Thunk =>
  (dispatch, getState) => {
    const verb = isAuthorBlocked(getState(), item) ? "unblock" : "block";
    const onPress = () =>
      unlessRunning(blockTask(item), () =>
        changeBlock(verb, item, creatorOf(getState(), item), dispatch),
      ).catch((failure) =>
        tellFailure(failure instanceof RequestFailure ? failure.response?.status : undefined),
      );
    showAlert(
      `${capitalize(verb)} user`,
      QUESTIONS[verb],
      [
        { text: "Cancel", style: "cancel" },
        { text: capitalize(verb), onPress },
      ],
      { cancelable: false },
    );
  };

async function changeBlock(
  verb: Verb,
  { conversationDetails: conversation, otherDetails }: ChatItem,
  { id, type, appClientId }: CreatorRecord,
  dispatch: AppDispatch,
): Promise<void> {
  if (!id || !conversation?.email) return;
  if (!otherDetails?.from) return tellFailure();
  const user = { channelId: conversation.email, userId: otherDetails.from };
  // Until the helpdesk has learned of a block: Facebook refuses to block again, and the comments would
  // never offer to unblock.
  const task = `block ${user.userId}`;
  const wasAsked = await unanswered.get(task);
  await unanswered.set(task, verb === "block" || undefined);
  const request =
    verb === "block" ? Channels.facebookBlockUser(user) : Channels.facebookUnblockUser(user);
  const { status } = await request.catch(async (failure) => {
    // What was refused has changed nothing: the next refusal must not pass for this block.
    if (!isAnswerLost(failure)) await unanswered.set(task, wasAsked);
    throw failure;
  });
  // It refuses also where somebody has unblocked them since: only a block that was asked for from here
  // and never noted is known to hold.
  if (status !== 200 && !wasAsked) {
    await unanswered.set(task, undefined);
    return tellFailure(status);
  }

  const property = { name: "blocked", value: verb === "block" };
  if (type === TYPE_USER) await SourcePerson.updateProperty({ id, property, appClientId });
  else await Cookie.updateProperty({ id, property });
  dispatch(updateCreatorProperty({ creatorId: id, ...property }));
  await dispatch(fetchCurrentConversationProperties({ id: conversation.id })).unwrap();
  await unanswered.set(task, undefined);
  renderSuccessToast({ description: `User ${capitalize(verb)}ed successfully.` });
}

/** Facebook refuses to block somebody again within 48 hours. */
function tellFailure(status?: number): void {
  renderErrorToast({ description: status === 400 ? TOO_SOON : undefined });
}
