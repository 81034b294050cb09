/*
 * Draws the removable chips for quick actions and attachments. Both exported components prepare a
 * short text and a full name, then leave the layout and the close button to `Chip`. Removal is
 * just reported; the owner of the list has to drop the entry.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { getAttachmentIcon, shortFileName } from "@/foundation/media";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { Text } from "@/foundation/ui/Text";

interface CustomActionTagProps {
  title: string;
  value?: string;
  onClose: () => void;
}

/** A quick action that waits for the message. */
export function CustomActionTag({ title, value = "", onClose }: CustomActionTagProps) {
  // The outer trim removes the blank left by a missing value: "Close" without a value stays
  // "Close", not "Close ".
  const text = `${title.trim()} ${value}`.trim();
  return <Chip text={text} name={text} onClose={onClose} />;
}

interface AttachmentItemProps {
  item?: { name?: string | null; type?: string | null };
  /**
   * The position in the owner's list, handed back unchanged by `onRemove`.
   */
  index: number;
  onRemove: (index: number) => void;
}

export function AttachmentItem({ item = {}, index, onRemove }: AttachmentItemProps) {
  // An attachment without a name, missing or empty, draws nothing, yet its place in the owner's
  // list still counts for the indexes of the others.
  if (!item.name) return null;
  return (
    <Chip
      icon={<AppIcon name={getAttachmentIcon(item.type ?? undefined)} size={16} />}
      text={shortFileName(item.name)}
      name={item.name}
      onClose={() => onRemove(index)}
    />
  );
}

interface ChipProps {
  icon?: ReactNode;
  text: string;
  /** In full, for screen readers. */
  name: string;
  onClose: () => void;
}

function Chip({ icon, text, name, onClose }: ChipProps) {
  return (
    <View style={styles.chip} {...keepsFocus}>
      <View style={styles.face} />
      {icon}
      <Text size="xs" weight={500} numberOfLines={1} style={styles.text}>
        {text}
      </Text>
      <IconButton icon="close" label={`Remove ${name}`} size={16} onPress={() => onClose()} />
    </View>
  );
}

/**
 * The face comes first in the chip and is positioned absolutely, so it lies behind the content
 * without affecting the layout. The text's negative margin draws the close button nearer,
 * offsetting part of the space inside its target.
 */
const styles = StyleSheet.create({
  chip: { flexDirection: "row", alignItems: "center", gap: spacing.xs, paddingLeft: spacing.sm },
  // Smaller than the chip, whose size is that of its button's target.
  face: {
    position: "absolute",
    top: 7,
    bottom: 7,
    left: 0,
    right: 7,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.md,
    backgroundColor: colors.surface,
  },
  text: { maxWidth: 240, marginRight: -spacing.md },
});
