import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Text } from "@/foundation/ui/Text";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { useIsActedOn } from "./useOrderAction";

interface WhenOrderIsReadyProps {
  completeOrderData: CompleteOrderDetails;
  /** The dialog. Once it is there it stays, whatever is loaded later. */
  children: ReactNode;
}

/**
 * The card may be hours old, and colleagues change orders too: each dialog loads the order anew as it
 * opens, after any action that a dialog before it has begun, and takes its lines and figures from that.
 */
export function WhenOrderIsReady({ completeOrderData, children }: WhenOrderIsReadyProps) {
  const { loadState, fetchLatestOrderRelatedData } = completeOrderData;
  const isActedOn = useIsActedOn(completeOrderData);
  const [isOutdated, setIsOutdated] = useState(true);
  const [isReady, setIsReady] = useState(false);
  if (!isReady && !isOutdated && loadState === "complete") setIsReady(true);

  const reload = useEffectEvent(async () => {
    await fetchLatestOrderRelatedData(false);
    setIsOutdated(false);
  });
  useEffect(() => {
    if (isOutdated && !isActedOn) reload();
  }, [isOutdated, isActedOn]);

  if (isReady) return children;
  if (isOutdated || loadState === "loading") {
    return (
      <View style={styles.wait}>
        <Spinner />
        {isActedOn && <Text align="center">The last change of this order is on its way</Text>}
      </View>
    );
  }
  return (
    <ListNotice icon="cloud-offline-outline" text="The order could not be loaded">
      <GenericVmButton
        title="Try again"
        buttonStyle="outlined"
        onPress={() => setIsOutdated(true)}
      />
    </ListNotice>
  );
}

const styles = StyleSheet.create({ wait: { gap: spacing.md, padding: spacing.xl } });
