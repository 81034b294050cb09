import { useId, useState } from "react";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { TextInputCommon } from "@/foundation/ui/inputs/TextInputCommon";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import type { NoteRecord } from "@/services/models/timeline";

interface NoteDialogProps {
  isOpen: boolean;
  /** Empty for a new one. */
  note: Partial<NoteRecord>;
  onClose: () => void;
  saveNote: (note: Partial<NoteRecord>, text: string) => Promise<void>;
}

/** Where a note is written. It stays until the service has the text. */
export function NoteDialog({ isOpen, note, onClose, saveNote }: NoteDialogProps) {
  const [text, setText] = useState(note.text ?? "");
  const task = `save note ${useId()}`;
  const isSaving = useObservable(runningTasks, (tasks) => tasks.has(task));
  const save = () =>
    unlessRunning(task, () => saveNote(note, text).then(onClose, () => renderErrorToast()));
  return (
    <GenericModal
      isOpen={isOpen}
      onClose={onClose}
      onSave={save}
      isLoading={isSaving}
      header="Add a note"
    >
      <TextInputCommon
        autoFocus
        accessibilityLabel="Note"
        value={text}
        onChangeText={setText}
        // A single line would swallow the breaks that other apps have put in.
        multiline={note.text?.includes("\n")}
      />
    </GenericModal>
  );
}
