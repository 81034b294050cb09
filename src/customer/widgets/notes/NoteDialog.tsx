import { useId, useState } from "react";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { TextInputCommon } from "@/foundation/ui/inputs/TextInputCommon";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import type { NoteRecord } from "@/services/models/timeline";
import { ChangedMeanwhile } from "../../ChangedMeanwhile";

interface NoteDialogProps {
  isOpen: boolean;
  /** Empty for a new one. */
  note: Partial<NoteRecord>;
  /** What stands in it by now. */
  latest?: string;
  /** What was written the last time and has not been saved. */
  unsaved?: string;
  keep: (unsaved: string | undefined) => void;
  onClose: () => void;
  saveNote: (note: Partial<NoteRecord>, text: string) => Promise<void>;
}

/** Where a note is written. It stays until the service has the text. */
export function NoteDialog({
  isOpen,
  note,
  latest = note.text,
  unsaved,
  keep,
  onClose,
  saveNote,
}: NoteDialogProps) {
  /** Nothing, until the agent writes. */
  const [written, setWritten] = useState(unsaved);
  const text = written ?? note.text ?? "";
  const task = `save note ${useId()}`;
  const isSaving = useObservable(runningTasks, (tasks) => tasks.has(task));
  const close = () => {
    keep(undefined);
    onClose();
  };
  const dismiss = () => {
    // A thumb that slips must not cost the text.
    if (written !== undefined) keep(written === latest ? undefined : written);
    onClose();
  };
  const save = async () => {
    // Untouched it would take a colleague's change back.
    if (note.id && written === undefined) return close();
    await unlessRunning(task, () =>
      saveNote(note, text).then(close, () => {
        // The dialog may have been closed meanwhile.
        keep(text);
        renderErrorToast();
      }),
    );
  };
  return (
    <GenericModal
      isOpen={isOpen}
      onClose={close}
      onDismiss={dismiss}
      onSave={save}
      isLoading={isSaving}
      header="Add a note"
    >
      <TextInputCommon
        autoFocus
        accessibilityLabel="Note"
        value={text}
        onChangeText={(typed) => {
          setWritten(typed);
          if (!note.id) keep(typed);
        }}
        // A single line would swallow the breaks that other apps have put in.
        multiline={note.text?.includes("\n")}
      />
      <ChangedMeanwhile to={latest === note.text || latest === text ? undefined : latest} />
    </GenericModal>
  );
}
