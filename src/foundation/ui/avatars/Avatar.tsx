import { type ReactNode, useState } from "react";
import { Image, StyleSheet, View } from "react-native";
import { colors } from "../../theme/tokens";
import { Text } from "../Text";

interface AvatarProps {
  /** Its first two characters are shown. */
  name?: string;
  /** Points. */
  size: number;
  backgroundColor?: string;
  fontSize?: number;
  /** The address of a picture, which covers the disc once it has loaded. */
  picture?: string;
  /** Stands in for the initials. */
  placeholder?: ReactNode;
}

/** The drawing of every avatar: a picture, or initials on a coloured disc. */
export function Avatar({
  name = "",
  size,
  backgroundColor = "#5F9EA0",
  fontSize,
  picture,
  placeholder,
}: AvatarProps) {
  const [loadedPicture, setLoadedPicture] = useState<string>();
  // A picture may be transparent in places: nothing stays behind it.
  const isCovered = Boolean(picture) && loadedPicture === picture;
  const disc = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View aria-hidden style={[styles.centred, disc, { backgroundColor }]}>
      {!isCovered &&
        (placeholder ?? (
          <Text
            allowFontScaling={false}
            size={fontSize ?? size * 0.4}
            weight={600}
            color={colors.textOnDark}
          >
            {name.slice(0, 2).toUpperCase()}
          </Text>
        ))}
      {picture ? (
        <Image
          source={{ uri: picture }}
          resizeMode="cover"
          onLoad={() => setLoadedPicture(picture)}
          style={[styles.picture, disc]}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: "center", justifyContent: "center" },
  picture: { position: "absolute" },
});
