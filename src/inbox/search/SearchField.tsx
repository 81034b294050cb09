/*
 * Draws the search box that both search screens use. It keeps no text of its own: what is typed
 * goes up through `onChangeText` and comes back as `text`, and the same value is handed over on
 * submitting.
 */
import type { Ref } from "react";
import { Keyboard, StyleSheet, type TextInputInstance, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { TextField } from "@/foundation/ui/inputs/TextField";

interface SearchFieldProps {
  /**
   * Lets a screen put the cursor into the box or take it out; a screen that needs neither leaves
   * it away.
   */
  ref?: Ref<TextInputInstance>;
  text: string;
  onChangeText: (text: string) => void;
  /** The keyboard's search key; nothing is searched while the agent types. */
  onSubmit: (text: string) => void;
  /**
   * The caller has to empty `text` here, since the box goes on showing what it is given.
   */
  onClear: () => void;
}

export function SearchField({ ref, text, onChangeText, onSubmit, onClear }: SearchFieldProps) {
  // Closes the keyboard as well, so the agent sees what takes the place of the results. The button
  // for it is there only while the box has text.
  const clear = () => {
    Keyboard.dismiss();
    onClear();
  };
  return (
    <View style={styles.band}>
      <TextField
        ref={ref}
        accessibilityLabel="Search"
        placeholder="Search"
        value={text}
        onChangeText={onChangeText}
        onSubmitEditing={() => onSubmit(text)}
        returnKeyType="search"
        autoCorrect={false}
        autoCapitalize="none"
        left={
          <View style={styles.icon}>
            <AppIcon name="search" size={18} color={colors.textMuted} />
          </View>
        }
        right={
          text !== "" && (
            <IconButton
              icon="close-circle-outline"
              label="Clear search"
              size={22}
              color={colors.textMuted}
              onPress={clear}
            />
          )
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  icon: { paddingLeft: spacing.md },
});
