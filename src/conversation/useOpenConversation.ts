/*
 * Builds one `OpenConversation` for the screen, begins a visit to it as the screen first draws,
 * and ends that visit when the screen is removed or unmounts. Live events, the screen's focus and
 * the app's return to the foreground all lead to one check, which marks the conversation as read
 * if there is unread news and the agent has it in front. The `News` object holds that unread state
 * between the handlers and is changed in place, so it causes no drawing of its own.
 */
import { useNavigation } from "@react-navigation/native";
import { useEffect, useEffectEvent, useLayoutEffect, useState } from "react";
import { AppState } from "react-native";
import { useStore } from "react-redux";
import { MESSAGE_FROM_CUSTOMER } from "@/foundation/constants";
import { leaveConversation } from "@/foundation/navigation/conversationScreens";
import type { ConversationRouteParams } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { Conversation } from "@/services/models/conversation";
import { useAppDispatch } from "@/store/hooks";
import { useLiveEvents } from "@/store/live/liveEvents";
import type { RootState } from "@/store/store";
import { showChange } from "./changes/outcome";
import { handlersFor } from "./live/events";
import { News } from "./live/news";
import { beginVisit } from "./live/visit";
import { conversationInFront } from "./onScreen";
import { OpenConversation } from "./openConversation";
import { useLastOrderTokens } from "./useLastOrder";

/** The conversation of a route, loaded and kept current for as long as the screen shows it. */
export function useOpenConversation(
  record: ConversationRecord,
  params: ConversationRouteParams,
): OpenConversation {
  const { setconversationData, setConversationAsRead } = params;
  const { getState, subscribe } = useStore<RootState>();
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  // The initialiser runs once per mount. A later `record` doesn't replace the object, so another
  // conversation needs another mount.
  const [conversation] = useState(
    () => new OpenConversation(record, { dispatch, getState, setconversationData }),
  );

  // A handler from the route replaces the request entirely. Without one, the count turns 0 only
  // after the service has agreed; a failed request is swallowed and leaves the count as it was.
  const markAsRead = useEffectEvent((opened: OpenConversation) => {
    const { id } = opened;
    if (setConversationAsRead) return setConversationAsRead(id);
    Conversation.setAgentUnreadMessagesToZero({ id })
      .then(() => showChange(opened, { agentUnReadMessagesCount: 0 }))
      .catch(() => {});
  });
  /** What comes while the agent looks at it is read, and what came meanwhile when they look again. */
  const [news] = useState(() => new News());
  // Called after each piece of news and each return, so it must be cheap and bear repetition. The
  // news is marked before the request goes out, not when its answer comes.
  const readIfInFront = useEffectEvent(() => {
    if (!news.isUnread || AppState.currentState !== "active") return;
    if (conversationInFront() !== conversation) return;
    news.markRead();
    markAsRead(conversation);
  });
  useEffect(() => {
    const stopListening = navigation.addListener("focus", () => readIfInFront());
    const returning = AppState.addEventListener("change", () => readIfInFront());
    return () => {
      stopListening();
      returning.remove();
    };
  }, [navigation]);

  const hearLate = useEffectEvent(() => {
    news.arriveLate();
    readIfInFront();
  });
  const begin = useEffectEvent(() =>
    beginVisit(conversation, subscribe, params.firstPage, () => hearLate()),
  );
  // With the first drawing: the page that is under way lacks what happens from now on.
  useLayoutEffect(() => {
    const end = begin();
    // An ordinary leaving runs this twice, first at `beforeRemove` and then in the cleanup, so
    // both calls in it must bear repetition. The cleanup also covers an unmount without that
    // event.
    const endVisit = () => {
      end();
      leaveConversation(conversation.get().conversationDetails);
    };
    // Opening counts as reading, so this call asks neither `news` nor whether the app is active.
    markAsRead(conversation);
    // The screen slides out for a while yet, and the next one may have begun by then.
    const stopListening = navigation.addListener("beforeRemove", endVisit);
    return () => {
      stopListening();
      endVisit();
    };
  }, [conversation, navigation]);

  useLiveEvents(handlersFor(conversation));
  useLiveEvents({
    conversation_new_message_added({ conversationId, senderType }) {
      if (conversationId !== conversation.id || senderType !== MESSAGE_FROM_CUSTOMER) return;
      news.arrive();
      readIfInFront();
    },
    // An event without a count is taken as 0.
    AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION({ id, agentUnReadMessagesCount = 0 }) {
      if (id !== conversation.id) return;
      news.count(agentUnReadMessagesCount);
      readIfInFront();
    },
  });
  useLastOrderTokens(conversation);
  return conversation;
}
