/*
 * Draws the form for a new shipping address from the field list of useChangeShippingAddress: a
 * field with a modalOpener becomes a pressable that opens a list, any other a text input. The text
 * inputs register in one ref by their place in that list, and both the return key and the send
 * button use it to move the focus. The two pick lists stay mounted below the form and open by
 * their own flags.
 */
import { Fragment, useRef, useState } from "react";
import { Keyboard, StyleSheet, type TextInputInstance, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { ErrorText } from "@/foundation/ui/inputs/ErrorText";
import { PressableInput } from "@/foundation/ui/inputs/PressableInput";
import { ModalList } from "@/foundation/ui/lists/ModalList";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { InputWithHeading } from "../order/inputs";
import { Heading } from "../order/kit";
import { DialogButtons } from "./dialogParts";
import { useChangeShippingAddress } from "./useChangeShippingAddress";

interface ChangeShippingProps {
  completeOrderData: CompleteOrderDetails;
}

export function ChangeShipping({ completeOrderData }: ChangeShippingProps) {
  const dialog = useChangeShippingAddress({ completeOrderData });
  // Indexed by the place in dialog.fields. Pick fields leave their slot empty: with text, pick,
  // text only slots 0 and 2 are filled, so each focus call needs its "?.".
  const inputs = useRef<(TextInputInstance | null)[]>([]);
  return (
    <View style={styles.dialog}>
      {dialog.fields.map((field, place) => (
        <Fragment key={field.label}>
          {field.modalOpener ? (
            <PickField {...field} open={field.modalOpener} />
          ) : (
            <InputWithHeading
              heading={field.label}
              value={field.value}
              onChange={field.setter}
              ref={(input) => {
                // React passes null when the input goes away, so a slot never keeps an unmounted
                // one.
                inputs.current[place] = input;
              }}
              // The return key leads on as long as there is more to type.
              {...(dialog.fields[place + 1]?.isModalType === false && {
                returnKeyType: "next",
                submitBehavior: "submit",
                // The next slot is read at the press, when all refs are set. Before a pick field,
                // and in the last field, the return key keeps its default.
                onSubmitEditing: () => inputs.current[place + 1]?.focus(),
              })}
            />
          )}
          {dialog.error && !field.value && <ErrorText text={field.errorMessage} />}
        </Fragment>
      ))}
      <ErrorText text={dialog.apiError} />
      <DialogButtons
        title="Change Address"
        isRunning={dialog.addressChangeInProgress}
        onSend={() => {
          // It may have been scrolled away, with its message.
          const missing = dialog.fields.findIndex((field) => field.errorMessage && !field.value);
          // With nothing missing the index is -1, and for a pick field the slot is empty; in both
          // cases no focus moves. A field without an errorMessage counts as optional in this
          // search.
          inputs.current[missing]?.focus();
          dialog.onSubmitNewAddress();
        }}
        onClose={completeOrderData.closeActionSheet}
      />
      <PickList data={dialog.countriesListData} {...dialog.allCountriesModalData} />
      <PickList data={dialog.provincesListData} {...dialog.allProvincesModal} />
    </View>
  );
}

interface PickFieldProps {
  label: string;
  value: string;
  open: () => void;
}

function PickField({ label, value, open }: PickFieldProps) {
  return (
    <View style={styles.field}>
      <Heading value={label} />
      <PressableInput
        value={value}
        placeholder={label}
        onPress={() => {
          // A text input may still have the focus, and its keyboard would stay up as the list
          // opens.
          Keyboard.dismiss();
          open();
        }}
      />
    </View>
  );
}

interface PickListProps {
  data: ReturnType<typeof useChangeShippingAddress>["countriesListData"];
  isModalOpen: boolean;
  closeModal: () => void;
}

/** Starts anew at each opening: what was searched for in one country would hide the next one's provinces. */
function PickList({ data, isModalOpen, closeModal }: PickListProps) {
  const [opening, setOpening] = useState({ count: 0, isOpen: isModalOpen });
  // Setting state while rendering makes React render again at once, before the list is drawn; the
  // comparison ends that after one round. Only an opening raises the count, say from 0 to 1.
  // Closing leaves it at 1, so the key holds and the list is not remounted in the middle of
  // closing.
  if (opening.isOpen !== isModalOpen) {
    setOpening({ count: opening.count + (isModalOpen ? 1 : 0), isOpen: isModalOpen });
  }
  return (
    <ModalList
      key={opening.count}
      isOpen={isModalOpen}
      onClose={closeModal}
      heading={data.heading}
      listData={data}
    />
  );
}

const styles = StyleSheet.create({
  dialog: { gap: spacing.md },
  field: { gap: spacing.xs },
});
