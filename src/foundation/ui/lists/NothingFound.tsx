import { StyleSheet } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Text } from "../Text";

/** Stands in place of the rows of a list that is searched. */
export const NothingFound = ({ text = "Nothing found" }: { text?: string }) => (
  <Text color={colors.textMuted} align="center" style={styles.text}>
    {text}
  </Text>
);

const styles = StyleSheet.create({ text: { padding: spacing.xl } });
