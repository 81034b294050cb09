import { ActivityIndicator, type ActivityIndicatorProps } from "react-native";
import { colors } from "../../theme/tokens";

/** The busy mark of controls and lists. */
export function Spinner({ color = colors.brand, ...rest }: ActivityIndicatorProps) {
  return <ActivityIndicator accessibilityLabel="Loading" color={color} {...rest} />;
}
