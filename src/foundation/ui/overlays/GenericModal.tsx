import type { ReactNode } from "react";
import { DialogButton } from "../buttons/DialogButton";
import { Dialog } from "./Dialog";

interface GenericModalProps {
  isOpen: boolean;
  onClose?: () => void;
  /** A tap beside it or the back button, where that means something else than "Close". */
  onDismiss?: () => void;
  onSave?: () => void;
  /** The Save button is busy. */
  isLoading?: boolean;
  header?: string;
  children?: ReactNode;
  /** A cross stands at the top instead. */
  hideFooter?: boolean;
  saveButtonText?: string;
}

export function GenericModal({
  isOpen,
  onClose,
  onDismiss = onClose,
  onSave,
  isLoading = false,
  header,
  children,
  hideFooter = false,
  saveButtonText,
}: GenericModalProps) {
  const footer = (
    <>
      {onClose && <DialogButton title="Close" onPress={onClose} />}
      {onSave && (
        <DialogButton
          primary
          title={saveButtonText || "Save"}
          onPress={onSave}
          isLoading={isLoading}
        />
      )}
    </>
  );
  return (
    <Dialog
      isOpen={isOpen}
      onClose={onDismiss}
      header={header}
      hasCloseButton={hideFooter}
      footer={hideFooter ? null : footer}
    >
      {children}
    </Dialog>
  );
}
