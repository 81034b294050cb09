/*
 * Shows a text input with a search icon before it and a button after it that empties it. The text
 * belongs to the caller: typing and clearing both go through `setSearchQuery`. The bar itself
 * remembers only whether it has the focus, which changes the colour of its border.
 */
import { useState } from "react";
import { StyleSheet, TextInput, View } from "react-native";
import { fontFace } from "../../theme/fontFace";
import { colors, fontSizes, radii, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { IconButton } from "../buttons/IconButton";

interface SearchBarProps {
  /**
   * Pass an empty string for an empty field: that value alone hides the clear button and mutes the
   * text colour.
   */
  searchQuery?: string;
  /**
   * Gets the whole text after each change, and an empty string from the clear button.
   */
  setSearchQuery: (query: string) => void;
  /**
   * Also names the field for screen readers; when it is empty, they get "Search" instead.
   */
  placeholder?: string;
  autoFocus?: boolean;
  /**
   * Called without the query, so the caller reads the copy it already holds.
   */
  onSubmit?: () => void;
}

export function SearchBar({
  searchQuery,
  setSearchQuery,
  placeholder = "",
  autoFocus = false,
  onSubmit,
}: SearchBarProps) {
  const [isFocused, setIsFocused] = useState(false);
  const isEmpty = searchQuery === "";
  return (
    <View style={[styles.frame, isFocused && styles.focused]}>
      <AppIcon name="search" size={14} color={colors.textMuted} />
      <TextInput
        accessibilityLabel={placeholder || "Search"}
        value={searchQuery}
        onChangeText={setSearchQuery}
        onSubmitEditing={onSubmit}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        placeholder={placeholder}
        placeholderTextColor={colors.textMuted}
        autoFocus={autoFocus}
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="search"
        style={[styles.input, { color: isEmpty ? colors.textMuted : colors.text }]}
      />
      {!isEmpty && (
        <IconButton
          icon="close-circle-outline"
          label="Clear search"
          size={22}
          color={colors.textMuted}
          onPress={() => setSearchQuery("")}
        />
      )}
    </View>
  );
}

/**
 * The frame's minimum height includes its border of 1 above and below, which leaves a full
 * `touchTarget` inside.
 */
const styles = StyleSheet.create({
  frame: {
    flexDirection: "row",
    alignItems: "center",
    minHeight: touchTarget + 2,
    paddingLeft: spacing.md,
    borderWidth: 1,
    borderColor: colors.faint,
    borderRadius: radii.sm,
    backgroundColor: colors.surface,
  },
  focused: { borderColor: colors.divider },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: touchTarget - 2,
    paddingHorizontal: spacing.sm,
    paddingVertical: 0,
    fontFamily: fontFace(),
    fontSize: fontSizes.xs,
    outlineStyle: "solid",
    outlineWidth: 0,
  },
});
