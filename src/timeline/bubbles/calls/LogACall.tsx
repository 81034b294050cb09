/*
 * Draws an agent's call note as a bubble with a "Call Log" tag, or as a deleted message.
 */
import type { BubbleProps } from "../../bubbleProps";
import { Bubble, BubbleHeader, DeletedMessage } from "../Bubble";
import { MessageBody } from "../MessageBody";
import { tones } from "../tones";

/** What an agent has written down about a call. */
export function LogACall({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  // Fixed instead of taken from the message's side, so the deleted form keeps the note's colours
  // as well.
  const tone = tones.note;
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  return (
    <Bubble item={item} tone={tone}>
      <BubbleHeader item={item} tone={tone} name={item.user.name} tag="Call Log" />
      <MessageBody item={item} tone={tone} form="note" onLongPress={onLongPressMessage} />
    </Bubble>
  );
}
