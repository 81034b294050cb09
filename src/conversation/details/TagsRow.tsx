/*
 * Draws the tags of a conversation as one pressable row of small chips, with a plus sign at the
 * end. The chip and the plus are exported for use elsewhere too.
 */
import { StyleSheet, View } from "react-native";
import { getTruncatedTagLabel } from "@/foundation/summaries";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Text } from "@/foundation/ui/Text";
import { AttributeWithCustomValue } from "@/foundation/ui/widgets/attributeRows";
import type { TagNode } from "@/store/tags/tagTree";
import { emptyMarkXml, filledMarkXml } from "./icons";

interface TagsRowProps {
  tags: TagNode[];
  onPress: () => void;
}

/** Two tags show; of more than two, how many follow. */
export function TagsRow({ tags, onPress }: TagsRowProps) {
  // Five tags give two chips and "+3"; exactly two give no count; none leave the plus alone beside
  // the other icon. A tag with an empty name falls back to its label before shortening.
  return (
    <AttributeWithCustomValue
      keyName="Tags"
      iconName={tags.length ? filledMarkXml : emptyMarkXml}
      onPress={onPress}
    >
      <View style={styles.tags}>
        {tags.slice(0, 2).map(({ tagId, name, label }) => (
          <TagChip key={tagId} label={getTruncatedTagLabel(name || label)} />
        ))}
        {tags.length > 2 && <Text size="xs">{`+${tags.length - 2}`}</Text>}
        <PlusIcon />
      </View>
    </AttributeWithCustomValue>
  );
}

/**
 * Expects a label already shortened by the caller; one line and the full-width limit keep longer
 * text inside the chip.
 */
export function TagChip({ label }: { label: string }) {
  return (
    <View style={styles.chip}>
      <Text size={10} weight={500} numberOfLines={1}>
        {label}
      </Text>
    </View>
  );
}

/**
 * Has no press handler of its own; in TagsRow the handler is on the row around it.
 */
export function PlusIcon() {
  return (
    <View style={styles.plus}>
      <AppIcon name="add" size={10} />
    </View>
  );
}

const styles = StyleSheet.create({
  tags: {
    flex: 1,
    minWidth: 0,
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    gap: spacing.xs,
  },
  chip: {
    maxWidth: "100%",
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderRadius: radii.pill,
    backgroundColor: colors.surfaceStrong,
  },
  plus: {
    width: 20,
    height: 20,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.pill,
  },
});
