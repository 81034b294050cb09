/*
 * Shows the two texts that grow while the assistant writes, the contact reason and the reply, each
 * followed by a cursor until its caller calls it completed. The cursor receives the same text, so
 * each added piece restarts its blinking.
 */
import { Span, Text } from "@/foundation/ui/Text";
import { BlinkingCursor } from "./BlinkingCursor";

interface WrittenText {
  textValue: string;
  isCompleted: boolean;
}

/** Why the customer has written. */
export function ContactReasonContainer({ textValue, isCompleted }: WrittenText) {
  return (
    <Text size={13}>
      <Span weight={600}>Contact reason:</Span> {textValue}{" "}
      {!isCompleted && <BlinkingCursor text={textValue} />}
    </Text>
  );
}

export function ResponseContainer({ textValue, isCompleted }: WrittenText) {
  return (
    <Text size={13}>
      {textValue} {!isCompleted && <BlinkingCursor text={textValue} />}
    </Text>
  );
}
