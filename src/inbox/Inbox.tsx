import { useIsFocused } from "@react-navigation/native";
import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MfaInfoModal } from "@/auth/twoStep/MfaInfoModal";
import { type ConversationStatus, type InboxTab, OPEN } from "@/foundation/constants";
import { colors } from "@/foundation/theme/tokens";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { useAppSelector } from "@/store/hooks";
import { BulkActionsHeader } from "./actions/BulkActionsHeader";
import { useConversationMap } from "./conversationMap";
import { HeaderComponent } from "./header/HeaderComponent";
import { determineActiveTabInitialValue, listOfTab } from "./header/statusTabs";
import { OpenConversations } from "./list/OpenConversations";
import { useLiveInbox } from "./live/useLiveInbox";

/** The conversations of the selected view, a tab at a time. */
export function Inbox() {
  const { top } = useSafeAreaInsets();
  const map = useConversationMap();
  const [activeTab, setActiveTab] = useActiveTab();
  const view = useAppSelector(({ filters }) => filters.selectedView);
  const [statusTypeState, setStatusTypeState] = useState<ConversationStatus>(OPEN);
  const { status, tab } = listOfTab(activeTab, view, statusTypeState);
  useLiveInbox(map, status, tab);
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <UnderTheViews>
        <HeaderComponent
          activeTab={activeTab}
          setActiveTab={setActiveTab}
          statusTypeState={statusTypeState}
          setStatusTypeState={setStatusTypeState}
        />
        <OpenConversations key={`${status} ${tab}`} map={map} status={status} activeTab={tab} />
      </UnderTheViews>
      <BulkActionsHeader map={map} status={status} />
      <MfaInfoModal />
    </View>
  );
}

/** A view's row or the closing of the views brings the inbox at once, and its own rows under the finger. */
function UnderTheViews({ children }: { children: ReactNode }) {
  return (
    <DoubleTapGuard appearance={useIsFocused()} style={styles.screen}>
      {children}
    </DoubleTapGuard>
  );
}

/** The tab that the agent has tapped, until another view is shown or the agent's record changes. */
function useActiveTab(): [InboxTab, (tab: InboxTab) => void] {
  const agent = useAppSelector(({ auth }) => auth.currentUser);
  const view = useAppSelector(({ filters }) => filters.selectedView);
  const [tapped, setTapped] = useState<{ tab: InboxTab; agent: unknown; view: unknown }>();
  const isValid = tapped?.agent === agent && tapped.view === view;
  // A view that is shown again begins at its first tab, too.
  if (tapped && !isValid) setTapped(undefined);
  return [
    isValid ? tapped.tab : determineActiveTabInitialValue(agent.activeTabFilterType, view),
    (tab) => setTapped({ tab, agent, view }),
  ];
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background },
});
