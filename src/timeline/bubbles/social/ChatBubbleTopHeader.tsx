/*
 * Draws the line that names the social network and the way a conversation began, with a button to
 * the post where there is one to open. The item's type picks an entry from a table, and that entry
 * decides the channel, the words and whether the button is there.
 */
import { StyleSheet, View } from "react-native";
import {
  CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER,
  CONVERSATION_TYPE_FACEBOOK_POST,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER,
  CONVERSATION_TYPE_INSTAGRAM_POST,
  CONVERSATION_TYPE_FACEBOOK as FACEBOOK,
  CONVERSATION_TYPE_INSTAGRAM as INSTAGRAM,
} from "@/foundation/constants";
import { openAddress } from "@/foundation/openAddress";
import { colors, spacing } from "@/foundation/theme/tokens";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import type { BubbleProps } from "../../bubbleProps";
import { ChannelLine } from "../Bubble";

/**
 * Shared by both networks, so their post headers differ only in the channel.
 */
const POST = { label: "commented on post", hasLink: true };

/**
 * The keys are the types of header items, while the channel is the network's own conversation
 * type, which ChannelLine takes. An entry without hasLink gets no button.
 */
const HEADERS: Record<string, { channel: string; label: string; hasLink?: boolean }> = {
  [CONVERSATION_TYPE_FACEBOOK_POST]: { channel: FACEBOOK, ...POST },
  [CONVERSATION_TYPE_INSTAGRAM_POST]: { channel: INSTAGRAM, ...POST },
  [CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER]: { channel: FACEBOOK, label: "Facebook Message" },
  [CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER]: { channel: INSTAGRAM, label: "Direct Message" },
};

/** Says where on a social network the conversation began. */
export function ChatBubbleTopHeader({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  const header = HEADERS[item.type];
  // An item of any other type draws nothing.
  if (!header) return null;
  // The address is read on the press and not while drawing, so a missing postLink does not keep
  // the button away.
  const onPressIcon = () => openAddress(item.otherDetails?.postLink);
  return (
    <View style={styles.header}>
      <ChannelLine channel={header.channel} label={header.label} />
      {header.hasLink && (
        <IconButton
          icon="open-outline"
          label="Open post"
          size={14}
          color={colors.accent}
          onPress={onPressIcon}
          onLongPress={onLongPressMessage}
          style={styles.link}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: "row", alignItems: "center" },
  // The button keeps its size for the finger, and its icon stands close to the words.
  link: { marginLeft: -spacing.md },
});
