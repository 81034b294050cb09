import { useState } from "react";
import { Image, StyleSheet, View } from "react-native";
import { Avatar } from "./Avatar";

interface GenericAvatarProps {
  /** The address of a picture. */
  assigneeImage?: string;
  /** Stands in for the picture. */
  assigneeName?: string;
  /** In steps of four points. */
  size?: number;
}

/** A person's picture, or the first letters of the name until it is there. */
export function GenericAvatar({ assigneeImage, assigneeName, size = 4 }: GenericAvatarProps) {
  const [shownImage, setShownImage] = useState<string>();
  const hasPicture = Boolean(assigneeImage) && shownImage === assigneeImage;
  return (
    <View aria-hidden>
      <Avatar
        // A picture may be transparent in places.
        name={hasPicture ? "" : assigneeName}
        size={size * 4}
        backgroundColor="#5F9EA0"
        fontSize={11}
      />
      {assigneeImage ? (
        <Image
          source={{ uri: assigneeImage }}
          resizeMode="cover"
          onLoad={() => setShownImage(assigneeImage)}
          style={[StyleSheet.absoluteFill, { borderRadius: size * 2 }]}
        />
      ) : null}
    </View>
  );
}
