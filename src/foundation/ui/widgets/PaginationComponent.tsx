/*
 * Draws the row under a paged list: the total, and between two links the page number with a few
 * dots. It keeps no page of its own; the caller passes the page and changes it in the handlers.
 * The last page comes from the caller's maxPage, so the page size is not known here.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Text } from "../Text";
import { LoadFailure, TotalCountValue, WidgetLinkButton } from "./parts";

/** More of them would not fit beside the links. */
const MOST_DOTS = 5;

interface PaginationComponentProps {
  onPressPrevious: () => void;
  onPressNext: () => void;
  /** From 1. */
  page: number;
  maxPage: (count: number) => number;
  /** Of all items, not of the pages. */
  count?: number;
  /** The page could not be loaded. */
  isMissing?: boolean;
}

/** The row under a paged list: the total, and the way to the other pages. */
export function PaginationComponent({
  onPressPrevious,
  onPressNext,
  page,
  maxPage,
  count = 0,
  isMissing = false,
}: PaginationComponentProps) {
  const last = maxPage(count);
  // Without a total there is nothing to page through, so the failure stands alone. With a known
  // total the row stays below it, and the other pages can still be reached.
  if (isMissing && count === 0) return <LoadFailure />;
  return (
    <>
      {isMissing && <LoadFailure />}
      <View style={styles.row}>
        <TotalCountValue value={`Total ${count}`} />
        {count > 0 && (
          <View style={styles.pager}>
            <PaginationButtton text="Previous" isAtEnd={page === 1} onPress={onPressPrevious} />
            <View style={styles.place}>
              <Text size="xs" align="center">{`${page}/${last}`}</Text>
              <PageDots page={page} pages={last} />
            </View>
            <PaginationButtton text="Next" isAtEnd={page >= last} onPress={onPressNext} />
          </View>
        )}
      </View>
    </>
  );
}

interface PaginationButttonProps {
  text: string;
  /** There is no page beyond this one. */
  isAtEnd: boolean;
  onPress: () => void;
}

/**
 * Takes isAtEnd out of the props and turns it into the disabled state and the plain text colour;
 * the rest goes on to the link.
 */
export function PaginationButtton({ isAtEnd, ...link }: PaginationButttonProps) {
  return (
    <WidgetLinkButton {...link} disabled={isAtEnd} color={isAtEnd ? colors.text : colors.brand} />
  );
}

function PageDots({ page, pages }: { page: number; pages: number }) {
  const shown = Math.min(pages, MOST_DOTS);
  // Keeps the current page in the middle until the window meets an end. Of 10 pages, page 4 shows
  // 2 to 6, page 1 shows 1 to 5 and page 10 shows 6 to 10. With 3 pages it starts at 1 throughout.
  const first = Math.max(1, Math.min(page - Math.floor(shown / 2), pages - shown + 1));
  return (
    <View aria-hidden style={styles.dots}>
      {Array.from({ length: shown }, (_, place) => first + place).map((each) => (
        <View key={each} style={[styles.dot, each === page && styles.current]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", justifyContent: "space-between" },
  pager: { flexDirection: "row", alignItems: "center", gap: spacing.md },
  place: { minWidth: 40, alignItems: "center", gap: spacing.xxs },
  dots: { flexDirection: "row", gap: 3 },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: colors.border },
  current: { backgroundColor: "black" },
});
