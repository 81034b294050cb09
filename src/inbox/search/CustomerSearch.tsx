/*
 * Searches customers, starting with the query that the route brings and then with what the agent
 * submits. The box and the search are separate states: typing changes only the text, and
 * `createPagedSearch` reports rows, progress and failure through `setFound`. The whole screen is
 * one list with a single section, whose header holds the search box and whose footer tells how the
 * search stands.
 */
import { type RouteProp, useRoute } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { SectionList, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import type { SearchRoutes } from "@/foundation/navigation/routes";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { ScreenTitle } from "@/foundation/ui/ScreenTitle";
import { Text } from "@/foundation/ui/Text";
import type { CustomerRecord } from "@/services/models/peopleSegment";
import { useAppDispatch } from "@/store/hooks";
import { addToPreviousSearch } from "@/store/screens/searchSlice";
import { CustomerCard } from "./CustomerCard";
import { findCustomers } from "./customers";
import { createPagedSearch, type Found, nothingYet } from "./pagedSearch";
import { SearchField } from "./SearchField";
import { SearchOutcome } from "./SearchOutcome";

/** The shop's customers by the start of their name, e-mail address or phone number. */
export function CustomerSearch() {
  const { query } = useRoute<RouteProp<SearchRoutes, "CustomerSearch">>().params;
  const dispatch = useAppDispatch();
  const goBack = useGoBack();
  const [text, setText] = useState(query);
  const [found, setFound] = useState<Found<CustomerRecord>>(nothingYet);
  // The initializer runs once, so the pages, the count and the order of requests survive each
  // drawing, and the effect below does not run again because of it.
  const [searches] = useState(() => createPagedSearch(findCustomers, setFound));
  // Searches on opening, without a submit. An empty query is sent too, and brings customers
  // without any condition on their name.
  useEffect(() => {
    searches.search(query);
  }, [searches, query]);

  const submit = () => {
    // Remembered on submitting, before the outcome is known. An empty text is left out of the
    // history but still searched, which lists all customers page by page.
    if (text) dispatch(addToPreviousSearch({ query: text, type: "CUSTOMERS" }));
    searches.search(text);
  };
  // The one section is there even without rows, so the box and the footer stay on the screen when
  // nothing is found. The title scrolls away, while the box sticks to the top as the section's
  // header.
  return (
    <SafeAreaView edges={["top"]} style={styles.screen}>
      <SectionList
        sections={[{ data: found.rows }]}
        keyExtractor={({ id }, index) => id || String(index)}
        keyboardShouldPersistTaps="handled"
        stickySectionHeadersEnabled
        ListHeaderComponent={
          <>
            <Tappable onPress={goBack} style={styles.back}>
              <AppIcon name="chevron-back" size={22} color={colors.brand} />
              <Text size="md" color={colors.brand}>
                Search
              </Text>
            </Tappable>
            <ScreenTitle text="Customers" style={styles.title} />
          </>
        }
        renderSectionHeader={() => (
          <View style={styles.pinned}>
            <SearchField
              text={text}
              onChangeText={setText}
              onSubmit={submit}
              onClear={() => {
                // After this no outcome is shown either: the cleared search has no text at all,
                // which differs from the empty box, so `SearchOutcome` draws nothing. The list
                // stays empty until the next submit.
                setText("");
                searches.clear();
              }}
            />
          </View>
        )}
        renderItem={({ item, index }) => (
          <CustomerCard
            creator={item}
            isFirst={index === 0}
            isLast={index === found.rows.length - 1}
          />
        )}
        renderSectionFooter={() =>
          found.isSearching || found.isLoadingMore ? (
            <Spinner size="large" style={styles.spinner} />
          ) : (
            <SearchOutcome found={found} text={text} onTryAgain={searches.search} />
          )
        }
        onScroll={searches.onScroll}
        onEndReached={searches.loadMore}
        onEndReachedThreshold={0.1}
      />
    </SafeAreaView>
  );
}

/**
 * `pinned` needs a background of its own, as the rows pass beneath the box while it sticks;
 * without one they would show through.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.sheet },
  back: {
    flexDirection: "row",
    alignItems: "center",
    alignSelf: "flex-start",
    minHeight: touchTarget,
    paddingHorizontal: spacing.sm,
  },
  title: { paddingHorizontal: spacing.lg },
  pinned: { backgroundColor: colors.sheet },
  spinner: { padding: spacing.xl },
});
