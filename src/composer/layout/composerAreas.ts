import { isAddressedChannel, isReviewChannel } from "../channels";
import type { ComposerHost } from "../composerHost";

type Situation = Pick<
  ComposerHost,
  | "currentChannel"
  | "isNewConversation"
  | "isFull"
  | "isFocused"
  | "holdKeyboardHeight"
  | "isPlusTrayOpen"
  | "isActionsTrayOpen"
>;

export type ComposerAreas = ReturnType<typeof composerAreas>;

/** Which parts of the composer show. */
export function composerAreas(situation: Situation) {
  const { currentChannel, isFull, isNewConversation: isNew = false } = situation;
  // A full composer has no header to leave it by, so it keeps its own controls without the keyboard.
  const isExpanded = situation.isFocused || situation.holdKeyboardHeight || isFull;
  const isAddressed = isAddressedChannel(currentChannel);
  const grabBar = isExpanded && !isNew;
  const bar = isExpanded || isNew || situation.isPlusTrayOpen || situation.isActionsTrayOpen;
  return {
    grabBar,
    publishQuestion: grabBar && isReviewChannel(currentChannel),
    to: grabBar && isAddressed,
    copies: (isFull || isNew) && isAddressed,
    senderAndSubject: isFull && (isAddressed || isNew),
    plusButton: !bar,
    /** The warning about properties, the quick actions and the files. */
    extras: isExpanded,
    bar,
  };
}
