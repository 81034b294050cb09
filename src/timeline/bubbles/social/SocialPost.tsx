import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Avatar } from "@/foundation/ui/avatars/Avatar";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { BUBBLE_PADDING, Bubble } from "../Bubble";
import { tones } from "../tones";
import { ChatBubbleTopHeader } from "./ChatBubbleTopHeader";
import { PostPicture, PostVideo } from "./PostMedia";
import { getReactionOrLikeText } from "./postCounts";

/** The post of the shop that a conversation of comments is about. */
export function SocialPost(props: BubbleProps) {
  const { currentMessage: item, onLongPressMessage } = props;
  const post = item.otherDetails;
  if (!post) return null;
  const { postImage, postTime, postDescription, commentCount } = post;
  const author = post.postFrom || post.ownerName;
  const { count, text } = getReactionOrLikeText(item.mediaType, post);
  const tone = tones.paper;
  return (
    <>
      <ChatBubbleTopHeader {...props} />
      <Bubble item={item} tone={tone} isWide style={styles.card}>
        <View style={styles.author}>
          <Avatar name={author} size={32} backgroundColor="rgb(229, 115, 115)" />
          <View style={styles.names}>
            <Text numberOfLines={1} weight={600}>
              {author}
            </Text>
            {!!postTime && (
              <Text size={11} color={tone.muted}>
                {postTime}
              </Text>
            )}
          </View>
        </View>
        {!!postImage &&
          (post.mediaType === "VIDEO" ? (
            <PostVideo key={postImage} url={postImage} onLongPress={onLongPressMessage} />
          ) : (
            <PostPicture url={postImage} />
          ))}
        {!!postDescription && <Text numberOfLines={3}>{postDescription}</Text>}
        <View style={styles.counts}>
          <Text size={12} color={tone.muted}>
            {count} {text}
          </Text>
          <Text size={12} color={tone.muted}>
            {commentCount ?? 0} comments
          </Text>
        </View>
      </Bubble>
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: spacing.sm,
    paddingVertical: BUBBLE_PADDING.across,
    borderWidth: 1,
    borderColor: colors.divider,
  },
  author: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  names: { flex: 1 },
  counts: { flexDirection: "row", justifyContent: "space-between" },
});
