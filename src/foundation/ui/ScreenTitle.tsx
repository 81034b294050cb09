import type { StyleProp, TextStyle } from "react-native";
import { Text } from "./Text";

/** The title at the left end of a screen's head. */
export const ScreenTitle = ({ text, style }: { text: string; style?: StyleProp<TextStyle> }) => (
  <Text size="xl" weight={700} numberOfLines={1} accessibilityRole="header" style={style}>
    {text}
  </Text>
);
