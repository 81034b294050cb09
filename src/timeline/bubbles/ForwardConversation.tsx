/*
 * Shows a forwarded conversation in the colours of a note: header, recipients, then the text the
 * agent added, with a divider between them only if there is text.
 */
import type { BubbleProps } from "../bubbleProps";
import { Bubble, BubbleDivider, BubbleHeader, DeletedMessage } from "./Bubble";
import { MailRecipients } from "./MailRecipients";
import { MessageBody } from "./MessageBody";
import { tones } from "./tones";

/** The conversation went to somebody else by mail, with what the agent has added. */
export function ForwardConversation({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  // The details may be missing. The recipients are then left out, while the header and the body
  // still show.
  const mail = item.otherDetails;
  const tone = tones.note;
  if (mail?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  return (
    <Bubble item={item} tone={tone} isWide>
      <BubbleHeader
        item={item}
        tone={tone}
        name={item.user.name}
        tag="Forward Conversation"
        failedText="Failed, tap to resend"
      />
      {mail && <MailRecipients mail={mail} color={tone.muted} onLongPress={onLongPressMessage} />}
      {!!item.text && <BubbleDivider tone={tone} />}
      <MessageBody item={item} tone={tone} form="note" onLongPress={onLongPressMessage} />
    </Bubble>
  );
}
