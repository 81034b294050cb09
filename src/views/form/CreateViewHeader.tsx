/*
 * Shows a title and a close button above a dividing line. The title takes all the free width,
 * which keeps the button at the far edge, and a press on it goes straight to the caller's
 * `goBack`.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { CloseButton } from "@/foundation/ui/buttons/CloseButton";
import { ScreenTitle } from "@/foundation/ui/ScreenTitle";

interface CreateViewHeaderProps {
  headerText: string;
  goBack: () => void;
}

export function CreateViewHeader({ headerText, goBack }: CreateViewHeaderProps) {
  return (
    <View style={styles.header}>
      <ScreenTitle text={headerText} style={styles.title} />
      <CloseButton onPress={goBack} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: "row",
    alignItems: "center",
    paddingLeft: spacing.lg,
    paddingRight: spacing.sm,
    paddingVertical: spacing.xs,
    borderBottomWidth: 1,
    borderColor: colors.divider,
  },
  title: { flex: 1 },
});
