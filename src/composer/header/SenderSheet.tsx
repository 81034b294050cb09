/*
 * Lists the possible senders in a bottom sheet with a search box and reports the row that was
 * pressed. `SenderSheet` handles opening and dismissal, while `SenderList` inside it holds the
 * query and filters the rows with it. Neither changes the selection or closes the sheet: the owner
 * does both in its callbacks and passes new props down.
 */
import { Image } from "expo-image";
import { useState } from "react";
import { ScrollView, StyleSheet, useWindowDimensions, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { NothingFound } from "@/foundation/ui/lists/NothingFound";
import { findItems, type PickListItem } from "@/foundation/ui/lists/pickList";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { SheetTitle } from "@/foundation/ui/overlays/SheetTitle";
import { Text } from "@/foundation/ui/Text";

const MARK_WIDTH = 4;

export interface SenderRow extends PickListItem {
  image?: string;
  /**
   * Not called in the sheet: the whole row goes to `onPick`, and the owner decides when to run
   * this.
   */
  choose: () => void;
}

interface SenderSheetProps {
  isOpen: boolean;
  /**
   * Serves twice, as the label of the sheet and as the heading above the search box.
   */
  title: string;
  rows: SenderRow[];
  onPick: (row: SenderRow) => void;
  onDismiss: () => void;
}

export function SenderSheet({ isOpen, title, rows, onPick, onDismiss }: SenderSheetProps) {
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onDismiss}
      label={title}
      backgroundColor={colors.background}
    >
      <SenderList title={title} rows={rows} onPick={onPick} />
    </BottomSheet>
  );
}

/**
 * The query lives here and not in `SenderSheet`, so it lasts as long as the sheet's content stays
 * mounted.
 */
function SenderList({ title, rows, onPick }: Omit<SenderSheetProps, "isOpen" | "onDismiss">) {
  const [query, setQuery] = useState("");
  const { height } = useWindowDimensions();
  // Trimming keeps a blank at the end of the query from affecting the matches, while the search
  // box still shows the text as typed.
  const found = findItems(rows, query.trim());
  return (
    <>
      <SheetTitle text={title} />
      <View style={styles.search}>
        <SearchBar searchQuery={query} setSearchQuery={setQuery} placeholder="Search" />
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" style={{ height: height / 1.5 }}>
        {found.map((row) => (
          <Tappable
            key={row.id}
            accessibilityRole="radio"
            aria-checked={row.isSelected}
            onPress={() => onPick(row)}
            style={[styles.row, row.isSelected && styles.chosen]}
          >
            {row.image ? (
              <Image source={row.image} contentFit="contain" style={styles.image} />
            ) : null}
            <View style={styles.texts}>
              <Text>{row.heading}</Text>
              {row.subHeading ? (
                <Text size="xs" color={colors.textMuted}>
                  {row.subHeading}
                </Text>
              ) : null}
            </View>
          </Tappable>
        ))}
        {found.length === 0 && <NothingFound />}
      </ScrollView>
    </>
  );
}

/**
 * Each row has a left border of `MARK_WIDTH`, transparent unless chosen, and its padding is
 * reduced by the same amount. Content thus starts `spacing.lg` from the edge in both cases, and
 * selecting a row does not shift its text.
 */
const styles = StyleSheet.create({
  search: { paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  row: {
    minHeight: touchTarget + spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.lg - MARK_WIDTH,
    borderLeftWidth: MARK_WIDTH,
    borderColor: "transparent",
  },
  chosen: { backgroundColor: "#f2f7fe", borderColor: colors.brand },
  image: { width: 24, height: 24 },
  texts: { flex: 1 },
});
