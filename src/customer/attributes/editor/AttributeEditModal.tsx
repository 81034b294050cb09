import type { ComponentType } from "react";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { ChangedMeanwhile } from "../../ChangedMeanwhile";
import { DateInput } from "./DateInput";
import { DropDownSelectInput } from "./DropDownSelectInput";
import { FileInput } from "./FileInput";
import { MultiSelectInput, NumberInput, TextInput, YesOrNoInput } from "./inputs";
import { type AttributeEdit, type AttributeEditModalProps, useNewValue } from "./useNewValue";

type Table = Record<string, (() => ComponentType<AttributeEdit>) | undefined>;

/** The body of the dialog, by the attribute's type. Any other type can only be looked at. */
const INPUTS: Table = {
  text: () => TextInput,
  multiline: () => TextInput,
  number: () => NumberInput,
  date: () => DateInput,
  yesOrNo: () => YesOrNoInput,
  multiSelect: () => MultiSelectInput,
};

/** These save at once, and have a frame of their own. */
const WHOLE_EDITORS: Table = {
  dropdownSelect: () => DropDownSelectInput,
  radioSelect: () => DropDownSelectInput,
  file: () => FileInput,
};

/**
 * Edits the value that a customer, a visitor or a conversation has for one attribute. Its host draws it
 * only while it is open, so that each opening starts from the value as it is.
 */
export function AttributeEditModal(props: AttributeEditModalProps) {
  const edit = useNewValue(props);
  const { type = "", displayName } = edit.selectedProperty;
  const WholeEditor = WHOLE_EDITORS[type]?.();
  if (WholeEditor) return <WholeEditor {...edit} />;

  const Input = INPUTS[type]?.();
  return (
    <GenericModal
      isOpen={edit.modalVisible}
      header={displayName}
      onClose={edit.closeModal}
      onDismiss={edit.dismiss}
      onSave={edit.submit}
      isLoading={edit.loading}
    >
      {Input && <Input {...edit} />}
      {Input && <ChangedMeanwhile to={edit.changedTo} />}
      {Input && edit.isOldPerhaps && <LoadFailure what="The latest value" />}
    </GenericModal>
  );
}
