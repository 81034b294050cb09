import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble, BubbleHeader } from "../Bubble";
import { toneOfSide } from "../tones";
import { returnJourney } from "./formValues";

/** The way through the topics of the knowledge base to the one that was chosen. */
export function ScenarioMessage({ currentMessage: item }: BubbleProps) {
  const titles = returnJourney(item.otherDetails?.mediaFormValue);
  if (!titles) return null;
  const tone = toneOfSide(item);
  return (
    <Bubble item={item} tone={tone}>
      <BubbleHeader item={item} tone={tone} name={item.user.name} />
      <Text size={15} color={tone.text}>
        {titles.join(" > ")}
      </Text>
    </Bubble>
  );
}
