/*
 * Shows one conversation as a page, or an empty page while the navigation hook reports it as
 * resting. The outer component keeps the record the page began with and lets the hook decide which
 * record and visit to show. The inner one opens that record and hands the resulting conversation
 * object to the header, tabs, tray and options sheet, which all work on this one object.
 */
import type { RouteProp } from "@react-navigation/native";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { useStore } from "react-redux";
import { useConversationPlace } from "@/foundation/navigation/conversationScreens";
import type { ConversationRouteParams, HomeRoutes } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { colors } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { AnimatedLoader } from "@/foundation/ui/loaders/AnimatedLoader";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { homePhase } from "@/store/startup/homePhase";
import type { RootState } from "@/store/store";
import { useCreateDrafts } from "./reply/useCreateDrafts";
import { ActionsTray } from "./screen/ActionsTray";
import { ConversationHeader } from "./screen/ConversationHeader";
import { ConversationTabs } from "./screen/ConversationTabs";
import { MoreOptionsSheet } from "./screen/MoreOptionsSheet";
import { useOpenConversation } from "./useOpenConversation";

export function ConversationScreen({ route }: { route: RouteProp<HomeRoutes, "Conversation"> }) {
  const { params = {} } = route;
  const { getState } = useStore<RootState>();
  // The initialiser runs on the first render only, so a later selection in the store does not swap
  // the record under an open page. Route data wins over the store; the empty id stays only where
  // the selection brings none.
  const [opened] = useState<ConversationRecord>(
    () =>
      params.conversationData ?? { id: "", ...getState().conversations.selectedConversationData },
  );
  const { record, isFirst, isResting } = useConversationPlace(opened);
  if (isResting) return <View style={styles.page} />;
  // The page that was asked for at the tap is an old one by the second visit.
  const firstPage = isFirst ? params.firstPage : undefined;
  // The later key wins in the spread, so from the second visit on firstPage is undefined even
  // though the route's params still hold it.
  return <Visit record={record} params={{ ...params, firstPage }} />;
}

interface VisitProps {
  record: ConversationRecord;
  params: ConversationRouteParams;
}

function Visit({ record, params }: VisitProps) {
  const dispatch = useAppDispatch();
  useCreateDrafts();
  const conversation = useOpenConversation(record, params);
  const isFull = useObservable(conversation, (state) => state.isFull);
  const isReady = useAppSelector((state) => homePhase(state) === "ready");
  const [areOptionsOpen, setOptionsOpen] = useState(false);

  const openMoreOptionsModal = () => {
    dispatch(blurEditorAction());
    setOptionsOpen(true);
  };
  // Returned after the hooks, so the conversation is opened even while the loader still shows.
  if (!isReady) return <AnimatedLoader />;
  return (
    <SafeAreaView edges={["top"]} style={styles.page}>
      {!isFull && (
        <ConversationHeader
          conversation={conversation}
          openMoreOptionsModal={openMoreOptionsModal}
        />
      )}
      <ConversationTabs conversation={conversation} />
      <ActionsTray conversation={conversation} />
      <MoreOptionsSheet
        conversation={conversation}
        isOpen={areOptionsOpen}
        onClose={() => setOptionsOpen(false)}
      />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
});
