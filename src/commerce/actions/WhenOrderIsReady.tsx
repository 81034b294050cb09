import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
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
 * A dialog takes the order's products as it opens, so it waits for them, and for an action that
 * another dialog has begun and that may change them.
 */
export function WhenOrderIsReady({ completeOrderData, children }: WhenOrderIsReadyProps) {
  const { loadState, fetchLatestOrderRelatedData } = completeOrderData;
  const isActedOn = useIsActedOn(completeOrderData);
  const [isOutdated, setIsOutdated] = useState(isActedOn || loadState === "incomplete");
  const [isReady, setIsReady] = useState(false);
  if (!isReady && !isOutdated && loadState === "complete") setIsReady(true);

  const reload = useEffectEvent(async () => {
    await fetchLatestOrderRelatedData().catch(() => {});
    setIsOutdated(false);
  });
  useEffect(() => {
    if (isOutdated && !isActedOn) reload();
  }, [isOutdated, isActedOn]);

  if (isReady) return children;
  if (isOutdated || loadState === "loading") {
    return (
      <View style={styles.notice}>
        <Spinner />
        {isActedOn && (
          <Text size="xs" align="center">
            The last change of this order is still on its way.
          </Text>
        )}
      </View>
    );
  }
  return (
    <View style={styles.notice}>
      <Text size="xs" align="center">
        Parts of this order could not be loaded: products or amounts may be missing.
      </Text>
      <View style={styles.buttons}>
        <GenericVmButton
          title="Try again"
          buttonStyle="contained"
          onPress={() => setIsOutdated(true)}
        />
        <GenericVmButton title="Continue" buttonStyle="outlined" onPress={() => setIsReady(true)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: "center", gap: spacing.md, padding: spacing.xl },
  buttons: { flexDirection: "row", gap: spacing.sm },
});
