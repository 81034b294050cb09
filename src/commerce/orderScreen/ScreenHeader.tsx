/*
 * Supplies the fixed top of an order screen and the small parts that go into it. ScreenHeader sets
 * the title, the status badges and a close button in one row and puts its children below. The
 * callers build those children from the pieces exported here: a line of facts split by thin bars,
 * and a button that leads to the shop. The parts hold no state; presses go straight to the
 * callbacks they are given.
 */
import { Fragment, type ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { Close_outline, Ios_Chevron_Forward_Sharp } from "@/foundation/constants";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

interface ScreenHeaderProps {
  title: string;
  /** Stands beside the title. */
  status?: ReactNode;
  /**
   * Goes to the close button, which is drawn even when no callback is given.
   */
  goBack?: () => void;
  children?: ReactNode;
}

/** Stays over the scrolling body of an order or a subscription. */
export function ScreenHeader({ title, status, goBack, children }: ScreenHeaderProps) {
  // The title and the badges share a box that takes the free width, which keeps the close button
  // at the right edge however long they get.
  return (
    <View style={styles.header}>
      <View style={styles.titleRow}>
        <View style={styles.title}>
          <OrderNumber value={title} />
          {status}
        </View>
        <OrderModalCloseButton onPress={goBack} />
      </View>
      {children}
    </View>
  );
}

/**
 * The header role lets a screen reader announce the title as a heading and jump to it.
 */
function OrderNumber({ value }: { value: string }) {
  return (
    <Text size="md" weight={500} accessibilityRole="header" style={styles.number}>
      {value}
    </Text>
  );
}

interface StatusProps {
  value?: string;
  /**
   * Set per badge over the shared pill style. When undefined, the pill has no fill and just its
   * text is seen.
   */
  backgroundColor?: string;
}

export function OrderModalStatusContainer({ value, backgroundColor }: StatusProps) {
  return (
    <View style={[styles.status, { backgroundColor }]}>
      <Text size="xs">{value}</Text>
    </View>
  );
}

function SmallHeader({ value }: { value: string }) {
  return (
    <Text size="xs" color={colors.textMuted}>
      {value}
    </Text>
  );
}

/** Facts about what the screen shows, in one line. */
export function SubHeader({ values, children }: { values: string[]; children?: ReactNode }) {
  // A bar goes before each value but the first, so three values get two bars. Children follow the
  // last value without a bar of their own.
  return (
    <View style={styles.subHeader}>
      {values.map((value, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two facts may read the same
        <Fragment key={place}>
          {place > 0 && <View style={styles.bar} />}
          <SmallHeader value={value} />
        </Fragment>
      ))}
      {children}
    </View>
  );
}

interface SubHeaderProps {
  subheaderOne: string;
  subheaderTwo: string;
  subheaderThree: string;
}

/**
 * The order of the array is the order on the screen, from left to right.
 */
export function SubHeaderWithMultipleValues(props: SubHeaderProps) {
  return <SubHeader values={[props.subheaderOne, props.subheaderTwo, props.subheaderThree]} />;
}

/**
 * The button is a bare icon, so the label is what gives it a name for screen readers.
 */
function OrderModalCloseButton({ onPress }: { onPress?: () => void }) {
  return <IconButton icon={Close_outline} label="Close" size={30} onPress={onPress} />;
}

export function OpenStoreButton({
  buttonText,
  onPress,
}: {
  buttonText: string;
  onPress: () => void;
}) {
  // The chevron keeps its size while the text may shrink, so a long shop name wraps inside the
  // border.
  return (
    <Tappable onPress={onPress} style={styles.store}>
      <Text size="xs" weight={500} style={styles.storeText}>
        {buttonText}
      </Text>
      <AppIcon name={Ios_Chevron_Forward_Sharp} size={14} />
    </Tappable>
  );
}

/**
 * The wrapping rows move badges or facts that do not fit onto a further line instead of cutting
 * them off. The shop button aligns itself to the start, as it would otherwise stretch over the
 * full width of the header.
 */
const styles = StyleSheet.create({
  header: {
    gap: spacing.xs,
    paddingLeft: spacing.lg,
    paddingRight: spacing.xs,
    paddingVertical: spacing.sm,
    borderBottomWidth: 1,
    borderColor: colors.divider,
  },
  titleRow: { flexDirection: "row", alignItems: "flex-start" },
  title: {
    flex: 1,
    minHeight: touchTarget,
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    alignContent: "center",
    gap: spacing.sm,
  },
  number: { flexShrink: 1 },
  status: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: radii.pill },
  subHeader: {
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    gap: spacing.sm,
    marginRight: spacing.md,
  },
  bar: { width: 1, height: 14, backgroundColor: colors.border },
  store: {
    alignSelf: "flex-start",
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    marginTop: spacing.xs,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.sm,
  },
  storeText: { flexShrink: 1 },
});
