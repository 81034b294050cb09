/*
 * Renders what accompanies the composer's text: a warning, a row of quick action chips and a row
 * of files. It keeps no state of its own but reads the observed composer. Closing a chip or
 * removing a file hands a partial state to the composer's `set`, and the rows are built anew from
 * the state that follows.
 */
import type { ReactNode } from "react";
import { ScrollView, StyleSheet } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import type { Composer } from "../composer";
import { AttachmentItem, CustomActionTag, ShowError } from "../header";
import { quickActionChips } from "../inserts/quickActions";

/**
 * Filters by place and not by equality, so of two equal files just the chosen one goes. The result
 * is a new list; the one in the composer's state is left untouched.
 */
const without = <Item,>(list: Item[], place: number) => list.filter((_, at) => at !== place);

/** What goes with the text: the warning about its tokens, the quick actions and the files. */
export function EditorExtras({ composer }: { composer: Composer }) {
  const state = useObservable(composer);
  const { attatchments, existingAttachmentURL } = state;
  const { set } = composer;

  // The same file or action may be there twice, so only the place tells them apart.
  const actions = quickActionChips(state).map((chip, place) => (
    <CustomActionTag
      key={`action ${place.toString()}`}
      title={chip.title}
      value={chip.value}
      onClose={() => set(chip.without)}
    />
  ));
  const picked = attatchments.map((file, place) => (
    <AttachmentItem
      key={`picked ${place.toString()}`}
      item={file}
      index={place}
      onRemove={() => set({ attatchments: without(attatchments, place) })}
    />
  ));
  // Stored files are known by their path alone, so its last segment serves as the name:
  // “a/b/photo.png” shows as “photo.png”. The place counts within this list, not within the joined
  // row, because the removal filters this list.
  const stored = existingAttachmentURL.map((path, place) => (
    <AttachmentItem
      key={`stored ${place.toString()}`}
      item={{ name: path.split("/").pop() }}
      index={place}
      onRemove={() => set({ existingAttachmentURL: without(existingAttachmentURL, place) })}
    />
  ));
  return (
    <>
      {state.hasMissingProperty && <ShowError />}
      <ChipsRow chips={actions} />
      <ChipsRow chips={[...picked, ...stored]} />
    </>
  );
}

function ChipsRow({ chips }: { chips: ReactNode[] }) {
  // An empty row would still take up room between the others.
  if (chips.length === 0) return null;
  return (
    <ScrollView
      {...keepsFocus}
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.chips}
    >
      {chips}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  chips: { gap: spacing.sm, paddingHorizontal: spacing.md },
});
