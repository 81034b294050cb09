/*
 * Draws a conversation as a row of fixed height from the record's own fields, with constants for
 * the time, the channel and the brand. It keeps no state and formats nothing, so its cost is that
 * of the views and texts alone.
 */
import { StyleSheet, Text, View } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";

/**
 * A row that looks like the inbox's and works nothing out. It is drawn with the plainest parts, so that
 * whatever is added to the app's own row shows in the figures.
 */
export function BareRow({ item }: { item: ConversationRecord }) {
  // Joined once for both uses: the first line shows it whole, the face its first character. A
  // record without a creator does not throw here.
  const name = `${item.creator?.firstName} ${item.creator?.lastName}`;
  // The testID is what page.ts looks for, both to wait for the list and to note the time of the
  // first row; under another name, neither would find it. Subject and last message are cut to 40
  // characters before they are laid out, and a missing one leaves its text empty.
  return (
    <View testID="conversation-row" style={styles.row}>
      <View style={styles.line}>
        <View style={styles.dot} />
        <Text numberOfLines={1} style={[styles.text, styles.name]}>
          {name}
        </Text>
        <Text style={[styles.text, styles.small]}>12:30</Text>
      </View>
      <Text style={[styles.text, styles.small]}>CUSTOMER</Text>
      <Text numberOfLines={1} style={[styles.text, styles.name]}>
        {item.subject?.slice(0, 40)}
      </Text>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.text, styles.message]}>
          {item.lastMessageText?.slice(0, 40)}
        </Text>
        <View style={styles.channel} />
      </View>
      <View style={styles.line}>
        <View style={styles.face}>
          <Text style={[styles.text, styles.small]}>{name.slice(0, 1)}</Text>
        </View>
        <Text numberOfLines={1} style={[styles.text, styles.small, styles.filling]}>
          {item.assignee}
        </Text>
        <View style={styles.brand}>
          <Text style={[styles.text, styles.small]}>Tidewick</Text>
        </View>
      </View>
    </View>
  );
}

/**
 * In a list of styles the later one wins, so name replaces the face that text sets. The fixed
 * height makes rows alike whatever they say: the 7,200 points that frameWork rolls are some 41 of
 * them.
 */
const styles = StyleSheet.create({
  row: { height: 174, justifyContent: "space-evenly", paddingLeft: 36, paddingRight: 16 },
  line: { flexDirection: "row", alignItems: "center", gap: 8 },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: "#2970ff" },
  text: { fontFamily: "Inter-Regular", color: "#344054" },
  name: { flex: 1, fontFamily: "Inter-Medium", fontSize: 14, lineHeight: 20 },
  message: { flex: 1, fontSize: 12, lineHeight: 17 },
  small: { fontSize: 11, lineHeight: 15 },
  filling: { flex: 1 },
  channel: { width: 16, height: 16, borderRadius: 4, backgroundColor: "#98a2b3" },
  face: { width: 20, height: 20, borderRadius: 10, alignItems: "center" },
  brand: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 20, backgroundColor: "#d0d5dd" },
});
