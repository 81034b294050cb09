/*
 * Draws the small parts that order views are put together from: texts, a band, action buttons, a
 * status badge, a product with a stepper and a list of keys and values. They hold no state: what
 * they show comes from their props, and presses go back to the caller through callbacks. The
 * styles at the end are shared among them and exported, so a change there can reach further than
 * these components.
 */
import { StyleSheet, View } from "react-native";
import { infoIconXml } from "@/foundation/icons/infoIcon";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { renderErrorToast } from "@/foundation/toasts";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { AttributeKey } from "@/foundation/ui/widgets/attributeRows";
import { unitPriceOf } from "./amounts";
import { CardImage } from "./CardImage";
import type { ChosenProduct, OrderActionEntry } from "./completeOrder";
import { amountText } from "./decimals";
import { packageIconXml } from "./icons";

/**
 * A missing value still renders an empty Text, which takes part in the gaps of its parent. Who
 * wants no heading has to leave it out, as `OrderDetailsList` does.
 */
export function Heading({ value }: { value?: string }) {
  return (
    <Text size="xs" weight={600}>
      {value}
    </Text>
  );
}

export function SubHeading({ value }: { value?: string }) {
  return (
    <Text size="xs" color={colors.textMuted}>
      {value}
    </Text>
  );
}

/** The label beside a checkbox. */
export function CheckboxItem({ value }: { value: string }) {
  return <Text size="xs">{value}</Text>;
}

/** A band that says what is about to happen. */
export function InfoText({ text }: { text: string }) {
  return (
    <View style={styles.info}>
      <SvgIcon xml={infoIconXml} size={20} />
      <Text size={11} weight={500} style={styles.fill}>
        {text}
      </Text>
    </View>
  );
}

/** As wide as its text, so that the gaps of a row are alike; half of each gap belongs to it. */
export function OrderActionButton({ action }: { action: OrderActionEntry }) {
  const { label, disabled, onPress } = action;
  // A disabled action still takes the press, but answers with a toast instead of running
  // `onPress`: the label "Refund" gives "Refund not allowed for this order." Apart from that only
  // the colour of the label tells that it is disabled.
  const refuse = () => renderErrorToast({ description: `${label} not allowed for this order.` });
  return (
    <Tappable
      hitSlop={{ left: spacing.md, right: spacing.md }}
      onPress={disabled ? refuse : onPress}
      style={styles.action}
    >
      <Text size="xs" color={disabled ? colors.textMuted : colors.brand}>
        {label}
      </Text>
    </Tappable>
  );
}

interface StatusContainerProps {
  text?: string;
  backgroundColor?: string;
}

/**
 * A filled badge with a colour, an outlined one without. An empty string counts as no colour. The
 * border is 1 wide in both cases, so equal texts give badges of equal size.
 */
export function StatusContainer({ text, backgroundColor }: StatusContainerProps) {
  return (
    <View
      style={[
        styles.orderStatusContainer,
        // The border's room is there without it too, or the texts beside each other would not line up.
        backgroundColor
          ? { backgroundColor, borderColor: backgroundColor }
          : { borderColor: colors.faint },
      ]}
    >
      <Text size={11} weight={500} align="center">
        {text}
      </Text>
    </View>
  );
}

/**
 * Generic, so that `updateQuantity` gets back the very product that was passed in, with the
 * caller's own type and fields.
 */
interface OrderProductSelectionProps<Product extends ChosenProduct> {
  product: Product;
  /**
   * Stands directly before the amount, with no space between.
   */
  orderCurrencySYmbol: string;
  /** The code of the price's currency, for its decimals. */
  currency?: string;
  /** Has the bounds of the quantity. */
  updateQuantity: (product: Product, step: "+" | "-") => void;
  /**
   * Decides alone whether the banner is there; a `bannerText` without it shows nothing.
   */
  showBanner?: boolean;
  bannerText?: string;
}

