import { ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { Close_outline, Ios_Chevron_Forward_Sharp } from "@/foundation/constants";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import { ItemsContainer, type ItemsSection } from "./ItemsContainer";
import { ShipmentContainer, type ShipmentSection } from "./ShipmentContainer";
import { SummaryContainer, type SummarySection } from "./SummaryContainer";

interface OrderModalContainerProps {
  orderNumber: string;
  orderStatus?: string;
  statusBackgroundColor?: string;
  showPaymentStatus?: unknown;
  paymentStatus?: string;
  paymentStatusBackgroundColor?: string;
  goBack?: () => void;
  noOfItems: string;
  orderAmount: string;
  orderCreatedDate: string;
  onPressOpenStoreButton?: () => void;
  openStoreButtonText?: string;
  summarySectionData: SummarySection;
  itemsSectionData: ItemsSection;
  shipmentSectionData?: ShipmentSection;
  /** Nothing but the title is known so far. */
  isLoading?: boolean;
}

/** The screen of an order or a draft, to read. */
export function OrderModalContainer({
  orderNumber,
  orderStatus,
  statusBackgroundColor,
  showPaymentStatus,
  paymentStatus,
  paymentStatusBackgroundColor,
  goBack,
  noOfItems,
  orderAmount,
  orderCreatedDate,
  onPressOpenStoreButton,
  openStoreButtonText = "",
  summarySectionData,
  itemsSectionData,
  shipmentSectionData,
  isLoading = false,
}: OrderModalContainerProps) {
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.header}>
        <View style={styles.titleRow}>
          <View style={styles.title}>
            <OrderNumber value={orderNumber} />
            {orderStatus ? (
              <OrderModalStatusContainer
                value={orderStatus}
                backgroundColor={statusBackgroundColor}
              />
            ) : null}
            {showPaymentStatus ? (
              <OrderModalStatusContainer
                value={paymentStatus}
                backgroundColor={paymentStatusBackgroundColor}
              />
            ) : null}
          </View>
          <OrderModalCloseButton onPress={goBack} />
        </View>
        {!isLoading && (
          <>
            <SubHeaderWithMultipleValues
              subheaderOne={noOfItems}
              subheaderTwo={orderAmount}
              subheaderThree={orderCreatedDate}
            />
            {onPressOpenStoreButton && (
              <OpenStoreButton buttonText={openStoreButtonText} onPress={onPressOpenStoreButton} />
            )}
          </>
        )}
      </View>
      {isLoading ? (
        <View style={styles.loader}>
          <ContentLoader rows={6} />
        </View>
      ) : (
        <ScrollView contentContainerStyle={styles.body}>
          <SummaryContainer sectionData={summarySectionData} />
          <View style={styles.divider} />
          <ItemsContainer sectionData={itemsSectionData} />
          {shipmentSectionData && (
            <>
              <View style={styles.divider} />
              <ShipmentContainer sectionData={shipmentSectionData} />
            </>
          )}
        </ScrollView>
      )}
    </SafeAreaView>
  );
}

export function OrderNumber({ value }: { value: string }) {
  return (
    <Text size="md" weight={500} accessibilityRole="header" style={styles.number}>
      {value}
    </Text>
  );
}

interface StatusProps {
  value?: string;
  backgroundColor?: string;
}

export function OrderModalStatusContainer({ value, backgroundColor }: StatusProps) {
  return (
    <View style={[styles.status, { backgroundColor }]}>
      <Text size="xs">{value}</Text>
    </View>
  );
}

export function SmallHeader({ value }: { value: string }) {
  return (
    <Text size="xs" color={colors.textMuted}>
      {value}
    </Text>
  );
}

interface SubHeaderProps {
  subheaderOne: string;
  subheaderTwo: string;
  subheaderThree: string;
}

export function SubHeaderWithMultipleValues({
  subheaderOne,
  subheaderTwo,
  subheaderThree,
}: SubHeaderProps) {
  return (
    <View style={styles.subHeader}>
      <SmallHeader value={subheaderOne} />
      <View style={styles.bar} />
      <SmallHeader value={subheaderTwo} />
      <View style={styles.bar} />
      <SmallHeader value={subheaderThree} />
    </View>
  );
}

export function OrderModalCloseButton({ onPress }: { onPress?: () => void }) {
  return <IconButton icon={Close_outline} label="Close" size={30} onPress={onPress} />;
}

export function OpenStoreButton({
  buttonText,
  onPress,
}: {
  buttonText: string;
  onPress: () => void;
}) {
  return (
    <Tappable onPress={onPress} style={styles.store}>
      <Text size="xs" weight={500} style={styles.storeText}>
        {buttonText}
      </Text>
      <AppIcon name={Ios_Chevron_Forward_Sharp} size={14} />
    </Tappable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background },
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
  subHeader: { flexDirection: "row", flexWrap: "wrap", alignItems: "center", gap: spacing.sm },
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
  loader: { padding: spacing.sm },
  body: { paddingBottom: 64 },
  divider: { height: 8, backgroundColor: colors.surfaceStrong },
});
