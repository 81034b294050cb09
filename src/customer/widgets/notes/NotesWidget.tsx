/*
 * Lists the notes about a customer and opens one dialog for writing a new note or editing an old
 * one. useNotes holds the notes and the calls that save and delete them; this component keeps just
 * which note the dialog is about. Deleting passes through askFirst, so deleteNote runs from its
 * callback and not from the press itself.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { getPaginatedData } from "@/foundation/lists";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { PagedCards } from "@/foundation/ui/widgets/PagedCards";
import { WidgetHeading } from "@/foundation/ui/widgets/parts";
import { askFirst } from "@/platform/askFirst";
import type { NoteRecord } from "@/services/models/timeline";
import { NoteDialog } from "./NoteDialog";
import { NotesCard } from "./NotesCard";
import { useNotes } from "./useNotes";

interface NotesWidgetProps {
  /** The customer's, or the visitor's. */
  creatorId?: string;
}

/** What agents keep in mind about a customer. */
export function NotesWidget({ creatorId }: NotesWidgetProps) {
  const { pages, saveNote, settleArrived, deleteNote, catchUp, areOldPerhaps } =
    useNotes(creatorId);
  const { page, data, count, initialLoading } = pages;
  // opening is the key of NoteDialog, so a new number mounts a fresh one. A close that belongs to
  // opening 3 finds 4 once another dialog is open, and changes nothing. note is kept on closing,
  // so the dialog still has its text while it disappears.
  const [{ opening, isOpen, note }, setDialog] = useState({
    opening: 0,
    isOpen: false,
    note: {} as Partial<NoteRecord>,
  });

  // settleArrived comes first because the new dialog reads the unsent text as it mounts. catchUp
  // is meant for an existing note and is not awaited: the dialog opens at once, and a newer text
  // reaches it through latest.
  const open = (edited: Partial<NoteRecord>) => {
    settleArrived();
    setDialog({ opening: opening + 1, isOpen: true, note: edited });
    if (edited.id) void catchUp();
  };
  /** A save that ends late leaves the next dialog alone. */
  const close = () =>
    setDialog((now) => (now.opening === opening ? { ...now, isOpen: false } : now));
  const askToDelete = (unwanted: NoteRecord) =>
    askFirst("Are you sure you want to delete this note?", () => void deleteNote(unwanted));
  return (
    <View testID="notes-widget">
      <WidgetHeading value="Notes" />
      <Tappable
        // Those that are still loading would take the place of a new one.
        disabled={!creatorId || initialLoading}
        onPress={() => open({})}
        style={styles.add}
      >
        <Text size="xs" color={colors.placeholder}>
          Add a note
        </Text>
      </Tappable>
      <PagedCards pages={pages} hasPager={count > 0 || pages.isMissing}>
        {getPaginatedData(page, data).map((one) => (
          <NotesCard key={one.id} note={one} onPressEdit={open} onPressDelete={askToDelete} />
        ))}
      </PagedCards>
      <NoteDialog
        key={opening}
        isOpen={isOpen}
        note={note}
        creatorId={creatorId}
        latest={data.find(({ id }) => id === note.id)?.text}
        isOldPerhaps={areOldPerhaps && Boolean(note.id)}
        onClose={close}
        saveNote={saveNote}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  add: {
    minHeight: touchTarget,
    justifyContent: "center",
    marginBottom: spacing.md,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: 6,
    backgroundColor: colors.background,
  },
});
