/*
 * Draws a chat message or a mail, chosen by whether the message has an HTML value. A mail is split
 * into a coloured envelope with header and recipients and a white sheet with the body; a chat
 * message is one plain bubble. Deleted and unsupported messages return early with a short notice,
 * and a chosen option follows in a small bubble of its own.
 */
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../bubbleProps";
import { BUBBLE_PADDING, BUBBLE_RADIUS, Bubble, BubbleHeader, DeletedMessage } from "./Bubble";
import { MailRecipients } from "./MailRecipients";
import { MessageBody } from "./MessageBody";
import { senderNameOf } from "./mailHeader";
import { isAgentSide, isCustomerMail, toneOfSide, tones } from "./tones";

/** A chat message or a mail, of any channel and either side. */
export function TextMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  const message = item.otherDetails;
  // In a mail this tone colours the envelope alone. The sheet takes the paper tone, by which
  // MessageBody also knows that it is showing a mail.
  const tone = toneOfSide(item);
  if (message?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  // Tested after deletion, so a deleted message shows its notice even if its media was
  // unsupported. This bubble has no header and so no time or state.
  if (message?.fbDMData?.isUnsupported) {
    return (
      <Bubble item={item} tone={tones.customer}>
        <Text weight={500}>Unsupported Media</Text>
        <Text size={13} color={tones.customer.muted}>
          Media not yet supported by Instagram API
        </Text>
      </Bubble>
    );
  }

  // Made once for both layouts; just one of them is drawn.
  const header = <BubbleHeader item={item} tone={tone} name={senderNameOf(item)} />;
  return (
    <>
      {message?.htmlValue ? (
        <Bubble item={item} tone={tones.paper} isWide style={styles.mail}>
          <View style={[styles.envelope, { backgroundColor: tone.fill }]}>
            {header}
            <MailRecipients
              mail={message}
              color={tone.muted}
              cutAt={20}
              onLongPress={onLongPressMessage}
            />
          </View>
          <View style={styles.paper}>
            <MessageBody
              item={item}
              tone={tones.paper}
              form={isCustomerMail(item) ? "mail" : "message"}
              onLongPress={onLongPressMessage}
            />
          </View>
        </Bubble>
      ) : (
        <Bubble item={item} tone={tone}>
          {header}
          <MessageBody
            item={item}
            tone={tone}
            form={isAgentSide(item) ? "agentChat" : "message"}
            onLongPress={onLongPressMessage}
          />
        </Bubble>
      )}
      {!!message?.optionValue && (
        <Bubble item={item} tone={tones.customer} style={styles.option}>
          <Text size={15}>{message.optionValue}</Text>
        </Bubble>
      )}
    </>
  );
}

/**
 * The mail's frame has no padding, so that the envelope's colour reaches its edges, and each half
 * brings its own. The sheet's side padding is 1 less than the envelope's to make up for its border
 * of 1, which keeps both texts on one line. The option overrides the side set by Bubble, since its
 * style comes later, and so stands at the right for either sender.
 */
const styles = StyleSheet.create({
  mail: { paddingHorizontal: 0, paddingVertical: 0 },
  envelope: { paddingHorizontal: BUBBLE_PADDING.across, paddingVertical: BUBBLE_PADDING.down },
  paper: {
    paddingHorizontal: BUBBLE_PADDING.across - 1,
    paddingVertical: 10,
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: "#e8e8e8",
    borderBottomLeftRadius: BUBBLE_RADIUS,
    borderBottomRightRadius: BUBBLE_RADIUS,
  },
  option: { alignSelf: "flex-end", marginTop: spacing.xs },
});
