/*
 * Shows the customer's rating as a row of faces, with the chosen one larger and in colour. The row
 * is a single image to a screen reader, which reads the rating in words instead of going from face
 * to face.
 */
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble } from "../Bubble";
import { tones } from "../tones";
import { FACES, faceXml, ratingOf } from "./faces";

/** How the customer has rated the conversation. */
export function RatingMessage({ currentMessage: item }: BubbleProps) {
  // The text "4" picks the fourth face and reads "Rated great, 4 of 5". A text that is no number
  // from 1 to 5 picks none, so all faces stay small and grey.
  const { chosen, words } = ratingOf(item.text);
  return (
    <Bubble item={item} tone={tones.paper} style={styles.card}>
      <Text weight={500} align="center">
        Rate your Conversation
      </Text>
      <View accessible role="img" aria-label={words} style={styles.faces}>
        {FACES.map((face) => (
          <SvgIcon
            key={face.name}
            xml={faceXml(face, face === chosen)}
            size={face === chosen ? 56 : 36}
          />
        ))}
      </View>
    </Bubble>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 272,
    gap: spacing.sm,
    paddingVertical: spacing.md,
    borderWidth: 1,
    borderColor: colors.divider,
    borderTopWidth: 4,
    borderTopColor: colors.brand,
  },
  faces: { flexDirection: "row", alignItems: "center", justifyContent: "space-evenly" },
});
