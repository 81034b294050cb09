import { getActivityParticipants } from "@/foundation/people";
import { useAppSelector } from "../hooks";

/** Whether one of a customer's ids, a person's or a visitor's, is online. */
export function useIsUserOnline(...ids: (string | undefined)[]): boolean {
  return useAppSelector(({ cookieOnlineStatus: { onlineStatus } }) =>
    ids.some((id) => id && onlineStatus[id]),
  );
}

/** The colleagues who have a conversation open. */
export function useViewingInfo(conversationId: string) {
  const viewers = useAppSelector(
    ({ operatorViewing }) => operatorViewing.conversations[conversationId],
  );
  return {
    showViewingIndicator: Boolean(viewers?.length),
    viewingParticipants: getActivityParticipants(viewers),
  };
}

/** The colleagues who write in a conversation. */
export function useTypingInfo(conversationId: string) {
  const typists = useAppSelector(
    ({ operatorTyping }) => operatorTyping.typingOperators[conversationId],
  );
  return {
    showTypingIndicator: Boolean(typists?.length),
    typingParticipants: getActivityParticipants(typists),
  };
}
