/*
 * Draws a message as a bubble out of fixed styles and the message's raw values. The letter, the
 * time and the picture are constants, and markup in the text shows as plain characters.
 */
import { StyleSheet, Text, View } from "react-native";
import type { ConversationMessage } from "@/foundation/records/message";

/** A bubble that looks like the app's and works nothing out; whatever is no text gets a card. */
export function BareBubble({ message }: { message: ConversationMessage }) {
  const { mediaType, mediaValue, senderType } = message;
  // BareTimeline asks for mediaType on Text alone, so a message of another type comes without one
  // and gets the card too. The agent's row is reversed, which puts the face on the right. At most
  // 200 characters of the text are laid out.
  return (
    <View style={[styles.row, senderType === "agent" && styles.own]}>
      <View style={styles.face}>
        <Text style={styles.small}>A</Text>
      </View>
      <View style={styles.bubble}>
        <Text style={styles.small}>{senderType}</Text>
        {mediaType !== "text" && (
          <View style={styles.card}>
            <View style={styles.picture} />
            <Text style={styles.title}>{message.type}</Text>
          </View>
        )}
        <Text style={styles.text}>{mediaValue?.slice(0, 200)}</Text>
        <Text style={styles.small}>12:30</Text>
      </View>
    </View>
  );
}

/**
 * No image is loaded, so a card keeps its first height: 90 for the picture, 20 for a title of one
 * line and twice 8 of padding make 126.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", gap: 8, paddingHorizontal: 12, paddingBottom: 10 },
  own: { flexDirection: "row-reverse" },
  face: { width: 28, height: 28, borderRadius: 14, alignItems: "center", justifyContent: "center" },
  bubble: { maxWidth: "80%", padding: 12, borderRadius: 12, backgroundColor: "#f2f4f7" },
  card: { padding: 8, borderRadius: 8, backgroundColor: "#ffffff" },
  picture: { width: 160, height: 90, borderRadius: 8, backgroundColor: "#d0d5dd" },
  title: { fontFamily: "Inter-Medium", fontSize: 14, lineHeight: 20 },
  text: { fontFamily: "Inter-Regular", fontSize: 14, lineHeight: 20, color: "#344054" },
  small: { fontFamily: "Inter-Regular", fontSize: 11, lineHeight: 15, color: "#667085" },
});
