import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Overlay } from "@/foundation/ui/overlays/Overlay";
import { ScreenTitle } from "@/foundation/ui/ScreenTitle";
import { Text } from "@/foundation/ui/Text";
import { type ArrangedItem, startArranging } from "./arranging/arrangement";
import { SortableRows } from "./arranging/SortableRows";

interface DraggableListProps<Item extends ArrangedItem> {
  heading: string;
  isModalVisible: boolean;
  onModalClose: () => void;
  /** A save is running: the dialog can be neither left nor saved again. */
  loading: boolean;
  visibleList?: readonly Item[];
  hiddenList?: readonly Item[];
  /** Gets the whole list in its new order, where there is one. */
  onEditModalSubmit: (list: Item[]) => void;
  /** The dialog only orders. */
  hideCheckBox?: boolean;
}

/** A dialog in which the agent orders named items, and shows or hides each. */
export function DraggableList<Item extends ArrangedItem>({
  isModalVisible,
  ...arranging
}: DraggableListProps<Item>) {
  const { loading, onModalClose } = arranging;
  // An opening always starts from the lists as they are, also while the last one still fades.
  const [opening, setOpening] = useState({ isOpen: isModalVisible, count: 0, isBusy: loading });
  const { isOpen, count, isBusy } = opening;
  if (isModalVisible !== isOpen) {
    setOpening({ isOpen: isModalVisible, count: count + Number(isModalVisible), isBusy });
  } else if (isOpen && isBusy !== loading) {
    setOpening({ isOpen, count, isBusy: loading });
  }
  return (
    <Overlay
      isOpen={isModalVisible}
      onClose={() => {
        if (!loading) onModalClose();
      }}
      align="bottom"
    >
      <Arranging key={count} {...arranging} loading={isBusy} />
    </Overlay>
  );
}

function Arranging<Item extends ArrangedItem>({
  heading,
  onModalClose,
  loading,
  visibleList = [],
  hiddenList = [],
  onEditModalSubmit,
  hideCheckBox = false,
}: Omit<DraggableListProps<Item>, "isModalVisible">) {
  const insets = useSafeAreaInsets();
  const [opened] = useState(() => startArranging(visibleList, hiddenList));
  const [items, setItems] = useState(opened);
  // Untouched they are not saved: another phone, or an owner for all, may have arranged them since.
  const finish = () => (items === opened ? onModalClose() : onEditModalSubmit(items));
  return (
    // A tap on the system's bar is meant for the list, and must not close the dialog.
    <View style={[styles.fill, { paddingTop: insets.top }]}>
      <Animated.View role="dialog" aria-label={heading} style={[rising, styles.sheet]}>
        <View style={styles.links}>
          {!loading && (
            <>
              <Link text="Cancel" onPress={onModalClose} />
              <Link text="Done" onPress={finish} />
            </>
          )}
        </View>
        <ScreenTitle text={heading} style={styles.heading} />
        {loading ? (
          <View style={styles.busy}>
            <Spinner size="large" accessibilityLabel="Please wait.." />
          </View>
        ) : (
          <SortableRows items={items} setItems={setItems} hideCheckBox={hideCheckBox} />
        )}
      </Animated.View>
    </View>
  );
}

function Link({ text, onPress }: { text: string; onPress: () => void }) {
  return (
    <Tappable onPress={onPress} style={styles.link}>
      <Text weight={500} color={colors.brand}>
        {text}
      </Text>
    </Tappable>
  );
}

const rising = {
  animationName: {
    from: { transform: [{ translateY: 400 }] },
    to: { transform: [{ translateY: 0 }] },
  },
  animationDuration: 220,
  animationTimingFunction: "ease-out",
} as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  sheet: {
    flex: 1,
    borderTopLeftRadius: radii.lg,
    borderTopRightRadius: radii.lg,
    overflow: "hidden",
    backgroundColor: colors.sheet,
  },
  links: {
    minHeight: touchTarget,
    flexDirection: "row",
    justifyContent: "space-between",
    paddingHorizontal: spacing.sm,
  },
  link: { minHeight: touchTarget, justifyContent: "center", paddingHorizontal: spacing.sm },
  // A browser would squeeze it above a long list.
  heading: { flexShrink: 0, paddingHorizontal: spacing.lg, paddingBottom: spacing.md },
  busy: { flex: 1, alignItems: "center", justifyContent: "center" },
});
