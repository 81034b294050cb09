import { colors } from "../../theme/tokens";
import { useSpoken } from "../hooks/useSpoken";
import { Text } from "../Text";

/** Says under a field or a form what is wrong with it, if anything is. */
export function ErrorText({ text }: { text?: string }) {
  useSpoken(text);
  if (!text) return null;
  return (
    <Text size="xs" weight={500} color={colors.invalid} accessibilityLiveRegion="polite">
      {text}
    </Text>
  );
}
