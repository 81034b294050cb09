/*
 * Draws a chevron that steps back in the navigator, or runs the caller's `onPress` in its place.
 */
import { useNavigation } from "@react-navigation/native";
import { colors } from "../../theme/tokens";
import { IconButton } from "./IconButton";

interface BackButtonProps {
  /** Replaces the step back in the navigator. */
  onPress?: () => void;
  size?: number;
  color?: string;
}

export function BackButton({ onPress, size, color = colors.textStrong }: BackButtonProps) {
  // Called even where `onPress` is given, so the button must stand inside a navigation context.
  const navigation = useNavigation();
  return (
    <IconButton
      icon="chevron-back"
      label="Back"
      size={size || 24}
      color={color}
      onPress={onPress ?? (() => navigation.goBack())}
    />
  );
}