/** A product with a stepper. */
export function OrderProductSelection<Product extends ChosenProduct>({
  product,
  orderCurrencySYmbol,
  currency,
  updateQuantity,
  showBanner = false,
  bannerText = "",
}: OrderProductSelectionProps<Product>) {
  // The quantity is shown as the parent holds it. A press on the stepper changes nothing here
  // until the parent passes down a product with a new `updatedQuantity`.
  const { imageURL, updatedQuantity } = product;
  // Of several pictures the first one counts. An empty list leaves `uri` undefined, just as a
  // missing picture does, and the parcel icon is handed over beside it.
  const uri = Array.isArray(imageURL) ? imageURL[0] : imageURL;
  // An empty title is passed over as well as a missing one. The name also tells the steppers of
  // several products apart for a screen reader, as in "Fewer of Mug".
  const name = product.title || product.name || "";
  // The price is that of one unit and does not grow with the quantity. Both buttons stay active at
  // any quantity, so a step too far has to be refused in `updateQuantity`.
  return (
    <View style={styles.product}>
      <CardImage imageSource={{ uri, source: packageIconXml }} />
      <View style={styles.fill}>
        <Heading value={name} />
        <SubHeading value={orderCurrencySYmbol + amountText(unitPriceOf(product), currency)} />
        {showBanner && (
          <Text size="xs" color="#876122">
            {bannerText}
          </Text>
        )}
      </View>
      <View style={styles.stepper}>
        <IconButton
          icon="remove-circle-outline"
          label={`Fewer of ${name}`}
          onPress={() => updateQuantity(product, "-")}
        />
        <Text size="xs" weight={600} align="center" style={styles.quantity}>
          {updatedQuantity}
        </Text>
        <IconButton
          icon="add-circle-outline"
          label={`More of ${name}`}
          onPress={() => updateQuantity(product, "+")}
        />
      </View>
    </View>
  );
}

interface OrderDetailsListProps {
  /**
   * A bold row has its value in weight 600 and the full text colour instead of 400 and the muted
   * one; its key is given the flag as well.
   */
  data: readonly { key: string; value: string; isBold?: boolean }[];
  heading?: string;
}

/**
 * Draws every row it is given, in the order of `data`. It looks at neither `doNotDisplay` nor
 * `subtitle`, so rows of a price table that are to stay hidden must be filtered out before.
 */
export function OrderDetailsList({ data, heading = "" }: OrderDetailsListProps) {
  return (
    <View style={[styles.subSectionContainer, styles.borderTop]}>
      {heading ? <Heading value={heading} /> : null}
      {data.map(({ key, value, isBold }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two gift cards may bear one name
        <View key={`${key} ${place}`} style={styles.detail}>
          <AttributeKey value={key} isBold={isBold} />
          <Text
            size="xs"
            weight={isBold ? 600 : 400}
            color={isBold ? colors.text : colors.textMuted}
            align="right"
            style={styles.amount}
          >
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `fill` takes the room that its neighbours leave, which puts the stepper at the right edge and
 * lets long texts wrap. The least width of `quantity` keeps the buttons in place while the number
 * is narrower than that. `amount` may shrink, so that a long value wraps instead of running out of
 * its row.
 */
export const styles = StyleSheet.create({
  orderStatusContainer: {
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderWidth: 1,
    borderRadius: radii.sm,
  },
  borderTop: { borderTopWidth: 1, borderColor: colors.faint },
  subSectionContainer: { paddingHorizontal: 20, paddingVertical: 12 },
  fill: { flex: 1 },
  action: { minHeight: touchTarget, justifyContent: "center" },
  info: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    padding: spacing.sm,
    borderRadius: radii.sm,
    backgroundColor: "#FFF5EA",
  },
  product: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingVertical: spacing.xs,
  },
  stepper: { flexDirection: "row", alignItems: "center" },
  quantity: { minWidth: 20 },
  detail: { flexDirection: "row", gap: spacing.sm, paddingVertical: spacing.xs },
  amount: { flexShrink: 1 },
});
