/*
 * Draws two notices of the composer: a question with a checkbox, and a fixed warning. Neither
 * keeps state: a press on the checkbox hands the opposite of `publishReview` to
 * `setPublishReview`, and the owner passes the new value back in.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { Checkbox } from "@/foundation/ui/inputs/Checkbox";
import { Text } from "@/foundation/ui/Text";

/**
 * Used both as the visible text and as the checkbox's label, so the two cannot drift apart.
 */
const PUBLISH_QUESTION = "Do you want to publish this review?";

/**
 * `extraContent` stands in front of the text, and `keepsFocus` is spread over the whole line, not
 * just the checkbox.
 */
function Heading({ text, extraContent }: { text: string; extraContent?: ReactNode }) {
  return (
    <View style={styles.line} {...keepsFocus}>
      {extraContent}
      <Text size="xs" color={colors.textMuted} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

interface YotpoHeadingProps {
  publishReview: boolean;
  setPublishReview: (publishReview: boolean) => void;
}

/** The question above the answer to a review. */
export function YotpoHeading({ publishReview, setPublishReview }: YotpoHeadingProps) {
  const checkbox = (
    <Checkbox
      label={PUBLISH_QUESTION}
      iconSize={18}
      isChecked={publishReview}
      toggleCheckbox={() => setPublishReview(!publishReview)}
    />
  );
  return <Heading text={PUBLISH_QUESTION} extraContent={checkbox} />;
}

/** The warning about property tokens that have no value. */
export function ShowError() {
  return (
    <View role="alert" style={[styles.line, styles.error]}>
      <AppIcon name="information-circle" size={16} color={colors.danger} />
      <Text size="xs" color={colors.textStrong} style={styles.text}>
        Properties highlighted in red are not available.
      </Text>
    </View>
  );
}

/**
 * Without `flexShrink` the text would not give way in a row, and a long sentence could run past
 * the edge instead of wrapping.
 */
const styles = StyleSheet.create({
  line: { flexDirection: "row", alignItems: "center" },
  text: { flexShrink: 1 },
  error: {
    gap: spacing.sm,
    marginHorizontal: spacing.md,
    marginVertical: spacing.xs,
    padding: spacing.sm,
    borderRadius: radii.md,
    backgroundColor: colors.dangerSurface,
  },
});
