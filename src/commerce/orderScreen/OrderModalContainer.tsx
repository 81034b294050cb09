/*
 * Puts together the whole order screen from data that is ready to show, and loads nothing itself.
 * The header with its badges, facts and shop button sits outside the scroll view, so it stays in
 * view while summary, items and shipments scroll below it. EmptyOrderScreen uses the same frame
 * and header for the time before an order is there, or when there is none.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors, spacing } from "@/foundation/theme/tokens";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { ItemsContainer, type ItemsSection } from "./ItemsContainer";
import { LoadNotice } from "./LoadNotice";
import {
  OpenStoreButton,
  OrderModalStatusContainer,
  ScreenHeader,
  SubHeaderWithMultipleValues,
} from "./ScreenHeader";
import { ShipmentContainer, type ShipmentSection } from "./ShipmentContainer";
import { SummaryContainer, type SummarySection } from "./SummaryContainer";

interface OrderModalContainerProps {
  orderNumber: string;
  /**
   * Without a text, or with an empty one, the badge is left out.
   */
  orderStatus?: string;
  statusBackgroundColor?: string;
  /**
   * Just its being truthy counts, hence the unknown type. The text of the badge comes from
   * paymentStatus.
   */
  showPaymentStatus?: unknown;
  paymentStatus?: string;
  paymentStatusBackgroundColor?: string;
  goBack?: () => void;
  noOfItems: string;
  orderAmount: string;
  orderCreatedDate: string;
  /**
   * Decides whether the shop button is drawn at all; openStoreButtonText alone does not bring it
   * up.
   */
  onPressOpenStoreButton?: () => void;
  openStoreButtonText?: string;
  summarySectionData: SummarySection;
  itemsSectionData: ItemsSection;
  /**
   * When it is absent, the divider above the section goes too, so the screen does not end in an
   * empty band.
   */
  shipmentSectionData?: ShipmentSection;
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
}: OrderModalContainerProps) {
  // Both badges are checked one by one, so an order may show either, both or none of them beside
  // its number.
  return (
    <SafeAreaView style={styles.screen}>
      <ScreenHeader
        title={orderNumber}
        goBack={goBack}
        status={
          <>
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
          </>
        }
      >
        <SubHeaderWithMultipleValues
          subheaderOne={noOfItems}
          subheaderTwo={orderAmount}
          subheaderThree={orderCreatedDate}
        />
        {onPressOpenStoreButton && (
          <OpenStoreButton buttonText={openStoreButtonText} onPress={onPressOpenStoreButton} />
        )}
      </ScreenHeader>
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
    </SafeAreaView>
  );
}

interface EmptyOrderScreenProps {
  title: string;
  goBack: () => void;
  /**
   * Loading and failure are gathered into one object and passed on to LoadNotice together. When
   * neither holds, the load has ended without an order, and the text that it could not be found
   * appears.
   */
  isLoading: boolean;
  hasFailed?: boolean;
}

/** The same screen, of which nothing but the title is known. */
export function EmptyOrderScreen({ title, goBack, ...loading }: EmptyOrderScreenProps) {
  // The two flags must be tested before LoadNotice is chosen, because it draws nothing when both
  // are false and the body would stay blank.
  return (
    <SafeAreaView style={styles.screen}>
      <ScreenHeader title={title} goBack={goBack} />
      <View style={styles.loader}>
        {loading.isLoading || loading.hasFailed ? (
          <LoadNotice {...loading} rows={6} />
        ) : (
          <ListNotice icon="cart-outline" text="This order could not be found" />
        )}
      </View>
    </SafeAreaView>
  );
}

/**
 * The bottom padding of 64 lets the last section scroll clear of the screen's lower edge.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background },
  loader: { padding: spacing.sm },
  body: { paddingBottom: 64 },
  divider: { height: 8, backgroundColor: colors.surfaceStrong },
});
