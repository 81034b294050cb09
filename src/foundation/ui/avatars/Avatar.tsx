import { View } from "react-native";
import { Text } from "../Text";

interface AvatarProps {
  /** Its first two characters are shown. */
  name?: string;
  /** Points. */
  size: number;
  backgroundColor: string;
  fontSize?: number;
}

/** Initials on a coloured disc. */
export function Avatar({ name = "", size, backgroundColor, fontSize = size * 0.4 }: AvatarProps) {
  return (
    <View
      aria-hidden
      style={{
        width: size,
        height: size,
        alignItems: "center",
        justifyContent: "center",
        borderRadius: size / 2,
        backgroundColor,
      }}
    >
      <Text allowFontScaling={false} size={fontSize} weight={600} color="white">
        {name.slice(0, 2).toUpperCase()}
      </Text>
    </View>
  );
}
