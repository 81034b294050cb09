/*
 * Holds the small controls around the list of views: a text button with an optional icon, the Done
 * and Discard buttons, and the label that marks edit mode. None of them keeps state; the buttons
 * just report a press to the caller.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Button } from "@/foundation/ui/buttons/Button";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";

interface ViewsActionButtonProps {
  onPress: () => void;
  text?: string;
  iconName?: GlyphName;
}

/**
 * The text is also the accessibility label, so a caller that gives only an icon leaves the button
 * without a spoken name. The press goes through `runQuietly`, while the two buttons below hand
 * `onPress` to `Button` directly.
 */
export function ViewsActionButton({ onPress, text = "", iconName }: ViewsActionButtonProps) {
  return (
    <Tappable accessibilityLabel={text} onPress={() => runQuietly(onPress)} style={styles.action}>
      {iconName && <AppIcon name={iconName} size={16} color={colors.brand} />}
      <Text size="xs" weight={500} color={colors.brand}>
        {text}
      </Text>
    </Tappable>
  );
}

export const SaveChangesButton = ({ onPress }: { onPress: () => void }) => (
  <Button
    title="Done"
    accessibilityLabel="Done"
    shape="compact"
    titleProps={{ color: colors.textOnBrand }}
    fill={colors.brand}
    before={<AppIcon name="check" size={16} color={colors.textOnBrand} />}
    onPress={onPress}
  />
);

export const DiscardButton = ({ onPress }: { onPress: () => void }) => (
  <Button
    title="Discard"
    shape="compact"
    titleProps={{ color: colors.brand }}
    fill="#F2F6FA"
    onPress={onPress}
  />
);

export const EditModeLabel = () => (
  <View style={styles.label}>
    <Text size="xs" weight={500} color={GREEN}>
      Edit Mode On
    </Text>
  </View>
);

/**
 * `EditModeLabel` above may use this constant because it reads it on rendering, after the module
 * has loaded. The styles below read it at once, so it has to stay above them.
 */
const GREEN = "#229371";

const styles = StyleSheet.create({
  action: {
    minWidth: touchTarget,
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xs,
  },
  label: {
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xs,
    borderWidth: 1,
    borderRadius: radii.sm,
    borderColor: GREEN,
    backgroundColor: "#EAF7F3",
  },
});
