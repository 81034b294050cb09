/*
 * Lets products be picked for a conversation and writes the pick back when Done is pressed. An
 * outer component waits until the linked products are known, then hands over to a dialog that
 * holds the chosen store, the draft choice, the current page and the search. Its three pages share
 * that state through props, so a tap on one page shows on the others. Taps change just the draft;
 * updateConversationProducts is called from Done, and Cancel closes without calling it.
 */
import { type Dispatch, type SetStateAction, useState } from "react";
import { StyleSheet, View } from "react-native";
import { DummySearchBar } from "@/commerce/actions/DummySearchBar";
import type { KnowledgeBaseState, LinkableProduct } from "@/customer/knowledge/knowledgeState";
import { isChosen, tapProduct } from "@/customer/knowledge/linked/productChoice";
import {
  AllOrdersWithProductsList,
  ProductsListOfOrder,
} from "@/customer/knowledge/panel/productLists";
import { ProductCard, SelectedProductCard } from "@/customer/knowledge/panel/productTiles";
import { ScenarioActionButton, ScenarioBackButton } from "@/customer/knowledge/panel/scenarioParts";
import { spacing } from "@/foundation/theme/tokens";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { NothingFound } from "@/foundation/ui/lists/NothingFound";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Dialog } from "@/foundation/ui/overlays/Dialog";
import { Text } from "@/foundation/ui/Text";
import { HeadingBase, LoadFailure } from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import { useAppSelector } from "@/store/hooks";
import { firstStore } from "./firstStore";
import { StoreRow } from "./StoreRow";
import { useProductSearch } from "./useProductSearch";

interface ProductSelectionProps {
  topicsData: KnowledgeBaseState;
  isOpen: boolean;
  onClose: () => void;
}

const HEADER = "Select a Product";

/** Links products to a conversation: from the customer's orders, or from all that a store sells. */
export function ProductSelection(props: ProductSelectionProps) {
  const { topicsData, isOpen, onClose } = props;
  // The choice starts from what is linked, and is saved in its place. A later load leaves it alone.
  const isUnread = topicsData.unread.includes("product") && !topicsData.conversationProducts.length;
  // Three things hold the dialog back: a load under way, a save under way, or products that could
  // not be read while none are at hand. Starting from an empty list in the last case would make
  // Done save over links that nobody has seen.
  const isKnown = !topicsData.loading && !topicsData.isSavingProducts && !isUnread;
  // Stays true once set. Saving turns isKnown false, and without this memory ProductDialog would
  // unmount in the middle of a save and lose the draft.
  const [wasKnown, setWasKnown] = useState(isKnown);
  // Setting state during render makes React render again at once, before children are shown; the
  // !wasKnown check stops this from looping.
  if (isKnown && !wasKnown) setWasKnown(true);
  if (isKnown || wasKnown) return <ProductDialog {...props} />;
  return (
    <Dialog
      isOpen={isOpen}
      onClose={onClose}
      header={HEADER}
      footer={<DialogButton title="Cancel" onPress={onClose} />}
    >
      {isUnread && !topicsData.loading ? <LoadFailure /> : <ContentLoader />}
    </Dialog>
  );
}

/**
 * Names the page inside the dialog. "main" comes first, and PageHeader leads back to it from the
 * other two.
 */
type Page = "main" | "previous orders" | "search";

interface PageProps {
  topicsData: KnowledgeBaseState;
  selectedProducts: LinkableProduct[];
  onPressProduct: (product: LinkableProduct) => void;
  setPage: Dispatch<SetStateAction<Page>>;
}

