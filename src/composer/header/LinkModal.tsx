/*
 * Shows a dialog that either presents an existing link or asks for a name and an address. It holds
 * no state: the parent owns the texts, the mode and whether the dialog is open, and hears of each
 * edit and button press through callbacks. `isLink` picks body, heading and buttons together, so
 * the three cannot disagree.
 */
import { StyleSheet, View } from "react-native";
import { openAddress } from "@/foundation/openAddress";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { renderErrorToast } from "@/foundation/toasts";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { TextField } from "@/foundation/ui/inputs/TextField";
import { Dialog } from "@/foundation/ui/overlays/Dialog";
import { Text } from "@/foundation/ui/Text";
import { LINK_COLOR } from "./HeaderRow";

export interface LinkModalProps {
  linkAlertOpen: boolean;
  /** It shows a link that exists, in place of the form. */
  isLink: boolean;
  linkname: string;
  linkurl: string;
  setlinkname: (name: string) => void;
  setlinkurl: (url: string) => void;
  /**
   * Called with false by the Edit button, which swaps the view for the form while the dialog stays
   * open. The form starts with the link's current name and address, since both modes read the same
   * props.
   */
  setisLink: (isLink: boolean) => void;
  insertLink: () => void;
  removeLink: () => void;
  closeLinkModal: () => void;
}

export function LinkModal(link: LinkModalProps) {
  // The handlers are wrapped in arrow functions so that the press event does not reach the
  // parent's callbacks as an argument.
  const footer = link.isLink ? (
    <>
      <DialogButton outlined title="Edit" onPress={() => link.setisLink(false)} />
      <DialogButton danger title="Remove" onPress={() => link.removeLink()} />
    </>
  ) : (
    <>
      <DialogButton title="Cancel" onPress={() => link.closeLinkModal()} />
      <DialogButton primary title="Insert" onPress={() => link.insertLink()} />
    </>
  );
  return (
    <Dialog
      isOpen={link.linkAlertOpen}
      onClose={() => link.closeLinkModal()}
      hasCloseButton
      header={link.isLink ? "Edit Link" : "Add Link"}
      footer={footer}
    >
      {link.isLink ? <LinkView {...link} /> : <LinkForm {...link} />}
    </Dialog>
  );
}

function LinkView({ linkname, linkurl }: LinkModalProps) {
  const open = async () => {
    // `openAddress` reports failure through a falsy result; the toast is then the agent's one sign
    // that the press had no effect.
    if (!(await openAddress(linkurl))) renderErrorToast();
  };
  return (
    <>
      <Text weight={500}>{linkname}</Text>
      <Tappable accessibilityRole="link" onPress={open} style={styles.address}>
        <Text color={LINK_COLOR} numberOfLines={4}>
          {linkurl}
        </Text>
      </Tappable>
    </>
  );
}

/**
 * Submitting from the keyboard in the Link field does the same as the Insert button. The texts are
 * passed on as typed, without trimming or checking, so `insertLink` receives no guarantee about
 * them.
 */
function LinkForm({ linkname, linkurl, setlinkname, setlinkurl, insertLink }: LinkModalProps) {
  return (
    <View style={styles.form}>
      <TextField
        accessibilityLabel="Name"
        placeholder="Name"
        value={linkname}
        onChangeText={setlinkname}
      />
      <TextField
        accessibilityLabel="Link"
        placeholder="Link"
        value={linkurl}
        onChangeText={setlinkurl}
        onSubmitEditing={() => insertLink()}
        autoCapitalize="none"
        autoCorrect={false}
        keyboardType="url"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.md },
  address: { minHeight: touchTarget, justifyContent: "center" },
});
