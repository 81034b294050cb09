import { StyleSheet } from "react-native";
import type { KnowledgeBaseState, KnowledgePart } from "@/customer/knowledge/knowledgeState";
import { AllOrdersList, SelectedOrderCard } from "@/customer/knowledge/panel/orderCards";
import { colors, spacing } from "@/foundation/theme/tokens";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";

interface OrderSelectionProps {
  topicsData: KnowledgeBaseState;
  closeModal: () => void;
}

/** Links one of the customer's orders to a conversation. */
export function OrderSelection({ topicsData, closeModal }: OrderSelectionProps) {
  const { linkedOrder, allOrdersCount } = topicsData;
  const isBusy = topicsData.loading || topicsData.updatingOrder;
  // Those that did not come can be loaded from the list.
  const isUnread = (part: KnowledgePart) => !topicsData.loading && topicsData.unread.includes(part);
  const hasOrders = isBusy || isUnread("orders") || allOrdersCount > 0;
  const closeAfter = (change: Promise<boolean>) => change.then(closeModal);
  // One that is linked and was not seen must not be replaced.
  if (isUnread("order")) return <LoadFailure />;
  return (
    <DoubleTapGuard style={styles.column}>
      {/* Until it is read afresh, "Remove" might take away what a colleague has linked. */}
      {linkedOrder && !isBusy && (
        <>
          <SmallHeading value="Selected Order" />
          <SelectedOrderCard
            conversationOrderDetails={linkedOrder}
            buttonText="Remove"
            onPress={() => closeAfter(topicsData.removeConversationOrder())}
          />
        </>
      )}
      <SmallHeading value={hasOrders ? "Orders" : "No Orders Available"} />
      {isUnread("orders") && <LoadFailure />}
      {hasOrders && (
        <AllOrdersList
          {...topicsData}
          updatingOrder={isBusy}
          changeConversationOrder={(order) => closeAfter(topicsData.changeConversationOrder(order))}
        />
      )}
    </DoubleTapGuard>
  );
}

function SmallHeading({ value }: { value: string }) {
  return (
    <Text size="xs" weight={500} color={colors.textMuted} accessibilityRole="header">
      {value}
    </Text>
  );
}

const styles = StyleSheet.create({ column: { gap: spacing.sm } });
