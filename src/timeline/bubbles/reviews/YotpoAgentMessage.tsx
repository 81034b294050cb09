/*
 * Draws an agent's reply as a wide bubble, with its labelled entries first, then the attachments
 * and the footer.
 */
import type { BubbleProps } from "../../bubbleProps";
import { Attachments } from "../Attachments";
import { Bubble, DeletedMessage } from "../Bubble";
import { BubbleFooter } from "../BubbleFooter";
import { tones } from "../tones";
import { Fields } from "./Fields";
import { replyFieldsOf } from "./reviewFields";

/** An agent's reply on the review platform, and whether it published what it answers. */
export function YotpoAgentMessage({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  const tone = tones.agent;
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  const fields = replyFieldsOf(item);
  // Undefined means a kind without reply labels, and then nothing is drawn. An empty list is
  // truthy, so a known kind without entries still gets its bubble.
  if (!fields) return null;
  return (
    <Bubble item={item} tone={tone} isWide>
      <Fields fields={fields} tone={tone} />
      <Attachments
        attachments={item.attachments}
        isAlone={false}
        isSending={item.isPending}
        tone={tone}
        onLongPress={onLongPressMessage}
      />
      <BubbleFooter item={item} tone={tone} name={item.user.name} />
    </Bubble>
  );
}
