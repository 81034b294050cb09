import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { spacing } from "../../theme/tokens";
import type { usePagedLoad } from "../lists/usePagedLoad";
import { PaginationComponent } from "./PaginationComponent";
import { OrderCardLoader } from "./placeholders";

/** What fills a widget page by page. */
export type Pages<Item> = ReturnType<typeof usePagedLoad<Item>>;

interface PagedCardsProps {
  pages: Omit<Pages<never>, "data" | "setData">;
  hasPager?: boolean;
  /** The cards of the page that is shown. */
  children: ReactNode;
}

/** The cards of a widget above their pager. */
export function PagedCards({ pages, hasPager = true, children }: PagedCardsProps) {
  return (
    <View style={styles.cards}>
      {pages.initialLoading ? (
        <>
          <OrderCardLoader />
          <OrderCardLoader />
        </>
      ) : (
        <>
          {children}
          {hasPager && pages.isCounted && <PaginationComponent {...pages} />}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ cards: { gap: spacing.sm + spacing.xxs } });
