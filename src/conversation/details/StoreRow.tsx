/*
 * Shows the name of the current store as a pressable row and opens a bottom sheet listing the
 * stores. The selection belongs to the parent: a press in the sheet reports the store through
 * setStore, and the new name comes back as a prop. Just the open state of the sheet is kept here.
 */
import { ScrollView, StyleSheet, useWindowDimensions } from "react-native";
import { CardImage } from "@/commerce/order/CardImage";
import type { ConnectorRecord } from "@/foundation/records/workspace";
import { box } from "@/foundation/theme/images";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Text } from "@/foundation/ui/Text";

interface StoreRowProps {
  stores: ConnectorRecord[];
  /**
   * May be missing; the row then shows its label without a name and can still open the sheet.
   */
  store?: ConnectorRecord;
  setStore: (store: ConnectorRecord) => void;
}

/** The store in which products are searched, and the sheet to choose another. */
export function StoreRow({ stores, store, setStore }: StoreRowProps) {
  const { height } = useWindowDimensions();
  const sheet = useModalStates();
  // Both ids have to match, so two connectors that share one of them are not both marked. With no
  // store, a connector that has an appClientId fails the first comparison.
  const isChosen = ({ brandId, appClientId }: ConnectorRecord) =>
    appClientId === store?.appClientId && brandId === store.brandId;
  // Pressing the store that is already chosen also closes the sheet.
  const choose = (one: ConnectorRecord) => {
    setStore(one);
    sheet.closeModal();
  };
  // The list takes two thirds of the window height, so 900 gives 600 and longer lists scroll. The
  // hook supplies a new height when the window changes, as on rotation.
  return (
    <>
      <Tappable onPress={sheet.openModal} style={styles.row}>
        <Text size="xs" weight={600}>
          Store:
        </Text>
        <Text size="xs" numberOfLines={1} style={styles.name}>
          {store?.name}
        </Text>
        <AppIcon name="chevron-down" size={16} />
      </Tappable>
      <BottomSheet
        isOpen={sheet.isModalOpen}
        onClose={sheet.closeModal}
        label="Select Store"
        backgroundColor={colors.background}
        hideHandle
      >
        <ActionsParentContainer
          heading="Select Store"
          onClose={sheet.closeModal}
          backgroundColor={colors.background}
        >
          <ScrollView style={{ height: (height * 2) / 3 }}>
            {stores.map((one) => (
              <Tappable
                key={one.appClientId}
                aria-selected={isChosen(one)}
                onPress={() => choose(one)}
                style={[styles.store, isChosen(one) && styles.chosen]}
              >
                <CardImage
                  imageSource={{ uri: one.connectorImageUrl }}
                  defaultSource={box}
                  size={28}
                />
                <Text size="xs" numberOfLines={2} style={styles.name}>
                  {one.name}
                </Text>
              </Tappable>
            ))}
          </ScrollView>
        </ActionsParentContainer>
      </BottomSheet>
    </>
  );
}

/**
 * Every store row has the 4 wide left border, transparent until chosen, so marking a row recolours
 * it without shifting its content. minWidth 0 lets a long name shrink and be cut off.
 */
const styles = StyleSheet.create({
  row: { minHeight: touchTarget, flexDirection: "row", alignItems: "center", gap: spacing.sm },
  name: { flex: 1, minWidth: 0 },
  store: {
    minHeight: touchTarget + spacing.sm,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    borderLeftWidth: 4,
    borderLeftColor: "transparent",
  },
  chosen: { borderLeftColor: colors.brand, backgroundColor: colors.selected },
});
