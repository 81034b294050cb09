import type { ComponentType } from "react";
import { StyleSheet, View } from "react-native";
import type { WidgetName } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { spacing } from "@/foundation/theme/tokens";
import { Divider } from "@/foundation/ui/Divider";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";

/** What the profile knows of the customer. A widget without a `creatorId` asks for nothing. */
export interface WidgetProps {
  conversationDetails: Partial<ConversationRecord>;
  creator: Partial<CreatorRecord>;
  /** The customer's, or the visitor's. */
  creatorId?: string;
  email?: string;
  appClientId?: string;
}

/** The widget of each name. A name without a row draws nothing. */
const widgets: { [name in WidgetName]?: () => ComponentType<WidgetProps> } = {};

export function RenderWidget({ name, ...props }: WidgetProps & { name: WidgetName }) {
  const Widget = widgets[name]?.();
  return Widget ? (
    <ErrorBoundary>
      <View style={styles.block}>
        <Widget {...props} />
      </View>
      <Divider />
    </ErrorBoundary>
  ) : null;
}

const styles = StyleSheet.create({
  block: { padding: spacing.lg },
});
