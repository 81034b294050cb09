/*
 * Lets the agent arrange the profile's widgets in a draggable list and saves the result. The
 * visible and hidden labels become one kind of entry for the list, and are split into two lists
 * again on submit.
 */
import { isRejected } from "@reduxjs/toolkit";
import { useState } from "react";
import { unlessRunning } from "@/foundation/unlessRunning";
import { showAlert } from "@/platform/alert";
import { useAppDispatch } from "@/store/hooks";
import type { ArrangedItem } from "../arranging/arrangement";
import { DraggableList } from "../DraggableList";
import { saveWidgets } from "./saveWidgets";
import type { ProfileWidgets } from "./widgetLayout";

interface CustomiseWidgetsProps {
  isOpen: boolean;
  onClose: () => void;
  widgets: ProfileWidgets;
}

/** The editor of the profile's column. It closes once the new layout is saved. */
export function CustomiseWidgets({ isOpen, onClose, widgets }: CustomiseWidgetsProps) {
  const dispatch = useAppDispatch();
  const [isSaving, setIsSaving] = useState(false);

  const onEditModalSubmit = (entries: ArrangedItem[]) =>
    unlessRunning("save the profile's widgets", async () => {
      setIsSaving(true);
      // Filtering keeps the order of the entries, so each list is saved in the order in which it
      // was arranged.
      const labels = (shown: boolean) =>
        entries.filter(({ visible }) => visible === shown).map(({ label }) => label);
      // A failed save does not throw here. Its outcome is a rejected action, so it has to be read
      // from the result.
      const saved = await dispatch(
        saveWidgets({ visibleWidgets: labels(true), hiddenWidgets: labels(false) }),
      );
      setIsSaving(false);
      // The editor stays open after a failure, so the agent can submit again.
      if (isRejected(saved)) {
        showAlert("Oops! Something went wrong.", "Please try again later");
      } else onClose();
    });

  return (
    <DraggableList
      heading="Widgets"
      isModalVisible={isOpen}
      onModalClose={onClose}
      loading={isSaving}
      visibleList={widgets.visible.map((label) => ({ label, visible: true }))}
      hiddenList={widgets.hidden.map((label) => ({ label, visible: false }))}
      onEditModalSubmit={onEditModalSubmit}
    />
  );
}
