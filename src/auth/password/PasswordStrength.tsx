/*
 * Shows how far a typed password meets the shared rules, with nothing stored in between. The score
 * gives the bar both its width and its colour, while the list below asks each rule again for its
 * own mark, so bar and list follow the same `PASSWORD_RULES`.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import { PASSWORD_RULES, passwordValidityChecker } from "./passwordRules";

/** A bar that fills with each rule that is met, and the rules. */
export function PasswordStrength({ password }: { password: string }) {
  const score = passwordValidityChecker(password);
  // With five rules each one is worth 20: "Harbou1" misses only the length, scores 4 and gives 80.
  const percent = (score * 100) / PASSWORD_RULES.length;
  // Green starts at 4, one rule short of a full score, so a green bar alone does not mean that
  // `checkNewPassword` accepts the password.
  const backgroundColor = score > 3 ? colors.success : score === 3 ? colors.warning : colors.danger;
  return (
    <View style={styles.strength}>
      <View
        accessible
        role="progressbar"
        aria-label="Password strength"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={styles.track}
      >
        <View style={[styles.bar, { width: `${percent}%`, backgroundColor }]} />
      </View>
      {PASSWORD_RULES.map(({ text, isMetBy }) => (
        <Text
          key={text}
          size="xs"
          weight={isMetBy(password) ? 500 : 400}
          color={isMetBy(password) ? colors.text : colors.placeholder}
          accessibilityLabel={`${text}: ${isMetBy(password) ? "met" : "not met"}`}
        >
          • {text}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strength: { gap: spacing.xxs },
  track: { marginBottom: spacing.xs, borderRadius: radii.pill, backgroundColor: colors.divider },
  // The least width keeps a score of nothing red.
  bar: { height: 4, minWidth: spacing.sm, borderRadius: radii.pill },
});
