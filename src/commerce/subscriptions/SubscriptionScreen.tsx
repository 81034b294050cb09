/*
 * Lays out a subscription from a SubscriptionView, without knowing which partner it came from. The
 * head, the amount and the start date are there from the first render, while optional fields fill
 * in as the caller loads more. The screen reads an undefined field together with `hasFailed`:
 * absent without a failure means still loading, absent with one means it will not come. Callers
 * add their own content under the charges through `children`.
 */
import type { ReactNode } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import { getBgColor } from "@/foundation/orders/orderLabels";
import { capitalize } from "@/foundation/people";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import { packageIconXml } from "../order/icons";
import { LoadNotice } from "../orderScreen/LoadNotice";
import {
  OpenStoreButton,
  OrderModalStatusContainer,
  ScreenHeader,
  SubHeader,
} from "../orderScreen/ScreenHeader";
import { SummaryContainer, type SummaryRow } from "../orderScreen/SummaryContainer";
import type { SubscriptionView } from "./subscriptionView";

/**
 * The view and `hasFailed` belong together: the view alone cannot tell a part that is late from
 * one that was refused.
 */
interface SubscriptionScreenProps {
  /**
   * An undefined field counts as not loaded, an empty text as loaded; a caller that knows there is
   * no value must pass a text, or the screen keeps waiting for it.
   */
  view: SubscriptionView;
  /** What is absent of the view could not be had. */
  hasFailed?: boolean;
  /** Leads to the partner's site; left out where that is not known. */
  openButton?: { text: string; onPress: () => void };
  /** Stands under the charges. */
  children?: ReactNode;
}

/** A subscription, to read. */
export function SubscriptionScreen({
  view,
  hasFailed = false,
  openButton,
  children,
}: SubscriptionScreenProps) {
  const goBack = useGoBack();
  // The value may be undefined here, unlike in SummaryRow, because the render below has to tell an
  // absent value from an empty one. Each row is given a text or dropped before it reaches
  // SummaryContainer.
  const summary: (Omit<SummaryRow, "value"> & { value?: string })[] = [
    { key: "Name", value: view.name, icon: "person-outline" },
    { key: "Shipping Address", value: view.address, svgIcon: packageIconXml },
    { key: "Start Date", value: view.startDate, icon: "calendar-outline" },
    { key: "Frequency", value: view.frequency, icon: "reload-outline" },
  ];
  // Take an address that is undefined: while loading, its row reads "--"; after a failure the row
  // is dropped by the empty array in flatMap, and the failure notice appears above the summary.
  // The notice depends on these four rows alone, so refused charges show only in their own box.
  // Items have a loader until they come or the load fails, and an empty list shows neither rows
  // nor loader. Hidden charge rows are filtered out before drawing, and labels serve as keys, so
  // they must differ within one view.
  return (
    <SafeAreaView style={styles.screen}>
      <ScreenHeader title={view.title} goBack={goBack}>
        <SubHeader values={[view.headerLine, view.date]}>
          {view.status ? (
            <View style={styles.status}>
              <OrderModalStatusContainer
                value={capitalize(view.status)}
                backgroundColor={getBgColor(view.status).background}
              />
            </View>
          ) : null}
        </SubHeader>
        {openButton && (
          <OpenStoreButton buttonText={openButton.text} onPress={openButton.onPress} />
        )}
      </ScreenHeader>
      <ScrollView contentContainerStyle={styles.body}>
        {hasFailed && summary.some(({ value }) => value === undefined) && (
          <View style={styles.failure}>
            <LoadFailure />
          </View>
        )}
        <SummaryContainer
          sectionData={{
            headerValue: "Summary",
            headerIcon: "cart-outline",
            data: summary.flatMap(({ value, ...row }) =>
              value === undefined && hasFailed ? [] : { ...row, value: value ?? "--" },
            ),
          }}
        />
        <View style={styles.divider} />
        <View style={styles.money}>
          <View style={[styles.box, styles.halves]}>
            <Half label="Amount" value={view.amount} />
            <View style={styles.between} />
            <Half label="Next Payment" value={view.nextPayment ?? ""} />
          </View>
          {view.items?.map(({ id, name, price }) => (
            <Row key={id} label={name} value={price} />
          ))}
          {!view.items && !hasFailed && <ContentLoader rows={1} />}
          <View style={[styles.box, styles.charges]}>
            <Text weight={600} accessibilityRole="header">
              Charges
            </Text>
            {view.charges
              ?.filter(({ hidden }) => !hidden)
              .map(({ label, value }) => (
                <Row key={label} label={label} value={value} />
              ))}
            {!view.charges && <LoadNotice isLoading={!hasFailed} hasFailed={hasFailed} />}
            {children}
          </View>
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}

/**
 * One side of the box with amount and next payment. Both sides have flex 1 and so share the width
 * equally; an empty value, as while the next payment is loading, leaves the label in its place.
 */
function Half({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.half}>
      <Text size="xs" color={colors.textMuted}>
        {label}
      </Text>
      <Text size="md" weight={500}>
        {value}
      </Text>
    </View>
  );
}

/**
 * Used for items and charges alike. The label takes the width that is left and wraps, while the
 * value stays at the right edge and may shrink when it is long.
 */
function Row({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.row}>
      <Text style={styles.fill}>{label}</Text>
      <Text weight={500} align="right" style={styles.value}>
        {value}
      </Text>
    </View>
  );
}

/**
 * The row direction must be written out, since React Native stacks children in a column by
 * default. `between` has a width but no height: children of a row stretch across it by default,
 * which makes it a line as tall as the box.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background },
  // Without the zero a long word would push its price off the screen.
  fill: { flex: 1, minWidth: 0 },
  status: { marginLeft: "auto" },
  body: { paddingBottom: spacing.xxl },
  failure: { paddingHorizontal: spacing.lg },
  divider: { height: 8, backgroundColor: colors.surfaceStrong },
  money: { gap: spacing.lg, padding: spacing.lg },
  box: { borderWidth: 1, borderColor: colors.divider, borderRadius: radii.md },
  halves: { flexDirection: "row" },
  half: { flex: 1, alignItems: "center", gap: spacing.xs, padding: spacing.md },
  between: { width: 1, backgroundColor: colors.divider },
  charges: { gap: spacing.md, padding: spacing.lg },
  row: { flexDirection: "row", gap: spacing.lg },
  value: { flexShrink: 1 },
});
