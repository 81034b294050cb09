import { useState } from "react";
import { StyleSheet } from "react-native";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { TextField } from "@/foundation/ui/inputs/TextField";
import { Dialog } from "@/foundation/ui/overlays/Dialog";

interface ModalTextInputProps {
  isOpen: boolean;
  /** The cross, the back button and a tap beside it; what was typed stays. */
  onClose: () => void;
  value?: string;
  onChangeText: (text: string) => void;
  heading?: string;
  multiline?: boolean;
  /** Takes back what was typed. */
  buttonOnexText: string;
  buttonOneOnPress: () => void;
  buttonTwoText: string;
  buttonTwoOnPress: () => void;
}

/** A dialog with one text. Draw a new one for each opening: it remembers the text that it began with. */
export function ModalTextInput({
  isOpen,
  onClose,
  value = "",
  onChangeText,
  heading,
  multiline = false,
  buttonOnexText,
  buttonOneOnPress,
  buttonTwoText,
  buttonTwoOnPress,
}: ModalTextInputProps) {
  const [startingText] = useState(value);
  return (
    <Dialog
      isOpen={isOpen}
      onClose={onClose}
      hasCloseButton
      header={heading}
      footer={
        <>
          <DialogButton
            title={buttonOnexText}
            onPress={() => {
              onChangeText(startingText);
              buttonOneOnPress();
            }}
          />
          <DialogButton primary title={buttonTwoText} onPress={buttonTwoOnPress} />
        </>
      }
    >
      <TextField
        accessibilityLabel={heading}
        defaultValue={startingText}
        onChangeText={onChangeText}
        placeholder="Name"
        multiline={multiline}
        autoFocus
        style={[styles.input, startingText.length > LONG && styles.high]}
      />
    </Dialog>
  );
}

/** Such a text fills the field from the start. */
const LONG = 120;

const styles = StyleSheet.create({ input: { maxHeight: 150 }, high: { minHeight: 150 } });
