import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from "react-native";
import { yieldsToDrag } from "./yieldsToDrag";

export interface TappableProps extends Omit<PressableProps, "style"> {
  style?: StyleProp<ViewStyle>;
}

/** Anything that is pressed: it dims under the finger and is announced as a button. */
export function Tappable({ style, disabled, ...rest }: TappableProps) {
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      {...(rest.onLongPress && yieldsToDrag)}
      {...rest}
      style={({ pressed }) => [style, pressed && { opacity: 0.6 }, disabled && { opacity: 0.5 }]}
    />
  );
}
