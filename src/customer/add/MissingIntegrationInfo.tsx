/*
 * Shows a heading and a text that the caller supplies, and holds no wording of its own.
 */
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";

interface MissingIntegrationInfoProps {
  /**
   * Nothing in here depends on the channel, so another one needs only its own pair of texts.
   */
  data: { heading: string; text2: string };
}

/** How a channel is connected that the workspace doesn't have yet. */
export function MissingIntegrationInfo({ data }: MissingIntegrationInfoProps) {
  return (
    <View style={styles.texts}>
      <Text size={20} weight={600} accessibilityRole="header">
        {data.heading}
      </Text>
      <Text color="#667085">{data.text2}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { gap: spacing.sm, padding: spacing.lg, paddingTop: spacing.sm },
});
