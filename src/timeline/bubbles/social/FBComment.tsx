/*
 * Draws a Facebook comment with its author, its text or a note of who deleted it, and the
 * moderation buttons below. Unlike a deleted campaign or review, a deleted comment keeps its
 * bubble and header.
 */
import { useWindowDimensions } from "react-native";
import { deletedByName } from "@/foundation/people";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble, BubbleHeader } from "../Bubble";
import { MessageBody } from "../MessageBody";
import { isAgentSide, toneOfSide } from "../tones";
import { ACTIONS_WIDTH, CommentActions } from "./CommentActions";

/** A comment on the shop's Facebook page, of either side. */
export function FBComment(props: BubbleProps) {
  const { currentMessage: item, onLongPressMessage } = props;
  const { width } = useWindowDimensions();
  const { isDeleted, deletedBy } = item.otherDetails ?? {};
  const tone = toneOfSide(item);
  // A window 400 wide gives 280, but the bubble never gets narrower than ACTIONS_WIDTH, or the row
  // of buttons would not fit.
  return (
    <Bubble item={item} tone={tone} style={{ width: Math.max(width - 120, ACTIONS_WIDTH) }}>
      <BubbleHeader item={item} tone={tone} name={item.user.name} />
      {isDeleted ? (
        <Text italic color={tone.muted}>
          This comment was deleted{deletedByName(deletedBy)}.
        </Text>
      ) : (
        <MessageBody
          item={item}
          tone={tone}
          form={isAgentSide(item) ? "agentChat" : "message"}
          onLongPress={onLongPressMessage}
        />
      )}
      <CommentActions {...props} />
    </Bubble>
  );
}
