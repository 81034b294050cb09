/*
 * Lets the agent add and remove tags, with the choice itself kept by the host. The picker holds
 * just the search text; a tap on a row or chip passes the tag to onToggle, and the change shows
 * once the host gives new chosenIds. While nothing is searched and tags are there, chosen tags
 * stand as chips above a few others; otherwise a filtered list takes their place.
 */
import { type ReactNode, useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { PickerList } from "@/foundation/ui/lists/PickerList";
import { Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { tagsLoad } from "@/store/tags/tagsSlice";
import type { TagNode } from "@/store/tags/tagTree";
import { PickerPanel } from "./PickerPanel";
import { PickerRow } from "./PickerRow";

const OFFERED_TAGS = 4;

const labelOf = ({ label, name }: TagNode) => label ?? name;

interface TagPickerProps {
  chosenIds: string[];
  /**
   * Called for adding and removing alike: the host has to tell them apart, for example by
   * chosenIds.
   */
  onToggle: (tag: TagNode) => void;
  onClose: () => void;
  isOpen?: boolean;
  /** Stands below the tags. */
  children?: ReactNode;
}

export function TagPicker({ chosenIds, onToggle, onClose, isOpen, children }: TagPickerProps) {
  const tags = useAppSelector((state) => state.conversationTags.allTags);
  const load = useStartupLoad(tagsLoad);
  const [query, setQuery] = useState("");
  // Not trimmed: a single space already counts as a search and finds labels that contain one.
  const wanted = query.toLowerCase();
  // Without tags the list is drawn even for an empty query, since it is the one that gets the
  // load.
  return (
    <PickerPanel title="Tags" onClose={onClose} isOpen={isOpen} query={query} setQuery={setQuery}>
      <View style={styles.content}>
        {wanted || !tags.length ? (
          <PickerList
            items={tags.filter((tag) => labelOf(tag).toLowerCase().includes(wanted))}
            keyOf={({ tagId }) => tagId}
            query={query}
            load={load}
            renderRow={(tag) => (
              <PickerRow
                role="checkbox"
                label={labelOf(tag)}
                isChosen={chosenIds.includes(tag.tagId)}
                onPress={() => onToggle(tag)}
              />
            )}
          />
        ) : (
          <ChosenAndRecent tags={tags} chosenIds={chosenIds} onToggle={onToggle} />
        )}
      </View>
      {children}
    </PickerPanel>
  );
}

interface ChosenAndRecentProps extends Pick<TagPickerProps, "chosenIds" | "onToggle"> {
  tags: TagNode[];
}

function ChosenAndRecent({ tags, chosenIds, onToggle }: ChosenAndRecentProps) {
  // In the order of chosenIds. An id without a tag in the store drops out: with tags a and b, the
  // ids b and x give just b.
  const chosen = chosenIds.flatMap((id) => tags.find(({ tagId }) => tagId === id) ?? []);
  // The filter comes before the cut, so chosen tags take up no place: of a to f with a and c
  // chosen, b, d, e and f remain. Cut first, only b and d would.
  const offered = tags.filter(({ tagId }) => !chosenIds.includes(tagId)).slice(0, OFFERED_TAGS);
  // With "handled", a tap on a row or chip counts at once while the keyboard is up, instead of
  // just putting the keyboard away.
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
      {chosen.length > 0 && (
        <>
          <Heading text="Added Tags" />
          <View style={styles.chips}>
            {chosen.map((tag) => (
              <Chip key={tag.tagId} label={labelOf(tag)} onPress={() => onToggle(tag)} />
            ))}
          </View>
        </>
      )}
      {tags.length > 0 && <Heading text="Recent Tags" />}
      {offered.map((tag) => (
        <PickerRow
          key={tag.tagId}
          role="checkbox"
          label={labelOf(tag)}
          onPress={() => onToggle(tag)}
        />
      ))}
    </ScrollView>
  );
}

const Heading = ({ text }: { text: string }) => (
  <Text
    size="xs"
    weight={600}
    color={colors.textMuted}
    accessibilityRole="header"
    style={styles.heading}
  >
    {text}
  </Text>
);

/**
 * The whole chip removes the tag, not just the cross; the spoken label says so, as in "Remove
 * VIP".
 */
function Chip({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Tappable accessibilityLabel={`Remove ${label}`} onPress={onPress} style={styles.chip}>
      <View style={styles.pill}>
        <Text size="xs" weight={500} color={colors.textOnBrand} style={styles.chipLabel}>
          {label}
        </Text>
        <AppIcon name="close" size={14} color={colors.textOnBrand} />
      </View>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  heading: { paddingHorizontal: spacing.lg, paddingTop: spacing.md, paddingBottom: spacing.xs },
  chips: {
    flexDirection: "row",
    flexWrap: "wrap",
    columnGap: spacing.sm,
    paddingHorizontal: spacing.lg,
  },
  // Its rim is the gap to the next line.
  chip: {
    maxWidth: "100%",
    minHeight: touchTarget,
    justifyContent: "center",
    paddingVertical: spacing.xxs,
  },
  pill: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    // Of two lines it is still a pill.
    borderRadius: spacing.lg,
    backgroundColor: colors.brand,
  },
  chipLabel: { flexShrink: 1 },
});