function ProductDialog({ topicsData, isOpen, onClose }: ProductSelectionProps) {
  const { conversationProducts, isSavingProducts } = topicsData;
  // The config may be absent, so the fallback below turns that into an empty list of stores.
  const connectors = useAppSelector((state) => state.auth.config?.["get/connector"]);
  const stores = Object.values(connectors ?? {});
  // The function runs on the first render alone, so connectors or orders that change later do not
  // move the user away from the store in use. It can yield undefined, which StoreRow and the
  // search name both allow for.
  const [store, setStore] = useState(() => firstStore(stores, topicsData));
  // Both begin as the same list. The draft is kept beside the list it began from because saving
  // needs the two: with one product linked and a second one tapped, chosen goes first to
  // updateConversationProducts and opened second.
  const [{ opened, chosen }, setChoice] = useState({
    opened: conversationProducts,
    chosen: conversationProducts,
  });
  const [page, setPage] = useState<Page>("main");
  // Called here and not in SearchPage, so its state outlives a trip back to the main page, which
  // unmounts SearchPage.
  const search = useProductSearch(store?.name);
  // A falsy answer leaves the dialog open with the draft intact, so Done can be pressed again.
  const save = async () => {
    if (await topicsData.updateConversationProducts(chosen, opened)) onClose();
  };

  // The same props serve all pages. The updater form of setChoice makes two quick taps build on
  // each other, where reading the choice from this render could drop the first.
  const pageProps: PageProps = {
    topicsData,
    selectedProducts: chosen,
    onPressProduct: (product) => setChoice((choice) => tapProduct(choice, product)),
    setPage,
  };
  const footer = (
    <>
      <DialogButton title="Cancel" onPress={onClose} />
      <DialogButton
        primary
        title={isSavingProducts ? "Adding products" : "Done"}
        isLoading={isSavingProducts}
        onPress={save}
      />
    </>
  );
  // Keying the guard by page mounts a new one on each switch, so nothing it or the page holds
  // carries over. StoreRow sits outside it and stays mounted.
  return (
    <Dialog isOpen={isOpen} onClose={onClose} header={HEADER} footer={footer}>
      <View style={styles.column}>
        <StoreRow stores={stores} store={store} setStore={setStore} />
        <DoubleTapGuard key={page} style={styles.column}>
          {page === "main" && <MainPage {...pageProps} />}
          {page === "previous orders" && <PreviousOrders {...pageProps} />}
          {page === "search" && <SearchPage {...pageProps} found={search} />}
        </DoubleTapGuard>
      </View>
    </Dialog>
  );
}

/**
 * The rest object, choice, holds selectedProducts and onPressProduct; it is passed on whole to the
 * product list below. Cards of selected products call the same onPressProduct as the lists do.
 */
function MainPage({ topicsData, setPage, ...choice }: PageProps) {
  const currency = useCurrencySymbol();
  const { firstOrder, allOrdersDetails } = topicsData;
  const { selectedProducts, onPressProduct } = choice;
  return (
    <>
      {selectedProducts.length > 0 && (
        <>
          <Text size="xs">{`Selected Products : ${selectedProducts.length}`}</Text>
          <View style={styles.chosen}>
            {selectedProducts.map((product) => (
              <SelectedProductCard
                key={product.id}
                product={product}
                currency={currency}
                onPress={onPressProduct}
              />
            ))}
          </View>
        </>
      )}
      <DummySearchBar placeholder="Search Products" onPress={() => setPage("search")} />
      {topicsData.unread.includes("orders") && <LoadFailure />}
      {firstOrder && (
        <>
          <HeadingBase value="Items in last order" />
          <ProductsListOfOrder key={firstOrder.id} orderDetails={firstOrder} {...choice} />
        </>
      )}
      {allOrdersDetails.length > 0 && (
        <ScenarioActionButton
          buttonText="Show Items in previous orders ->"
          onPress={() => setPage("previous orders")}
        />
      )}
    </>
  );
}

function PageHeader({ title, setPage }: { title: string } & Pick<PageProps, "setPage">) {
  return (
    <View style={styles.header}>
      <ScenarioBackButton onPress={() => setPage("main")} />
      <HeadingBase value={title} />
    </View>
  );
}

/**
 * choice is spread after topicsData, so the draft's props win should both carry a field of the
 * same name.
 */
function PreviousOrders({ topicsData, setPage, ...choice }: PageProps) {
  return (
    <>
      <PageHeader title="Items in previous orders" setPage={setPage} />
      <AllOrdersWithProductsList {...topicsData} {...choice} />
    </>
  );
}

interface SearchPageProps extends PageProps {
  found: ReturnType<typeof useProductSearch>;
}

/**
 * Nothing is announced before there are results: a missing list fails the length === 0 test, while
 * an empty one shows the notice. A running search hides the earlier tiles. A failure does not, so
 * with four results at hand the failure message stands above those four tiles.
 */
function SearchPage({ setPage, selectedProducts, onPressProduct, found }: SearchPageProps) {
  const { query, search, results, isSearching, hasFailed } = found;
  return (
    <>
      <PageHeader title="Search Products" setPage={setPage} />
      <SearchBar
        placeholder="Search Products"
        searchQuery={query}
        setSearchQuery={search}
        autoFocus
      />
      {isSearching && <Spinner style={styles.notice} />}
      {hasFailed && <LoadFailure />}
      {!isSearching && !hasFailed && results?.length === 0 && (
        <NothingFound text="No products found" />
      )}
      {!isSearching && results && (
        <View style={styles.tiles}>
          {results.map((product) => (
            <ProductCard
              key={product.id}
              product={product}
              productImage={product.imageURL}
              isSelected={isChosen(selectedProducts, product)}
              onPress={() => onPressProduct(product)}
            />
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.md },
  chosen: { gap: spacing.xs },
  header: { flexDirection: "row", alignItems: "center", gap: spacing.xs },
  tiles: { flexDirection: "row", flexWrap: "wrap", gap: spacing.sm },
  notice: { padding: spacing.xl },
});
