/*
 * Shows a picture from an address, else a bundled default, else an SVG text, in a square frame of
 * the same size in each case.
 */
import { Image } from "expo-image";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { radii } from "@/foundation/theme/tokens";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import type { PictureSource } from "./completeOrder";

interface CardImageProps {
  imageSource: PictureSource;
  /** Shown until the picture is there, and in its place when there is none. */
  defaultSource?: number;
  size?: number;
}

/** The picture of an order or a product. */
export function CardImage({ imageSource, defaultSource, size = 36 }: CardImageProps) {
  const { uri, source } = imageSource;
  const [failed, setFailed] = useState<string>();
  // Remembers the address that failed, not just that one did: if A fails and the component is then
  // given B, B is still tried.
  const picture = uri === failed ? undefined : uri;
  const frame = { width: size, height: size };
  // The SVG is drawn only without a default picture. With no SVG either, the empty frame still
  // keeps its place in the layout.
  if (!picture && !defaultSource) {
    return (
      <View style={[styles.centred, frame]}>{source && <SvgIcon xml={source} size={22} />}</View>
    );
  }
  return (
    <Image
      aria-hidden
      source={picture || defaultSource}
      placeholder={defaultSource}
      placeholderContentFit="contain"
      contentFit="contain"
      priority="high"
      recyclingKey={picture}
      onError={() => setFailed(uri)}
      style={[styles.picture, frame]}
    />
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: "center", justifyContent: "center" },
  picture: { borderRadius: radii.sm },
});
