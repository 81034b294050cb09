/*
 * Draws a conversation as a tappable row: subject over last message, then the time, the icon of
 * its type and a chevron. The wording comes from useFormattedConversationData, while the type is
 * read from the record itself. The text column takes the free width and cuts its lines to one, so
 * long text can't push the icons out.
 */
import { StyleSheet, View } from "react-native";
import { Ios_Chevron_Forward_Sharp } from "../../constants/customerProfile";
import type { ConversationRecord } from "../../records/conversation";
import { useFormattedConversationData } from "../../summaries";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { GetConversationIcon } from "../marks/GetConversationIcon";
import { Text } from "../Text";

interface CompactListItemProps {
  /**
   * May be partial or left out; an empty record then stands in. The default does not cover null.
   */
  item?: Partial<ConversationRecord>;
  onPress?: () => void;
}

/** A conversation as one row of a short list. */
export function CompactListItem({ item = {}, onPress }: CompactListItemProps) {
  // Called on the empty record too, as a hook must run in each render. An empty subject drops its
  // line, but the message line stays.
  const { subject, lastMessage, lastMessageTimeAgo } = useFormattedConversationData(item);
  return (
    <Tappable onPress={onPress} style={styles.row}>
      <View style={styles.texts}>
        {subject ? (
          <Text weight={500} numberOfLines={1}>
            {subject}
          </Text>
        ) : null}
        <Text size="xs" color={colors.textMuted} numberOfLines={1}>
          {lastMessage}
        </Text>
      </View>
      <Text size="xs" color={colors.textMuted}>
        {lastMessageTimeAgo}
      </Text>
      <GetConversationIcon conversationType={item.type} size={16} />
      <AppIcon name={Ios_Chevron_Forward_Sharp} size={16} />
    </Tappable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: touchTarget + spacing.md,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  texts: { flex: 1 },
});
