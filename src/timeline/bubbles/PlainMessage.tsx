/*
 * Draws messages that have no special bubble, and turns two header types into a bare channel line.
 * For the rest, plainContent supplies a tag and the item whose text is shown, and the side of the
 * sender decides colours and HTML form.
 */
import {
  CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER,
} from "@/foundation/constants";
import type { BubbleProps } from "../bubbleProps";
import { Bubble, BubbleHeader, ChannelLine, DeletedMessage } from "./Bubble";
import { MessageBody } from "./MessageBody";
import { plainContent } from "./plainContent";
import { isAgentSide, toneOfSide } from "./tones";

const CHANNEL_HEADERS: Record<string, { channel: string; label: string }> = {
  [CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER]: { channel: "facebook", label: "Facebook Message" },
  [CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER]: { channel: "instagram", label: "Direct Message" },
};

/** Stands in for every kind of message that has no bubble of its own. */
export function PlainMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  // Undefined for a type not listed above, though the Record type doesn't say so. Headers return
  // before the check for deletion.
  const header = CHANNEL_HEADERS[item.type];
  if (header) return <ChannelLine {...header} />;
  const tone = toneOfSide(item);
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  // The body gets the derived item, while frame and header keep the original with its sender and
  // state.
  const { tag, shown } = plainContent(item);
  return (
    <Bubble item={item} tone={tone}>
      <BubbleHeader item={item} tone={tone} name={item.user.name} tag={tag} />
      <MessageBody
        item={shown}
        tone={tone}
        form={isAgentSide(item) ? "agentChat" : "message"}
        onLongPress={onLongPressMessage}
      />
    </Bubble>
  );
}
