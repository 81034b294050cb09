/*
 * Draws an order shared in the conversation as a card: logo, title, date, status badge, amount,
 * quantity and the chosen items. The message text is parsed into a raw record, and orderCardOf
 * turns that record into ready strings, so the parts below only lay out text and leave out what is
 * empty. The raw record is kept beside the card, because the details screen is opened with it and
 * not with the shortened strings. A deleted message or a text that yields no record ends the
 * rendering early.
 */
import { Image } from "expo-image";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { navigate } from "@/foundation/navigation/navigationRef";
import { parseRecord } from "@/foundation/reports/recordFields";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { useAppDispatch } from "@/store/hooks";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import type { BubbleProps } from "../../bubbleProps";
import { BUBBLE_PADDING, Bubble, DeletedMessage } from "../Bubble";
import { toneOfSide, tones } from "../tones";
import { type Figure, type OrderCard, orderCardOf } from "./orderCard";

/** An order that was shared in the conversation, and the way to its details. */
export function OrderMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  // Stands above the early returns because a hook has to run on every render, also once the
  // message has become a deleted one.
  const dispatch = useAppDispatch();
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={toneOfSide(item)} />;
  // The text is the order itself, in serialized form. Where it cannot be read as a record, nothing
  // is drawn, not even a bubble.
  const orderDetails = parseRecord(item.text);
  if (!orderDetails) return null;

  const order = orderCardOf(orderDetails);
  const open = () => {
    navigate("OrderModal", { orderDetails, messageDetails: item.otherDetails });
    dispatch(blurEditorAction());
  };
  // Built before it is decided whether it can be tapped, so both outcomes share one layout. The
  // `!!` turns an empty string into false, since React Native takes text only inside a Text and
  // not as a bare child of a View.
  const card = (
    <Bubble item={item} tone={tones.paper} style={styles.card}>
      <View style={styles.row}>
        <StoreLogo url={order.logo} />
        <View style={styles.fill}>
          <Text weight={600}>{order.title}</Text>
          {!!order.date && <Caption text={order.date} />}
        </View>
        <View style={[styles.badge, { backgroundColor: order.badgeColor }]}>
          <Text size={12} weight={500} align="center" numberOfLines={2}>
            {order.status}
          </Text>
        </View>
      </View>
      <View style={styles.row}>
        <Column {...order.amount} />
        <Column {...order.quantity} />
      </View>
      {order.items.length > 0 && <SelectedItems {...order} />}
    </Bubble>
  );
  // Without the order's id there is nothing more to see.
  if (!orderDetails.orderDbId) return card;
  return (
    <Tappable onPress={open} onLongPress={onLongPressMessage}>
      {card}
    </Tappable>
  );
}

function StoreLogo({ url }: { url: string }) {
  // Holds the address that failed instead of a yes or no. When the component is given another
  // order's logo, the two no longer match and the new image gets its own try, without an effect to
  // reset the state.
  const [failed, setFailed] = useState<string>();
  if (!url || url === failed) {
    return (
      <View style={[styles.logo, styles.noLogo]}>
        <AppIcon name="storefront-outline" size={18} />
      </View>
    );
  }
  return (
    <Image
      source={url}
      recyclingKey={url}
      contentFit="contain"
      onError={() => setFailed(url)}
      style={styles.logo}
    />
  );
}

function Caption({ text }: { text: string }) {
  return (
    <Text size={12} color={tones.paper.muted}>
      {text}
    </Text>
  );
}

/**
 * Both columns have flex 1, so amount and quantity each take half of the row however long their
 * values are.
 */
function Column({ label, value }: Figure) {
  return (
    <View style={styles.fill}>
      <Caption text={label} />
      <Text size={15} weight={600}>
        {value}
      </Text>
    </View>
  );
}

function SelectedItems({ itemsHeader, items }: Pick<OrderCard, "itemsHeader" | "items">) {
  return (
    <View style={styles.items}>
      {!!itemsHeader && <Caption text={itemsHeader} />}
      {items.map(({ label, value }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two lines may read the same
        <View key={place} style={styles.item}>
          <Text size={13} style={styles.fill}>
            {label}
          </Text>
          <Text size={13} weight={500}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The strip of items undoes the padding around it with negative margins, so that its background
 * reaches the card's edges. Its marginBottom has to stay the opposite of the card's
 * paddingVertical, and its sides follow BUBBLE_PADDING.across.
 */
const styles = StyleSheet.create({
  card: {
    width: 296,
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderWidth: 1,
    borderColor: colors.divider,
  },
  row: { flexDirection: "row", alignItems: "center", gap: 10 },
  fill: { flex: 1 },
  logo: { width: 34, height: 34, borderRadius: radii.md },
  noLogo: { alignItems: "center", justifyContent: "center", backgroundColor: colors.surfaceStrong },
  badge: {
    maxWidth: "40%",
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radii.lg,
  },
  items: {
    gap: spacing.xs,
    marginHorizontal: -BUBBLE_PADDING.across,
    marginBottom: -spacing.md,
    paddingHorizontal: BUBBLE_PADDING.across,
    paddingVertical: 10,
    backgroundColor: colors.surface,
  },
  item: { flexDirection: "row", gap: spacing.md },
});
