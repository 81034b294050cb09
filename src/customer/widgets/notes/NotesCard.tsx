/*
 * Draws one note with its author, its age and the links to edit and delete it. The card changes
 * nothing itself: both links hand the whole note to the callbacks of its parent. Author and
 * picture are looked up by the note's operatorId, and the text goes through MessageHtml.
 */
import { StyleSheet, View } from "react-native";
import { Assignees } from "@/foundation/assignees";
import { timeAgo } from "@/foundation/dates";
import { assigneeName } from "@/foundation/people";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { GenericAvatar } from "@/foundation/ui/avatars/GenericAvatar";
import { Text } from "@/foundation/ui/Text";
import { WidgetLinkButton } from "@/foundation/ui/widgets/parts";
import type { NoteRecord } from "@/services/models/timeline";
import { MessageHtml } from "@/timeline/html/MessageHtml";

interface NotesCardProps {
  note: NoteRecord;
  onPressEdit: (note: NoteRecord) => void;
  onPressDelete: (note: NoteRecord) => void;
}

export function NotesCard({ note, onPressEdit, onPressDelete }: NotesCardProps) {
  const author = assigneeName(note.operatorId);
  // Where this is empty, the footer shows no age instead of a lone "ago".
  const age = timeAgo(note.createdAt, true);
  return (
    <View testID="customer-note" style={styles.card}>
      <View style={styles.text}>
        <MessageHtml html={note.text} form="customerNote" whenCut={<Text>…</Text>} />
      </View>
      <View style={styles.footer}>
        <View style={styles.origin}>
          <GenericAvatar
            assigneeImage={Assignees.getImgUrl(note.operatorId)}
            assigneeName={author}
            size={6}
          />
          <Text size="xs" color={colors.textMuted} numberOfLines={1} style={styles.author}>
            {author.length > LONGEST_NAME ? `${author.slice(0, LONGEST_NAME)}...` : author}
          </Text>
          <View style={styles.divider} />
          <Text size="xs" color={colors.textMuted} numberOfLines={1}>
            {age && `${age} ago`}
          </Text>
        </View>
        <WidgetLinkButton text="Edit" onPress={() => onPressEdit(note)} />
        <WidgetLinkButton text="Delete" onPress={() => onPressDelete(note)} />
      </View>
    </View>
  );
}

/**
 * A name of exactly 12 characters, "Support Team", is shown whole; "Customer Care" has 13 and
 * becomes "Customer Car...".
 */
const LONGEST_NAME = 12;

/**
 * origin takes the free width and pushes the links to the right edge. Within it the author may
 * shrink, so a long name gives way before the age does.
 */
const styles = StyleSheet.create({
  card: {
    paddingHorizontal: 14,
    paddingTop: 14,
    borderWidth: 1,
    borderColor: "#EAECF0",
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  text: { padding: spacing.sm, borderRadius: radii.sm, backgroundColor: "#f6f7fa" },
  footer: { flexDirection: "row", alignItems: "center" },
  origin: { flex: 1, flexDirection: "row", alignItems: "center", gap: spacing.sm },
  author: { flexShrink: 1 },
  divider: { width: 1, height: 12, backgroundColor: colors.border },
});
