/*
 * Lays out the cards of a widget with their pager below, or two placeholders while the first page
 * loads.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import type { usePaginationData } from "@/foundation/ui/lists/usePaginationData";
import { PaginationComponent } from "@/foundation/ui/widgets/PaginationComponent";
import { OrderCardLoader } from "@/foundation/ui/widgets/placeholders";

interface PagedCardsProps {
  /**
   * The data itself is left out because the caller turns it into cards and passes them as
   * children.
   */
  pages: Omit<ReturnType<typeof usePaginationData>, "data" | "setData"> & { isMissing: boolean };
  hasPager?: boolean;
  /** The cards of the page that is shown. */
  children: ReactNode;
}

/** The cards of a widget above their pager. */
export function PagedCards({ pages, hasPager = true, children }: PagedCardsProps) {
  // Only the initial load swaps the content for placeholders. The pager is hidden with it, and
  // receives the whole paging state afterwards.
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
          {hasPager && <PaginationComponent {...pages} />}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ cards: { gap: spacing.sm + spacing.xxs } });
