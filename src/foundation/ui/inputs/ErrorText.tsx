import { colors } from "../../theme/tokens";
import { Text } from "../Text";

/** Says under a field or a form what is wrong with it, if anything is. */
export function ErrorText({ text }: { text?: string }) {
  if (!text) return null;
  return (
    <Text size="xs" weight={500} color={colors.invalid} accessibilityLiveRegion="polite">
      {text}
    </Text>
  );
}
