import { Fragment, useState } from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { ModalList } from "@/foundation/ui/lists/ModalList";
import type { CompleteOrderDetails } from "../order/completeOrder";
import { InputWithHeading } from "../order/inputs";
import { ErrorText, Heading } from "../order/kit";
import { DialogButtons } from "./dialogParts";
import { PressableInput } from "./PressableInput";
import { useChangeShippingAddress } from "./useChangeShippingAddress";

interface ChangeShippingProps {
  completeOrderData: CompleteOrderDetails;
}

export function ChangeShipping({ completeOrderData }: ChangeShippingProps) {
  const dialog = useChangeShippingAddress({ completeOrderData });
  return (
    <View style={styles.dialog}>
      {dialog.fields.map((field) => (
        <Fragment key={field.label}>
          <AddressField {...field} />
          {dialog.error && !field.value && field.errorMessage ? (
            <ErrorText text={field.errorMessage} />
          ) : null}
        </Fragment>
      ))}
      {dialog.apiError ? <ErrorText text={dialog.apiError} /> : null}
      <DialogButtons
        title="Change Address"
        isRunning={dialog.addressChangeInProgress}
        onSend={dialog.onSubmitNewAddress}
        onClose={completeOrderData.closeActionSheet}
      />
      <PickList data={dialog.countriesListData} {...dialog.allCountriesModalData} />
      <PickList data={dialog.provincesListData} {...dialog.allProvincesModal} />
    </View>
  );
}

type Dialog = ReturnType<typeof useChangeShippingAddress>;

function AddressField({ label, value, setter, modalOpener }: Dialog["fields"][number]) {
  if (!modalOpener) return <InputWithHeading heading={label} value={value} onChange={setter} />;
  return (
    <View style={styles.field}>
      <Heading value={label} />
      <PressableInput
        value={value}
        placeholder={label}
        onPress={() => {
          Keyboard.dismiss();
          modalOpener();
        }}
      />
    </View>
  );
}

interface PickListProps {
  data: Dialog["countriesListData"];
  isModalOpen: boolean;
  closeModal: () => void;
}

/** Starts anew at each opening: what was searched for in one country would hide the next one's provinces. */
function PickList({ data, isModalOpen, closeModal }: PickListProps) {
  const [opening, setOpening] = useState({ count: 0, isOpen: isModalOpen });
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
