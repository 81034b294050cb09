import { StyleSheet } from "react-native";
import { colors, radii, spacing } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { SvgIcon } from "../SvgIcon";
import { Text } from "../Text";
import { Tappable } from "./Tappable";

interface ActionButtonMainProps {
  buttonText: string;
  onPress?: () => void;
  /** SVG text. */
  icon: string;
  isLoading?: boolean;
}

/** A tile that shares its row evenly with the tiles beside it. */
export function ActionButtonMain({
  buttonText,
  onPress,
  icon,
  isLoading = false,
}: ActionButtonMainProps) {
  return (
    <Tappable onPress={onPress} accessibilityState={{ busy: isLoading }} style={styles.tile}>
      {isLoading ? <Spinner size="small" /> : <SvgIcon xml={icon} size={16} />}
      <Text weight={500} align="center">
        {buttonText}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minHeight: 64,
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xs,
    padding: spacing.sm,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.sm,
    backgroundColor: colors.surface,
  },
});
