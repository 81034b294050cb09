/*
 * Shows a bottom sheet with a search field and the products found, each with its variants as
 * checkboxes. The query, the results and the selection all belong to the caller; the sheet keeps
 * no state of its own. Typing goes out through setSearchQuery and comes back as isSearching and
 * searchResults, from which Results picks what to show. A press on a variant goes out through
 * toggleProductSelection and comes back as a changed selectedProducts.
 */
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from "react-native";
import type { Amount, ShopProduct, ShopVariant } from "@/foundation/records/order";
import { box } from "@/foundation/theme/images";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { Choice } from "@/foundation/ui/inputs/Choice";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { NothingFound } from "@/foundation/ui/lists/NothingFound";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import type { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { CardImage } from "../order/CardImage";
import { Heading, SubHeading } from "../order/kit";
import { type AddedProduct, isAdded, titledVariant } from "./editedOrder";

/**
 * What the product rows need. The sheet gathers these props with a rest pattern and passes them
 * down untouched, so a member added here reaches ProductItem without further wiring.
 */
interface Selection {
  orderCurrencySymbol: string;
  selectedProducts: AddedProduct[];
  /**
   * "+" adds the variant and "-" takes it out again. The title has to be on the variant, since a
   * variant's own name does not tell which product it belongs to.
   */
  toggleProductSelection: (variant: ShopVariant & { title: string }, sign: "+" | "-") => void;
}

interface SearchProductsModalProps extends Selection {
  searchProductsModalData: ReturnType<typeof useModalStates>;
  searchQuery: string;
  setSearchQuery: (query: string) => void;
  /** Absent where the store did not answer. */
  searchResults?: ShopProduct[];
  isSearching: boolean;
}

/** Finds products of the store and adds their variants. It stays open for the next one. */
export function SearchProductsModal({
  searchProductsModalData: { isModalOpen, closeModal },
  searchQuery,
  setSearchQuery,
  searchResults,
  isSearching,
  ...selection
}: SearchProductsModalProps) {
  // The hook renders anew when the window changes, as on rotation. The list gets half the height
  // on Android and two thirds elsewhere: of 900, that is 450 or 600.
  const { height } = useWindowDimensions();
  // The search field is child 0 of the scroll view and sticks to its top, so it needs a background
  // of its own or the results would show through. With "handled", a tap on a variant counts at
  // once while the keyboard is up, instead of just closing it.
  return (
    <BottomSheet
      isOpen={isModalOpen}
      onClose={closeModal}
      label="Add Product"
      backgroundColor={colors.background}
      hideHandle
    >
      <ActionsParentContainer
        heading="Add Product"
        onClose={closeModal}
        backgroundColor={colors.background}
      >
        <ScrollView
          style={[styles.area, { height: height / (Platform.OS === "android" ? 2 : 1.5) }]}
          keyboardShouldPersistTaps="handled"
          stickyHeaderIndices={[0]}
        >
          <View style={styles.search}>
            <SearchBar
              searchQuery={searchQuery}
              setSearchQuery={setSearchQuery}
              placeholder="Search Products"
              autoFocus
            />
          </View>
          <Results {...{ searchQuery, searchResults, isSearching, selection }} />
        </ScrollView>
      </ActionsParentContainer>
    </BottomSheet>
  );
}

interface ResultsProps
  extends Pick<SearchProductsModalProps, "searchQuery" | "searchResults" | "isSearching"> {
  selection: Selection;
}

function Results({ searchQuery, searchResults, isSearching, selection }: ResultsProps) {
  // The order of these checks matters. A running search comes first, so that results still absent
  // are not taken for a failure; absent results come before empty ones, as reading their length
  // would throw.
  if (isSearching) return <Spinner style={styles.notice} />;
  if (!searchResults) return <LoadFailure />;
  if (searchResults.length === 0) {
    // An empty list without a query means that nothing was asked for yet, so no message is shown.
    return searchQuery ? <NothingFound text="No products found" /> : null;
  }
  return searchResults.map((product) => (
    <ProductItem key={product.id} product={product} {...selection} />
  ));
}

function ProductItem({
  product,
  orderCurrencySymbol,
  selectedProducts,
  toggleProductSelection,
}: Selection & { product: ShopProduct }) {
  // A missing price reads as 0: with "€", undefined gives "€0" and 25.5 gives "€25.5". Nothing is
  // rounded or padded.
  const priced = (price: Amount | undefined) => `${orderCurrencySymbol}${price || 0}`;
  return (
    <View style={styles.product}>
      <View style={styles.row}>
        <ErrorBoundary>
          <CardImage imageSource={{ uri: product.imageURL }} defaultSource={box} size={48} />
        </ErrorBoundary>
        <View style={styles.name}>
          <Heading value={product.name || ""} />
          <SubHeading value={priced(product.price)} />
        </View>
      </View>
      {product.variants?.map((variant) => {
        // Worked out from the selection on each render and not stored, so a product removed in the
        // dialog is unticked here as well. It also decides the sign sent on the next press.
        const isTicked = isAdded(selectedProducts, variant);
        // The same titled variant supplies the spoken label and goes to the caller. On screen the
        // variant's name is enough, because the product's name stands above it.
        const titled = titledVariant(product, variant);
        return (
          <Choice
            key={variant.id}
            kind="checkbox"
            checked={isTicked}
            label={`${titled.title}, ${priced(variant.price)}`}
            hideLabel
            onPress={() => toggleProductSelection(titled, isTicked ? "-" : "+")}
          >
            <AppIcon
              name={isTicked ? "checkbox" : "square-outline"}
              size={22}
              color={isTicked ? colors.accent : colors.placeholder}
            />
            <Text size="xs" style={styles.name}>
              {variant.name || ""}
            </Text>
            <SubHeading value={priced(variant.price)} />
          </Choice>
        );
      })}
    </View>
  );
}

/**
 * The area may shrink below its set height but not grow, which keeps it inside a sheet with less
 * room.
 */
const styles = StyleSheet.create({
  area: { flexGrow: 0, flexShrink: 1, paddingHorizontal: spacing.lg },
  search: { paddingBottom: spacing.sm, backgroundColor: colors.background },
  notice: { padding: spacing.xl },
  product: { paddingVertical: spacing.sm, borderBottomWidth: 1, borderColor: colors.faint },
  row: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  name: { flex: 1 },
});
