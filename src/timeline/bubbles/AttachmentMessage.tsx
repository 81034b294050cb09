/*
 * Shows a message whose whole content is one stored file, as a picture or as a named row with a
 * clip. The path in the message decides which of the two it is, and the same path is opened by a
 * tap. A long press goes to the row's message actions. A deleted message gets the shared notice
 * instead.
 */
import { Image } from "expo-image";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { attachmentURL, fileName, isImage } from "@/foundation/media";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { type BubbleProps, LONG_PRESS_MS } from "../bubbleProps";
import { openStoredFile } from "../media/shownMedia";
import { Bubble, DeletedMessage } from "./Bubble";
import { BubbleFooter } from "./BubbleFooter";
import { tones } from "./tones";

/** A message that is one stored file. It is light on either side. */
export function AttachmentMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  const { mediaValue, isDeleted } = item.otherDetails ?? {};
  // The colours are the customer's even for an agent's file. The side and the pointed corner still
  // follow the item, because Bubble works those out itself.
  const tone = tones.customer;
  // The notice has taken the place of its path.
  if (isDeleted) return <DeletedMessage item={item} tone={tone} />;
  // A value that isn't a string becomes an empty path: the label then falls back to "File" and a
  // tap does nothing.
  const path = typeof mediaValue === "string" ? mediaValue : "";
  return (
    <Tappable
      accessibilityLabel={path.split("/").at(-1) || "File"}
      onPress={() => path && openStoredFile(path)}
      delayLongPress={LONG_PRESS_MS}
      onLongPress={onLongPressMessage}
    >
      <Bubble item={item} tone={tone}>
        {isImage(path) ? (
          <Picture url={attachmentURL(path)} />
        ) : (
          <View style={styles.file}>
            <AppIcon name="attach" color={tone.muted} />
            <Text size={15}>{fileName(path)}</Text>
          </View>
        )}
        <BubbleFooter item={item} tone={tone} name={item.user.name} />
      </Bubble>
    </Tappable>
  );
}

/**
 * Holds the address that failed, not a yes or no. If A fails and the frame then gets B, the two
 * differ and B is tried; a plain flag would have hidden B behind the icon.
 */
function Picture({ url }: { url: string }) {
  // By address, because the list may hand this frame another picture.
  const [failed, setFailed] = useState<string>();
  return (
    <View style={styles.frame}>
      {failed === url ? (
        <AppIcon name="image-outline" size={32} color={colors.placeholder} />
      ) : (
        <Image
          source={url}
          recyclingKey={url}
          contentFit="contain"
          priority="high"
          onError={() => setFailed(url)}
          style={styles.picture}
        />
      )}
    </View>
  );
}

/**
 * The frame's size is fixed, so the row keeps its height whether the picture is loading, shown or
 * failed. The picture fills the frame, whose hidden overflow rounds its corners.
 */
const styles = StyleSheet.create({
  file: { flexDirection: "row", alignItems: "center", gap: spacing.xs, marginTop: spacing.xxs },
  frame: {
    width: 200,
    height: 200,
    marginTop: spacing.xs,
    alignSelf: "center",
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 18,
    overflow: "hidden",
    backgroundColor: colors.background,
  },
  picture: StyleSheet.absoluteFill,
});
