/*
 * Shows the screen for a first message to a customer. It makes one draft conversation when it
 * mounts, fills in the recipient's data, and hands the draft to the editor, which sends it.
 * Whether a conversation is being begun is read from the running tasks shared across screens, so a
 * sending started on an earlier screen counts here too.
 */
import type { StackScreenProps } from "@react-navigation/stack";
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useStore } from "react-redux";
import { OpenConversation } from "@/conversation/openConversation";
import { useLastOrderTokens } from "@/conversation/useLastOrder";
import { CONVERSATION_TYPE_EMAIL } from "@/foundation/constants";
import type { ComposeParams, RootRoutes } from "@/foundation/navigation/routes";
import { colors } from "@/foundation/theme/tokens";
import { ContainerHeader } from "@/foundation/ui/ContainerHeader";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { runningTasks } from "@/foundation/unlessRunning";
import { NEW_CONVERSATION_ID } from "@/store/editor/drafts";
import { agentOf } from "@/store/session/agent";
import type { RootState, StoreApi } from "@/store/store";
import { ComposeEditor } from "./ComposeEditor";
import { loadRecipient, recipientOfLeft } from "./leftMessage";
import { BEGINNING } from "./sendFirstMessage";

/** Where an agent writes to a customer first. */
export function Compose({ route, navigation }: StackScreenProps<RootRoutes, "Compose">) {
  const { params = {} } = route;
  const store = useStore<RootState>();
  // Made in the initialiser, so that renders keep the same draft; later changes of the params do
  // not reach it.
  const [draft] = useState(() => draftFor(params, store));
  useRecipientData(draft);

  const isBeginning = useObservable(runningTasks, (tasks) => tasks.has(BEGINNING));
  const [isDismissed, setIsDismissed] = useState(false);
  // Dismissing the loader holds for the current sending only. Resetting it here lets the next one
  // show the loader again.
  if (isDismissed && !isBeginning) setIsDismissed(false);
  // What an earlier screen is still sending stands in the draft, and must not be sent from here too.
  const [isHeldUp, setIsHeldUp] = useState(isBeginning);
  // Released once and not set again: the editor stays mounted while this screen's own message is
  // being sent.
  if (isHeldUp && !isBeginning) setIsHeldUp(false);
  const { top } = useSafeAreaInsets();
  // When the editor is done, the screen goes back only if it is still focused; otherwise the agent
  // has moved on and another screen would be closed.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <ContainerHeader
        leftButtonText="Cancel"
        leftButtonOnPress={navigation.goBack}
        headerText="New Message"
      />
      {!isHeldUp && (
        <ComposeEditor
          draft={draft}
          params={params}
          onDone={() => navigation.isFocused() && navigation.goBack()}
        />
      )}
      <VMLoader isLoading={isBeginning && !isDismissed} setisLoading={() => setIsDismissed(true)} />
    </View>
  );
}

/** Stands for the conversation while it is written. The agent's own, or a plain agent could not write. */
function draftFor(
  { selectedItem, currentChannel = CONVERSATION_TYPE_EMAIL }: ComposeParams,
  store: StoreApi,
): OpenConversation {
  const { operatorId: assignee } = agentOf(store.getState());
  // A recipient chosen by the caller comes before the one whose message was left unfinished. With
  // neither, the creator has no id and no data is loaded for it.
  const creator = selectedItem ?? recipientOfLeft(store.getState()) ?? {};
  const draft = new OpenConversation({ id: NEW_CONVERSATION_ID, creator, assignee }, store);
  draft.set({ currentChannel });
  return draft;
}

/**
 * Loads again whenever another recipient is chosen, since the id is observed on the draft. A
 * failed load is ignored, and the message can still be written.
 */
function useRecipientData(draft: OpenConversation): void {
  const id = useObservable(draft, ({ conversationDetails }) => conversationDetails.creator?.id);
  useEffect(() => {
    if (id) loadRecipient(draft, id).catch(() => {});
  }, [id, draft]);
  useLastOrderTokens(draft);
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
});
