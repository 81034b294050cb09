import type { RouteProp } from "@react-navigation/native";
import { useState } from "react";
import { StyleSheet } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import type { HomeRoutes } from "@/foundation/navigation/routes";
import { colors } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { AnimatedLoader } from "@/foundation/ui/loaders/AnimatedLoader";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { homePhase } from "@/store/startup/homePhase";
import { useCreateDrafts } from "./reply/useCreateDrafts";
import { ActionsTray } from "./screen/ActionsTray";
import { ConversationHeader } from "./screen/ConversationHeader";
import { ConversationTabs } from "./screen/ConversationTabs";
import { MoreOptionsSheet } from "./screen/MoreOptionsSheet";
import { useOpenConversation } from "./useOpenConversation";

export function ConversationScreen({ route }: { route: RouteProp<HomeRoutes, "Conversation"> }) {
  const dispatch = useAppDispatch();
  useCreateDrafts();
  const conversation = useOpenConversation(route.params);
  const isFull = useObservable(conversation, (state) => state.isFull);
  const isReady = useAppSelector((state) => homePhase(state) === "ready");
  const [areOptionsOpen, setOptionsOpen] = useState(false);

  const openMoreOptionsModal = () => {
    dispatch(blurEditorAction());
    setOptionsOpen(true);
  };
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
