/*
 * Shows what is known about the delivery of an order: one bordered card per parcel, then the
 * order's own extra fields. Each card lists its products with a count badge, a header line, the
 * address and the tracking rows, which come from shared shipment helpers. The section gets its
 * data from the caller and keeps no state; pressing an extra field copies its value.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { getTrackingProperties, shipmentHeader } from "@/foundation/orders/shipments";
import type { FulfillmentRecord, OrderRecord } from "@/foundation/records/order";
import { box } from "@/foundation/theme/images";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { renderToast } from "@/foundation/toasts";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Divider } from "@/foundation/ui/Divider";
import { Text } from "@/foundation/ui/Text";
import { copyText } from "@/platform/clipboard";
import { CardImage } from "../order/CardImage";
import { SectionHeader } from "./SectionHeader";

export interface ShipmentSection {
  headerValue: string;
  /** An SVG text. */
  headerIcon: string;
  /**
   * Fixed to true, so the section header takes headerIcon as SVG text and not as the name of a
   * glyph.
   */
  isIconSvg: true;
  /** Stands in the place of the parcels as long as they have not come. */
  notice?: ReactNode;
  /**
   * Left out, it counts as an empty list, and the fields of the order are still shown. The id of
   * each parcel serves as its React key, so it must be unique in the list.
   */
  shipmentDetails?: FulfillmentRecord[];
  /** Its own fields stand below the parcels. */
  fullOrderDetails: Partial<OrderRecord>;
  /** For a parcel without an address of its own. */
  shippingAddress: string;
}

export function ShipmentContainer({
  sectionData: {
    headerValue,
    headerIcon,
    isIconSvg,
    notice,
    shipmentDetails = [],
    fullOrderDetails,
    shippingAddress,
  },
}: {
  sectionData: ShipmentSection;
}) {
  // Pressing a field copies its full value, although one line of it is shown. A field without a
  // value copies an empty text, and a copy that fails raises a toast instead of an unhandled
  // rejection.
  return (
    <View style={styles.section}>
      <SectionHeader value={headerValue} icon={headerIcon} isIconSvg={isIconSvg} />
      {notice}
      {shipmentDetails.map((shipment) => (
        <Parcel key={shipment.id} shipment={shipment} shippingAddress={shippingAddress} />
      ))}
      {fullOrderDetails.fields?.map(({ label, value }, place) => (
        <Tappable
          // biome-ignore lint/suspicious/noArrayIndexKey: a shop may name two fields alike
          key={place}
          accessibilityHint="Copies the value"
          onPress={() => copyText(value ?? "").catch(() => renderToast())}
          style={styles.field}
        >
          <Text size="xs" color={colors.textMuted}>
            {label}
          </Text>
          <Text numberOfLines={1}>{value}</Text>
        </Tappable>
      ))}
    </View>
  );
}

interface ParcelProps {
  shipment: FulfillmentRecord;
  /**
   * The address of the order as a whole, handed to each parcel as a fallback.
   */
  shippingAddress: string;
}

function Parcel({ shipment, shippingAddress }: ParcelProps) {
  // Either list may be missing; the card then leaves out those rows and keeps its header and
  // address.
  const { products, trackings } = shipment;
  // A parcel's own address wins, and an empty one counts as missing. The rows of all trackings are
  // flattened into one list before they are numbered, so their places stay unique as keys across
  // several trackings.
  return (
    <View style={styles.parcel}>
      {products?.map(({ name, quantity, imageURL }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two lines may hold one variant
        <View key={place} style={styles.product}>
          <View>
            <CardImage imageSource={{ uri: imageURL?.[0] }} defaultSource={box} size={48} />
            <View style={styles.badge}>
              <Text size={11} weight={600} color={colors.textOnDark}>
                {quantity}
              </Text>
            </View>
          </View>
          <Text style={styles.fill}>{name}</Text>
        </View>
      ))}
      <Divider />
      <Text size="lg">{shipmentHeader(shipment)}</Text>
      <Divider />
      <Text>{`SHIP TO: ${shipment.shippingAddress || shippingAddress}`}</Text>
      <Divider />
      {trackings?.flatMap(getTrackingProperties).map(({ label, value, isLink }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two trackings have the same rows
        <View key={place} style={styles.tracking}>
          <Text color={colors.textMuted} style={styles.fill}>
            {label}
          </Text>
          <Text color={isLink && colors.brand}>{shortened(value)}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The longest value that is shown whole, counted without the three dots.
 */
const MOST_LETTERS = 20;

/**
 * A text of 20 letters stays as it is; one of 25 keeps its first 20 and gets three dots, 23 in
 * all. This touches the display alone, not the tracking record.
 */
const shortened = (text: string) =>
  text.length > MOST_LETTERS ? `${text.slice(0, MOST_LETTERS)}...` : text;

/**
 * The badge is taken out of the layout and hangs over the picture's top right corner. With a least
 * width equal to its height and a radius of half that, one digit sits in a circle and longer
 * counts widen it to a pill.
 */
const styles = StyleSheet.create({
  section: { gap: spacing.lg, padding: spacing.lg },
  parcel: {
    gap: spacing.md,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.sm,
  },
  product: { minHeight: touchTarget, flexDirection: "row", alignItems: "center", gap: spacing.lg },
  badge: {
    position: "absolute",
    top: -6,
    right: -8,
    minWidth: 20,
    height: 20,
    alignItems: "center",
    justifyContent: "center",
    paddingHorizontal: spacing.xs,
    borderRadius: 10,
    backgroundColor: colors.textMuted,
  },
  fill: { flex: 1 },
  tracking: { flexDirection: "row", gap: spacing.md },
  field: { minHeight: touchTarget, justifyContent: "center" },
});
