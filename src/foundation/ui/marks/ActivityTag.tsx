/*
 * Draws a dark tag with one line of text, joined from the participants and the action.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Text } from "../Text";

interface ActivityTagProps {
  /** Who, with the verb: "Anna is". */
  participants: string;
  /**
   * Follows the verb in `participants`: "Anna is" with "typing" reads "Anna is typing".
   */
  action: string;
}

/** Tells what colleagues are doing in a conversation. */
export function ActivityTag({ participants, action }: ActivityTagProps) {
  return (
    <View style={styles.tag}>
      <Text numberOfLines={1} maxFontSizeMultiplier={1.4} size={12} color={colors.textOnDark}>
        {participants} {action}
      </Text>
    </View>
  );
}

/**
 * The tag is as wide as its text, but may shrink beside others in a row.
 */
const styles = StyleSheet.create({
  tag: {
    alignSelf: "flex-start",
    flexShrink: 1,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderRadius: 5,
    backgroundColor: colors.surfaceDark,
  },
});
