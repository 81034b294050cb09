/*
 * Offers the sources of files in a bottom sheet and appends what is picked to the composer's
 * attachments. The host decides whether the tray is open; local state only hides it while a picker
 * runs. After a pick without files the tray shows again, if the host still has it open.
 */
import { useState } from "react";
import { renderErrorToast } from "@/foundation/toasts";
import { EditorMessageActions } from "@/foundation/ui/buttons/EditorMessageActions";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { type PickerKind, pickFiles } from "@/platform/pickers";
import type { Composer } from "../composer";
import type { ComposerHost } from "../composerHost";

/** Where a message gets its files. */
export function PlusTray({ host, composer }: { host: ComposerHost; composer: Composer }) {
  // On iOS the tray would lie over the system's picker.
  const [isPicking, setIsPicking] = useState(false);
  // A failed pick shows a toast and resolves to `undefined`, so it skips the same block as an
  // empty one.
  const openFilePicker = async (kind: PickerKind) => {
    setIsPicking(true);
    const files = await pickFiles(kind).catch(() => void renderErrorToast());
    if (files?.length) {
      // The attachments are read after the wait, so any added meanwhile are kept. Two present and
      // three picked give five, the new ones last, in a new array.
      composer.set({ attatchments: [...composer.get().attatchments, ...files] });
      host.onClosePlusTrayModal();
      composer.page.focus();
    }
    // Reached after a failure too, because the `catch` above has already handled it.
    setIsPicking(false);
  };
  return (
    <BottomSheet
      isOpen={(host.isPlusTrayOpen || host.blurredPlusTrayOpen) && !isPicking}
      onClose={host.onClosePlusTrayModal}
      label="Add to message"
      hideHandle
    >
      <EditorMessageActions
        openTagsModal={host.openTagsModal}
        onPressPhoto={() => openFilePicker("photo")}
        onPressFile={() => openFilePicker("file")}
        onPressCamera={() => openFilePicker("camera")}
        onClosePlusTrayModal={host.onClosePlusTrayModal}
      />
    </BottomSheet>
  );
}
