/*
 * Holds which attribute is selected and whether its editor and its action sheet are open, each
 * with a modal state of its own. Pressing an attribute selects it and opens the editor in one
 * step, while the action sheet is opened separately by whoever uses the hook.
 */
import { useState } from "react";
import { triggerHapticFeedback } from "@/foundation/constants";
import { renderErrorToast, renderToast } from "@/foundation/toasts";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { copyText } from "@/platform/clipboard";
import type { ProfileAttribute } from "./profileAttribute";

/** The state of an attribute editor: which attribute is edited, and what stands open. */
export function useEditAttribute() {
  const editModal = useModalStates();
  const actionSheet = useModalStates();
  // An empty string until the first selection. Closing either modal does not reset it.
  const [selectedProperty, setSelectedProperty] = useState<ProfileAttribute | "">("");

  return {
    attributeEditModalVisible: editModal.isModalOpen,
    openAttributeEditModal: editModal.openModal,
    closeAttributeEditModal: editModal.closeModal,
    actionSheetVisible: actionSheet.isModalOpen,
    openAttributeActionSheet: actionSheet.openModal,
    closeAttributeActionSheet: actionSheet.closeModal,
    selectedProperty,
    setSelectedProperty,

    onPressAttribute(property?: ProfileAttribute) {
      // A missing property is refused in the same way as one that is not editable, and the earlier
      // selection stays.
      if (!property?.isAgentEditable) {
        renderErrorToast({ description: "This property can not be edited" });
        return;
      }
      setSelectedProperty(property);
      editModal.openModal();
    },
    onPressEditAction: actionSheet.closeModal,
    async onPressCopyAction({ formattedValue }: ProfileAttribute) {
      if (!formattedValue) return;
      try {
        // Awaited, so that the vibration and the toast come only once the copy has succeeded.
        await copyText(formattedValue);
        triggerHapticFeedback();
        renderToast("Value copied to clipboard.");
      } catch (failure) {
        console.log(failure);
      }
    },
  };
}
