import { useEffect, useRef, useState } from "react";
import { useStore } from "react-redux";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { TextInputCommon } from "@/foundation/ui/inputs/TextInputCommon";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import type { NoteRecord } from "@/services/models/timeline";
import { type DraftPlace, nameOf, ownerOf } from "@/store/editor/owner";
import { noteSettled, noteWritten, unsentNote } from "@/store/editor/unsentNotes";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { RootState } from "@/store/store";
import { ChangedMeanwhile } from "../../ChangedMeanwhile";

interface NoteDialogProps {
  isOpen: boolean;
  /** Empty for a new one. */
  note: Partial<NoteRecord>;
  /** About whom a new one is. */
  creatorId?: string;
  /** What stands in it by now. */
  latest?: string;
  /** That could not be loaded again, and a colleague may have changed it. */
  isOldPerhaps: boolean;
  onClose: () => void;
  saveNote: (note: Partial<NoteRecord>, text: string, place: DraftPlace) => Promise<NoteRecord>;
}

/** Where a note is written. Until the service has the text or the agent gives it up, it is kept. */
export function NoteDialog({
  isOpen,
  note,
  creatorId = "",
  latest = note.text,
  isOldPerhaps,
  onClose,
  saveNote,
}: NoteDialogProps) {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const place = { owner: useAppSelector(ownerOf), key: note.id ?? creatorId };
  /** Nothing, until the agent writes. */
  const unsent = useAppSelector((state) => unsentNote(state, place));
  // While the dialog fades out, it shows the text that is saved by then.
  const [written, setWritten] = useState(unsent);
  if (isOpen && written !== unsent) setWritten(unsent);
  const { text, before } = written ?? { text: note.text ?? "", before: note.text ?? "" };
  const task = `save note ${nameOf(place)}`;
  const isSaving = useObservable(runningTasks, (tasks) => tasks.has(task));
  /** What the next save changes: the new one, once the service has it. */
  const [saved, setSaved] = useState(note);
  const settle = () => dispatch(noteSettled({ ...place, text }));
  /** Closed during a save, and not opened again since. */
  const isLeft = useRef(false);
  const isReplaced = useRef(false);
  useEffect(() => {
    isReplaced.current = false;
    return () => {
      isLeft.current = false;
      isReplaced.current = true;
    };
  }, []);
  const tellFailure = () => {
    renderErrorToast();
    const next = unsentNote(getState(), place);
    // Other words in the next dialog are another note: the lost one may have arrived, and keeps its own.
    if (isReplaced.current && next && !next.text.includes(text))
      dispatch(noteWritten({ ...place, ...next, sent: undefined }));
  };
  /** A save that is under way may yet fail. */
  const leave = () => {
    isLeft.current = true;
    onClose();
  };
  const close = () => {
    settle();
    onClose();
  };
  const dismiss = () => {
    if (isSaving) return leave();
    // A thumb that slips must not cost the text.
    if (text === (latest ?? "")) settle();
    onClose();
  };
  const save = async () => {
    // Untouched it would take a colleague's change back.
    if (note.id && !written) return close();
    const run = async (into: Partial<NoteRecord>, words: string): Promise<void> => {
      const stored = await saveNote(into, words, place);
      setSaved(stored);
      dispatch(noteSettled({ ...place, text: words }));
      // What was written while it ran would go with the dialog.
      const rest = unsentNote(getState(), place);
      if (!rest) onClose();
      else if (isLeft.current && rest.text) await run(stored, rest.text);
    };
    await unlessRunning(task, () => run(saved, text)).catch(tellFailure);
  };
  return (
    <GenericModal
      isOpen={isOpen}
      onClose={isSaving ? leave : close}
      onDismiss={dismiss}
      onSave={save}
      isLoading={isSaving}
      header="Add a note"
    >
      <TextInputCommon
        autoFocus
        accessibilityLabel="Note"
        value={text}
        onChangeText={(typed) => dispatch(noteWritten({ ...place, text: typed, before }))}
        // A single line would swallow the breaks that other apps have put in.
        multiline={before.includes("\n")}
      />
      <ChangedMeanwhile to={latest === before || latest === text ? undefined : latest} />
      {isOldPerhaps && <LoadFailure what="The latest text" />}
    </GenericModal>
  );
}
