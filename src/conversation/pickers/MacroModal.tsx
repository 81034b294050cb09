import { View } from "react-native";
import { DialogButton } from "@/foundation/ui/DialogButton";
import { ListNotice } from "@/foundation/ui/ListNotice";

export interface MacroModalProps {
  fromBulkAction?: false;
  setisActionsTrayOpen: (isOpen: boolean) => void;
}

/** Stands where the list of macros is still to be built. */
export function MacroModal({ setisActionsTrayOpen }: MacroModalProps) {
  return (
    <ListNotice icon="flash-outline" text="The list of macros is not built yet.">
      <View>
        <DialogButton title="Close" onPress={() => setisActionsTrayOpen(false)} />
      </View>
    </ListNotice>
  );
}
