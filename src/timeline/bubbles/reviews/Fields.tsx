import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import type { Tone } from "../tones";
import type { Field } from "./reviewFields";

/** Values under their labels, with a line between two. */
export function Fields({ fields, tone }: { fields: Field[]; tone: Tone }) {
  return fields.map(({ label, value }, place) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a label may be empty or stand twice
    <View key={place} style={[place > 0 && styles.following, { borderColor: tone.line }]}>
      {!!label && (
        <Text size={12} weight={500} color={tone.muted}>
          {label}
        </Text>
      )}
      <Text size={15} color={tone.text}>
        {value}
      </Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  following: {
    marginTop: spacing.sm,
    paddingTop: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
