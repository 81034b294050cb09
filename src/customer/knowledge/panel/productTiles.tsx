import { StyleSheet, View } from "react-native";
import { CardImage } from "@/commerce/order/CardImage";
import { packageIconXml } from "@/commerce/order/icons";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import type { LinkableProduct } from "../knowledgeState";

/** So that a tile has room for a long word beside the price. */
const LARGEST = 1.2;

interface ProductImageCardProps {
  /** The address of a picture. */
  productImage?: string;
  size?: number;
}

export function ProductImageCard({ productImage, size = 36 }: ProductImageCardProps) {
  return <CardImage imageSource={{ uri: productImage, source: packageIconXml }} size={size} />;
}

interface ProductCardProps {
  product: LinkableProduct;
  productImage?: string;
  isSelected?: boolean;
  onPress?: () => void;
}

/** A product as a tile, to be chosen. */
export function ProductCard({
  product,
  productImage,
  isSelected = false,
  onPress,
}: ProductCardProps) {
  const currency = useCurrencySymbol() ?? "";
  return (
    <Tappable
      accessibilityLabel={isSelected ? `Remove ${product.name}` : undefined}
      aria-selected={isSelected}
      onPress={onPress}
      style={[styles.tile, isSelected && styles.selected]}
    >
      <ProductImageCard productImage={productImage} size={64} />
      <View style={styles.line}>
        <Text size="1xs" numberOfLines={2} maxFontSizeMultiplier={LARGEST} style={styles.shrink}>
          {product.name}
        </Text>
        {/* A long name leaves it in sight. */}
        <Text size="1xs" maxFontSizeMultiplier={LARGEST}>
          {`${currency}${product.price ?? ""}`}
        </Text>
      </View>
    </Tappable>
  );
}

interface SelectedProductCardProps {
  product: LinkableProduct;
  currency?: string;
  onPress: (product: LinkableProduct) => void;
}

/** A chosen product; a press takes it out of the choice. */
export function SelectedProductCard({ product, currency = "", onPress }: SelectedProductCardProps) {
  return (
    <Tappable
      accessibilityLabel={`Remove ${product.name}`}
      hitSlop={spacing.xs}
      onPress={() => runQuietly(() => onPress(product))}
    >
      <View style={styles.pill}>
        <Text size="xs" style={styles.shrink}>
          {product.name}
          {"  "}
          <Text size="xs" color={colors.textMuted}>{`${currency}${product.price ?? ""}`}</Text>
        </Text>
        <AppIcon name="close-outline" size={16} />
      </View>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  tile: {
    // Two stand side by side on a phone of 360 points, too.
    width: 140,
    alignItems: "center",
    gap: spacing.xs,
    // As thick as the heavier outline adds to it, so that nothing moves.
    padding: spacing.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.md,
  },
  selected: { padding: spacing.sm - 1, borderWidth: 2, borderColor: colors.brand },
  line: { maxWidth: "100%", flexDirection: "row", gap: spacing.xs },
  pill: {
    minHeight: touchTarget - spacing.sm,
    alignSelf: "flex-start",
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs,
    borderRadius: radii.pill,
    backgroundColor: colors.surfaceStrong,
  },
  shrink: { flexShrink: 1 },
});
