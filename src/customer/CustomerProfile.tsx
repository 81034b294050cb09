import { ScrollView, StyleSheet, View } from "react-native";
import { DEFAULT_WIDGETS, type WidgetName } from "@/foundation/constants";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { colors, spacing } from "@/foundation/theme/tokens";
import { TabHeader, TabHeaderContainer } from "@/foundation/ui/widgets/parts";
import { RenderWidget } from "./widgets/RenderWidget";

/** The customer's side of a conversation: a column of widgets. */
export function CustomerProfile({
  conversationDetails = {},
}: {
  conversationDetails?: Partial<ConversationRecord>;
}) {
  const { creator = {}, cookieId, from, appClientId } = conversationDetails;
  const creatorId = creator.id || cookieId;
  return (
    <ScrollView
      automaticallyAdjustKeyboardInsets
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.page}
    >
      <TabHeaderContainer>
        <TabHeader heading="Profile" />
      </TabHeaderContainer>
      {DEFAULT_WIDGETS.map((name) => (
        <View key={`${name} ${creatorId}`} style={styles.widget}>
          <RenderWidget
            name={name as WidgetName}
            conversationDetails={conversationDetails}
            creator={creator}
            creatorId={creatorId}
            email={creator.email || from}
            appClientId={appClientId}
          />
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  widget: { padding: spacing.lg },
});
