import { useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { CUSTOMER_PROFILE_WIDGET, NOTES_WIDGET } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { colors, spacing } from "@/foundation/theme/tokens";
import {
  EmptyState,
  TabHeader,
  TabHeaderContainer,
  WidgetLinkButton,
} from "@/foundation/ui/widgets/parts";
import { useAppSelector } from "@/store/hooks";
import { agentRecord } from "@/store/session/agent";
import type { KnowledgeBaseState } from "./knowledge/knowledgeState";
import { CustomiseWidgets } from "./widgets/CustomiseWidgets";
import { RenderWidget } from "./widgets/RenderWidget";
import { profileWidgets } from "./widgets/widgetLayout";

/** What is being written about a visitor goes along to the record that they turn out to have. */
const WRITTEN_IN: string[] = [CUSTOMER_PROFILE_WIDGET, NOTES_WIDGET];

interface CustomerProfileProps {
  conversationDetails?: Partial<ConversationRecord>;
  /** The knowledge base of the open conversation. */
  topicsData?: KnowledgeBaseState;
}

/** The customer's side of a conversation: a column of widgets, which the agent arranges. */
export function CustomerProfile({ conversationDetails = {}, topicsData }: CustomerProfileProps) {
  const insets = useSafeAreaInsets();
  const [isCustomising, setIsCustomising] = useState(false);
  const own = useAppSelector((state) => agentRecord(state)?.widgets);
  const workspaces = useAppSelector(({ auth }) => auth.currentTenant.widgets);
  const widgets = profileWidgets(own, workspaces);
  const { creator, cookieId, from, appClientId } = conversationDetails;
  // A visitor may have no record yet. What agents fill in is kept under the cookie then.
  const creatorId = creator?.id || cookieId;
  return (
    <>
      <ScrollView
        automaticallyAdjustKeyboardInsets
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.page}
        contentContainerStyle={{ paddingBottom: insets.bottom }}
      >
        <TabHeaderContainer>
          <TabHeader heading="Profile" />
          <WidgetLinkButton text="Customise" onPress={() => setIsCustomising(true)} />
        </TabHeaderContainer>
        {widgets.visible.map((name) => (
          // Of another customer nothing may stay on screen: most widgets load once.
          <RenderWidget
            key={WRITTEN_IN.includes(name) ? name : `${name} ${creatorId}`}
            name={name}
            conversationDetails={conversationDetails}
            creator={{ ...creator, id: creatorId }}
            creatorId={creatorId}
            email={creator?.email || from}
            appClientId={appClientId}
            topicsData={topicsData}
          />
        ))}
        {!widgets.visible.length && (
          <View style={styles.empty}>
            <EmptyState
              heading={`You have ${widgets.hidden.length} hidden widgets.`}
              subHeading="Please customise from above."
            />
          </View>
        )}
      </ScrollView>
      <CustomiseWidgets
        isOpen={isCustomising}
        onClose={() => setIsCustomising(false)}
        widgets={widgets}
      />
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  empty: { padding: spacing.lg },
});
