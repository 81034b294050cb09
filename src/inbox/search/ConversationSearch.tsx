/*
 * Searches conversations and shows, in one place, the recent searches, a spinner or the results.
 * `createPagedSearch` holds the state of the search and reports each change through `setFound`,
 * while the text in the box is kept apart, so the two can differ while the agent types. A search
 * starts on submitting, on trying again or on tapping a recent one, and is remembered only when it
 * has succeeded. Changes that a card makes to its conversation go back through the same search, so
 * that later pages build on them.
 */
import { useFocusEffect } from "@react-navigation/native";
import { createNextState } from "@reduxjs/toolkit";
import { FlashList } from "@shopify/flash-list";
import { useRef, useState } from "react";
import { Keyboard, StyleSheet, type TextInputInstance } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { navigate } from "@/foundation/navigation/navigationRef";
import type { UpdateConversations } from "@/foundation/navigation/routes";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { getConversationService } from "@/services/session/session";
import { useAppDispatch } from "@/store/hooks";
import { addToPreviousSearch, type PreviousSearch } from "@/store/screens/searchSlice";
import type { Thunk } from "@/store/store";
import { searchQuery } from "../listQuery";
import { ConversationCard } from "../row/ConversationCard";
import { createPagedSearch, type Found, nothingYet } from "./pagedSearch";
import { RecentSearches } from "./RecentSearches";
import { SearchField } from "./SearchField";
import { SearchOutcome } from "./SearchOutcome";

/**
 * An answer without a list counts as an empty page, as the paged search reads its length. A
 * rejection passes through and becomes a failed search.
 */
const request = async (text: string, count: number) =>
  (await getConversationService(searchQuery(text, count))) || [];

/** A search that an older one already covers is not listed again. */
const remember =
  (query: string): Thunk =>
  (dispatch, getState) => {
    // An older "Rosa Berg" covers "rosa", whatever the case of the letters, but an older "rosa"
    // does not cover "Rosa Berg", which is then added.
    const isCovered = getState().search.previousSearches.some((older) =>
      older.query.toLowerCase().includes(query.toLowerCase()),
    );
    if (!isCovered) dispatch(addToPreviousSearch({ query, type: "CONVERSATIONS" }));
  };

/** The Search tab: conversations by customer or by what was written. */
export function ConversationSearch() {
  const dispatch = useAppDispatch();
  const field = useRef<TextInputInstance>(null);
  const [text, setText] = useState("");
  const [found, setFound] = useState<Found<ConversationRecord>>(nothingYet);
  // Created once for the life of the screen. A new one at each drawing would lose the count of
  // rows and the order of the requests.
  const [searches] = useState(() => createPagedSearch(request, setFound));
  useFocusEffect(() => {
    const { current } = field;
    current?.focus();
    return () => current?.blur();
  });

  const searchConversations = async (query: string) => {
    // `search` gives false when it failed or a newer one overtook it, so neither is remembered. An
    // empty query asks for nothing.
    if (query && (await searches.search(query))) dispatch(remember(query));
  };
  const repeat = ({ query, type }: PreviousSearch) => {
    // Customers have their own screen, which starts the search itself from the query it is given.
    if (type === "CUSTOMERS") return navigate("CustomerSearch", { query });
    Keyboard.dismiss();
    setText(query);
    // The query is passed on directly, because `text` still has its old value until the next
    // drawing.
    searchConversations(query);
  };
  // Callers change a draft of the rows by id, and Immer makes the copy. Untouched rows remain the
  // same objects, so their remembered content holds. The order is that of the old rows: an id that
  // the change removes keeps its old row, and one that it adds is not shown.
  const updateResults: UpdateConversations = (change) =>
    searches.update((rows) => {
      const byId = Object.fromEntries(rows.map((row) => [row.id, row]));
      const changed = createNextState(byId, (draft) => change(draft));
      return rows.map((row) => changed[row.id] ?? row);
    });

  // True while the agent types a text that has not been submitted and there are no rows to keep.
  // With results for "rosa" on the screen, typing "rosal" leaves them there; after a search
  // without results it brings back the recent searches.
  const isUnsearched = !found.isSearching && found.text !== text && found.rows.length === 0;
  return (
    <SafeAreaView edges={["top"]} style={styles.screen}>
      <SearchField
        ref={field}
        text={text}
        onChangeText={setText}
        onSubmit={searchConversations}
        onClear={() => {
          // Emptying the box alone would leave the results in the search, and an answer still
          // under way could fill them in later.
          setText("");
          searches.clear();
        }}
      />
      {text === "" || isUnsearched ? (
        <RecentSearches onPress={repeat} />
      ) : found.isSearching ? (
        <Spinner size="large" style={styles.spinner} />
      ) : (
        <FlashList
          data={found.rows}
          keyExtractor={({ id }, index) => id || String(index)}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          renderItem={({ item }) => (
            <ConversationCard
              item={item}
              setconversationData={updateResults}
              canMultiSelect={false}
            />
          )}
          onScroll={searches.onScroll}
          onEndReached={searches.loadMore}
          onEndReachedThreshold={1}
          ListHeaderComponent={
            <SearchOutcome found={found} text={text} onTryAgain={searchConversations} />
          }
          ListFooterComponent={
            found.isLoadingMore ? <Spinner size="large" style={styles.spinner} /> : null
          }
        />
      )}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background },
  spinner: { padding: spacing.xl },
});
