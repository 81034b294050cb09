import { StyleSheet, View } from "react-native";
import type { KnowledgeBaseState } from "@/customer/knowledge/knowledgeState";
import { AllOrdersList, SelectedOrderCard } from "@/customer/knowledge/panel/orderCards";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

interface OrderSelectionProps {
  topicsData: KnowledgeBaseState;
  closeModal: () => void;
}

/** Links one of the customer's orders to a conversation. */
export function OrderSelection({ topicsData, closeModal }: OrderSelectionProps) {
  const { linkedOrder, allOrdersDetails, loading, updatingOrder } = topicsData;
  const hasOrders = loading || allOrdersDetails.length > 0;
  const closeAfter = (change: Promise<boolean>) => change.then(closeModal);
  return (
    <View style={styles.column}>
      {linkedOrder && (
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
      {hasOrders && (
        <AllOrdersList
          {...topicsData}
          updatingOrder={loading || updatingOrder}
          changeConversationOrder={(order) => closeAfter(topicsData.changeConversationOrder(order))}
        />
      )}
    </View>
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
