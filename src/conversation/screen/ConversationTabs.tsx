/*
 * Keeps the chat mounted and lays the forms and the profile over it as opaque panels. A press runs
 * through `jumpTo`, which adds the tab to `opened` and makes it `current`. `Panels` mounts what is
 * in `opened`, a little later than the press, and hides what is not `current`. Nothing is taken
 * out of `opened`, so a panel that is built stays for as long as this component does.
 */
import { useDeferredValue, useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { CustomerProfile } from "@/customer/CustomerProfile";
import { callOffOpening } from "@/customer/conversations/usePushConversation";
import { useKnowledgeBase } from "@/customer/knowledge/useKnowledgeBase";
import { colors } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { useAppDispatch } from "@/store/hooks";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { WidgetsLoader } from "@/timeline/MessageList";
import { ConversationTab } from "../details/ConversationTab";
import { useHasForms } from "../details/useDetails";
import type { OpenConversation } from "../openConversation";
import { ChatTab } from "./ChatTab";
import { ConversationTabBar, type TabKey } from "./ConversationTabBar";

/** The other tabs lie over the chat, which keeps its place and what is being written. */
export function ConversationTabs({ conversation }: { conversation: OpenConversation }) {
  const dispatch = useAppDispatch();
  // Takes away the bar alone. `current` is kept, so the same tab is shown when the bar returns.
  const isFull = useObservable(conversation, (state) => state.isFull);
  const hasForms = useHasForms(conversation);
  const [current, setCurrent] = useState<TabKey>("chat");
  // Built when first shown, and kept: a half-filled form outlives a look at the chat.
  const [opened, setOpened] = useState<ReadonlySet<TabKey>>(new Set());
  // The covered chat is still laid out under the panel, so it has to be hidden from screen readers
  // separately.
  const isChat = current === "chat";

  const jumpTo = (tab: TabKey) => {
    // Runs at each press of a panel's tab, also of the one that is showing. A return to the chat
    // leaves the editor as it is.
    if (tab !== "chat") {
      dispatch(blurEditorAction());
      retryFailedWidgets();
    }
    // A copy, because React skips an update that gives it the same object. "chat" gets in as well:
    // pressing it first makes the set {chat}, which mounts `Panels` with nothing to draw.
    setOpened((before) => new Set(before).add(tab));
    setCurrent(tab);
    callOffOpening();
  };
  const tabs: TabKey[] = hasForms ? ["chat", "forms", "profile"] : ["chat", "profile"];
  return (
    <>
      {!isFull && <ConversationTabBar tabs={tabs} current={current} jumpTo={jumpTo} />}
      <View style={styles.fill}>
        <View aria-hidden={!isChat} style={styles.fill}>
          <ChatTab conversation={conversation} isCovered={!isChat} />
        </View>
        {opened.size > 0 && (
          <Panels conversation={conversation} opened={opened} current={current} />
        )}
      </View>
    </>
  );
}

interface PanelsProps {
  conversation: OpenConversation;
  opened: ReadonlySet<TabKey>;
  current: TabKey;
}

/**
 * What the deferred value is in the first render of `Panels`. With `opened` {forms} that render
 * has `built` empty and shows the loader; a second one in the background has {forms} and builds
 * the column.
 */
const NOTHING_BUILT: PanelsProps["opened"] = new Set();
/**
 * The undefined text for the chat is what keeps the loader from covering it.
 */
const LOADING = { chat: undefined, forms: "Loading forms...", profile: "Loading widgets..." };

/** The tabs beside the chat, which share the knowledge base. */
function Panels({ conversation, opened, current }: PanelsProps) {
  // A column of widgets takes a phone a moment, in which the tap must not seem lost.
  const built = useDeferredValue(opened, NOTHING_BUILT);
  const record = useObservable(conversation, (state) => state.conversationDetails);
  const { knowledgeBase, order } = conversation;
  const topicsData = useKnowledgeBase({ knowledgeBase, order, conversationDetails: record });
  return (
    <>
      {LOADING[current] && !built.has(current) && (
        <View style={styles.cover}>
          <WidgetsLoader loaderText={LOADING[current]} />
        </View>
      )}
      {built.has("forms") && (
        <ScrollView style={[styles.cover, current !== "forms" && styles.hidden]}>
          <ConversationTab conversation={conversation} topicsData={topicsData} />
        </ScrollView>
      )}
      {built.has("profile") && (
        <View style={[styles.cover, current !== "profile" && styles.hidden]}>
          <CustomerProfile conversationDetails={record} topicsData={topicsData} />
        </View>
      )}
    </>
  );
}

/**
 * `hidden` leaves a panel mounted, and with it the state inside. `cover` needs its background, or
 * the chat would show through.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { display: "none" },
  cover: { ...StyleSheet.absoluteFill, backgroundColor: colors.background },
});
