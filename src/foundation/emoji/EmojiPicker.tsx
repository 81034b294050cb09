/*
 * Shows a bottom sheet in which an emoji is chosen by category or by search. The outer component
 * owns opening and closing, and the inner one holds the category and the query. A query that isn't
 * blank takes precedence over the category, and choosing a category clears it. A tapped emoji
 * travels up through the pick handler, which closes the sheet and then reports the emoji.
 */
import { FlashList } from "@shopify/flash-list";
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { colors, spacing, touchTarget } from "../theme/tokens";
import { AppIcon, type GlyphName } from "../ui/AppIcon";
import { Tappable } from "../ui/buttons/Tappable";
import { SearchBar } from "../ui/inputs/SearchBar";
import { BottomSheet } from "../ui/overlays/BottomSheet";
import { Text } from "../ui/Text";
import { type EmojiCategory, type EmojiRecord, emojisIn, searchEmojis } from "./emojis";

/**
 * The order here is the order of the tabs. Each name selects the emojis and also serves as the
 * tab's spoken label and the heading over the grid.
 */
const CATEGORIES: { name: EmojiCategory; icon: GlyphName }[] = [
  { name: "Smileys & Emotion", icon: "happy-outline" },
  { name: "People & Body", icon: "hand-left-outline" },
  { name: "Animals & Nature", icon: "paw-outline" },
  { name: "Food & Drink", icon: "pizza-outline" },
  { name: "Travel & Places", icon: "airplane-outline" },
  { name: "Activities", icon: "football-outline" },
  { name: "Objects", icon: "bulb-outline" },
  { name: "Symbols", icon: "shapes-outline" },
  { name: "Flags", icon: "flag-outline" },
];

interface EmojiPickerProps {
  isOpen: boolean;
  /** Also after a pick. */
  onClose: () => void;
  /**
   * Called after `onClose`, so a parent that resets state on closing has done so before it
   * receives the emoji.
   */
  onPick: (emoji: EmojiRecord) => void;
  /**
   * Without it the search field is absent, the query stays empty and the categories are the sole
   * way to browse.
   */
  hasSearch: boolean;
}

/** A sheet of all emojis, by category. */
export function EmojiPicker({ isOpen, onClose, onPick, hasSearch }: EmojiPickerProps) {
  const pick = (emoji: EmojiRecord) => {
    onClose();
    onPick(emoji);
  };
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      label="Emoji picker"
      backgroundColor={colors.background}
    >
      <Emojis onPick={pick} hasSearch={hasSearch} />
    </BottomSheet>
  );
}

function Emojis({ onPick, hasSearch }: Pick<EmojiPickerProps, "onPick" | "hasSearch">) {
  // The hook renders again when the window changes, so rotation updates both the column count and
  // the panel's height, which is 55% of the window: 440 for a height of 800.
  const { width, height } = useWindowDimensions();
  const [category, setCategory] = useState<EmojiCategory>("Smileys & Emotion");
  const [query, setQuery] = useState("");
  // Blanks alone don't count as a search, so typing a space leaves the category in view.
  const isSearching = query.trim() !== "";
  const emojis = isSearching ? searchEmojis(query) : emojisIn(category);
  const found = emojis.length > 0 ? "Search results" : "No emoji found";
  // Clearing the query is necessary: while it holds text, the results would hide the category just
  // chosen.
  const choose = (name: EmojiCategory) => {
    setCategory(name);
    setQuery("");
  };
  // During a search no tab is marked, and the heading tells whether anything was found. Taps
  // persist while the keyboard is open, so the first tap picks an emoji instead of merely closing
  // the keyboard.
  return (
    <View style={[styles.panel, { height: height * 0.55 }]}>
      {hasSearch && (
        <View style={styles.search}>
          <SearchBar searchQuery={query} setSearchQuery={setQuery} placeholder="Search emojis" />
        </View>
      )}
      <Categories chosen={isSearching ? undefined : category} onChoose={choose} />
      <Text size="xs" weight={500} color={colors.textMuted} role="heading" style={styles.heading}>
        {isSearching ? found : category}
      </Text>
      <FlashList
        // Other emojis start at their top.
        key={`${category} ${query}`}
        data={emojis}
        numColumns={Math.floor((width - 2 * MARGIN) / touchTarget)}
        keyExtractor={({ name }) => name}
        renderItem={({ item }) => (
          <Tappable
            accessibilityLabel={item.name.replaceAll("_", " ")}
            onPress={() => onPick(item)}
            style={styles.cell}
          >
            <Text size={28} allowFontScaling={false} numberOfLines={1} ellipsizeMode="clip">
              {item.character}
            </Text>
          </Tappable>
        )}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={styles.grid}
      />
    </View>
  );
}

interface CategoriesProps {
  /**
   * Absent during a search, and then no tab equals it.
   */
  chosen?: EmojiCategory;
  onChoose: (category: EmojiCategory) => void;
}

function Categories({ chosen, onChoose }: CategoriesProps) {
  return (
    <View role="tablist" style={styles.tabs}>
      {CATEGORIES.map(({ name, icon }) => (
        <Tappable
          key={name}
          accessibilityRole="tab"
          accessibilityLabel={name}
          aria-selected={name === chosen}
          onPress={() => onChoose(name)}
          style={[styles.tab, name === chosen && styles.chosenTab]}
        >
          <AppIcon name={icon} size={22} color={name === chosen ? colors.brand : colors.icon} />
        </Tappable>
      ))}
    </View>
  );
}

/**
 * Used by the tabs, the grid's padding and the column count, which must agree. With a margin of 8
 * and a touch target of 44, for example, a width of 390 leaves 374 and gives 8 columns. It may
 * stand below the components because they read it only when rendering.
 */
const MARGIN = spacing.sm;

/**
 * Every tab has a bottom border, transparent until chosen, so marking one doesn't shift its icon.
 * Cells have a fixed height, which is why the emojis ignore the device's font scaling.
 */
const styles = StyleSheet.create({
  panel: { flexShrink: 1 },
  search: { paddingHorizontal: spacing.lg, paddingBottom: spacing.xs },
  tabs: {
    flexDirection: "row",
    paddingHorizontal: MARGIN,
    borderBottomWidth: 1,
    borderColor: colors.divider,
  },
  tab: {
    flex: 1,
    height: touchTarget,
    alignItems: "center",
    justifyContent: "center",
    borderBottomWidth: 2,
    borderColor: "transparent",
  },
  chosenTab: { borderColor: colors.brand },
  heading: { paddingHorizontal: spacing.lg, paddingTop: spacing.md, paddingBottom: spacing.xs },
  grid: { paddingHorizontal: MARGIN, paddingBottom: spacing.lg },
  cell: { height: 48, alignItems: "center", justifyContent: "center" },
});
