import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Text } from "@/foundation/ui/Text";

interface CreateViewHeaderProps {
  headerText: string;
  goBack: () => void;
}

export function CreateViewHeader({ headerText, goBack }: CreateViewHeaderProps) {
  return (
    <View style={styles.header}>
      <Text size="xl" weight={600} accessibilityRole="header" style={styles.title}>
        {headerText}
      </Text>
      <IconButton icon="close" label="Close" size={24} color={colors.iconDark} onPress={goBack} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: "row",
    alignItems: "center",
    paddingLeft: spacing.lg,
    paddingRight: spacing.xs,
    paddingVertical: spacing.xs,
    borderBottomWidth: 1,
    borderColor: colors.divider,
  },
  title: { flex: 1 },
});
