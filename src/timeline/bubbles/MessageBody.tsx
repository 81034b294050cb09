/*
 * Draws what a bubble holds below its header: the HTML of the message, a "Show More" link and the
 * attachments. The link opens the item in a modal. A long press on any of these parts is passed on
 * to the same handler.
 */
import { StyleSheet } from "react-native";
import { navigate } from "@/foundation/navigation/navigationRef";
import type { ChatItem } from "@/foundation/records/message";
import { colors, spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { MessageHtml } from "../html/MessageHtml";
import type { HtmlForm } from "../html/prepareHtml";
import { Attachments } from "./Attachments";
import { type Tone, tones } from "./tones";

interface MessageBodyProps {
  item: ChatItem;
  tone: Tone;
  form: HtmlForm;
  onLongPress: () => void;
}

/** The text of a message, the way to all of it where the bubble shows less, and its files. */
export function MessageBody({ item, tone, form, onLongPress }: MessageBodyProps) {
  // Compared by identity: a mail is recognised by the shared paper tone itself, and a copy with
  // the same colours would not count.
  const isMail = tone === tones.paper;
  // Built once and placed in one of two spots. A mail has it below the text whether or not that
  // was cut; other messages have it only as part of what follows a cut.
  const showMore = (
    <Tappable
      hitSlop={spacing.sm}
      onPress={() => navigate("HTMLModal", { currentMessage: item })}
      onLongPress={onLongPress}
      style={styles.more}
    >
      <Text weight={500} color={tone === tones.agent ? tone.text : colors.accent}>
        Show More
      </Text>
    </Tappable>
  );
  return (
    <>
      <MessageHtml
        html={item.text}
        form={form}
        whenCut={
          <>
            <Text color={tone.muted}>…</Text>
            {!isMail && showMore}
          </>
        }
        onLongPress={onLongPress}
      />
      {isMail && showMore}
      <Attachments
        attachments={item.attachments}
        isAlone={!item.text}
        isSending={item.isPending}
        tone={tone}
        onLongPress={onLongPress}
      />
    </>
  );
}

const styles = StyleSheet.create({
  more: { alignSelf: "flex-start", paddingTop: spacing.sm, paddingBottom: spacing.xxs },
});
