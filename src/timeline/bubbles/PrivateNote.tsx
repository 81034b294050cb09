/*
 * Shows an internal note in the note colours, with its own tag and failure text, or the notice if
 * it was deleted.
 */
import type { BubbleProps } from "../bubbleProps";
import { Bubble, BubbleHeader, DeletedMessage } from "./Bubble";
import { MessageBody } from "./MessageBody";
import { tones } from "./tones";

/** What agents write to each other. The customer never sees it. */
export function PrivateNote({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  const tone = tones.note;
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  // An empty user name counts as missing too, so the operator's name steps in for it.
  return (
    <Bubble item={item} tone={tone}>
      <BubbleHeader
        item={item}
        tone={tone}
        name={item.user.name || item.otherDetails?.operatorName}
        tag="Private Note"
        failedText="Failed, try again"
      />
      <MessageBody item={item} tone={tone} form="note" onLongPress={onLongPressMessage} />
    </Bubble>
  );
}
