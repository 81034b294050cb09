import { useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { returnName } from "@/foundation/people";
import { colors } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useAppDispatch } from "@/store/hooks";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import type { OpenConversation } from "../openConversation";
import { ChatTab } from "./ChatTab";
import { ConversationTab, useDetails } from "./ConversationTab";
import { ConversationTabBar, type TabKey } from "./ConversationTabBar";
import { FieldList } from "./FieldList";

/** The other tabs lie over the chat, which keeps its place and what is being written. */
export function ConversationTabs({ conversation }: { conversation: OpenConversation }) {
  const dispatch = useAppDispatch();
  const isFull = useObservable(conversation, (state) => state.isFull);
  // As at the opening: no tab comes or goes under the agent's thumb.
  const [hasForms] = useState(useDetails(conversation).eligibleForms.length > 0);
  const [current, setCurrent] = useState<TabKey>("chat");
  const isChat = current === "chat";

  const jumpTo = (tab: TabKey) => {
    if (tab !== "chat") dispatch(blurEditorAction());
    setCurrent(tab);
  };
  const tabs: TabKey[] = hasForms ? ["chat", "forms", "profile"] : ["chat", "profile"];
  return (
    <>
      {!isFull && <ConversationTabBar tabs={tabs} current={current} jumpTo={jumpTo} />}
      <View style={styles.fill}>
        <View aria-hidden={!isChat} style={styles.fill}>
          <ChatTab conversation={conversation} />
        </View>
        {!isChat && (
          <ScrollView key={current} style={styles.cover}>
            {current === "forms" ? (
              <ConversationTab conversation={conversation} />
            ) : (
              <CustomerProfile conversation={conversation} />
            )}
          </ScrollView>
        )}
      </View>
    </>
  );
}

function CustomerProfile({ conversation }: { conversation: OpenConversation }) {
  const creator = useObservable(conversation, (state) => state.conversationDetails.creator);
  const fields = [
    { name: "Email", value: creator?.email || "-" },
    { name: "Phone", value: creator?.phone || "-" },
  ];
  return <FieldList heading={returnName(creator)} fields={fields} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  cover: { ...StyleSheet.absoluteFill, backgroundColor: colors.background },
});
