/*
 * Draws the header and the rows in which the choices for a special key are listed. Neither part
 * holds state: a row follows the fields of its choice, and presses go to the callbacks passed in.
 * The header is exactly `touchTarget` high and a row at least that, which the popover counts on
 * when it works out its height.
 */
import { StyleSheet, View } from "react-native";
import { tagIconXml } from "@/foundation/icons/tagIcon";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Portrait } from "@/foundation/ui/avatars/Portrait";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import type { Choice } from "./choices";

interface ChoiceHeaderProps {
  title: string;
  /**
   * Without it there is no back button, and the title is indented in its place.
   */
  onBack?: () => void;
  onClose: () => void;
}

export function ChoiceHeader({ title, onBack, onClose }: ChoiceHeaderProps) {
  return (
    <View style={[styles.header, !onBack && styles.indented]}>
      {onBack && <IconButton icon="chevron-back" label="Back" size={20} onPress={onBack} />}
      <Text weight={600} accessibilityRole="header" style={styles.fill}>
        {title}
      </Text>
      {/* Not "Close": the row of that name closes the conversation. */}
      <IconButton icon="close" label="Dismiss" size={20} onPress={onClose} />
    </View>
  );
}

/**
 * Label and preview are read out as one, as in "Shoe Size, 44". A tag that is too long loses its
 * beginning, so its end stays legible. An empty preview gives null, because a bare empty string
 * inside a View can be an error in React Native. The chevron marks a choice that leads to a second
 * level.
 */
export function ChoiceRow({
  id,
  label,
  preview,
  picture,
  step,
  onPress,
}: Choice & { onPress: () => void }) {
  return (
    <Tappable
      accessibilityLabel={preview ? `${label}, ${preview}` : label}
      onPress={onPress}
      style={styles.row}
    >
      {picture === "portrait" && <Portrait id={id} label={label} />}
      {picture === "tag" && <SvgIcon xml={tagIconXml} size={16} />}
      <View style={styles.fill}>
        <Text numberOfLines={1} ellipsizeMode={picture === "tag" ? "head" : "tail"}>
          {label}
        </Text>
        {preview ? (
          <Text size="xs" color={colors.textMuted} numberOfLines={1}>
            {preview}
          </Text>
        ) : null}
      </View>
      {step && <AppIcon name="chevron-forward" size={16} />}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: {
    height: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    backgroundColor: colors.surface,
  },
  indented: { paddingLeft: spacing.lg },
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
  },
});
