import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { Dialog } from "@/foundation/ui/overlays/Dialog";
import { Text } from "@/foundation/ui/Text";

const OPTIONS = [
  { value: "keep", label: "Keep in my queue" },
  { value: "unassign", label: "Assign to someone else" },
] as const;

export interface OfflineAnswer {
  val: false;
  shouldReassignConversations: boolean;
}

interface OfflineModalProps {
  showOfflineModal: boolean;
  setShowOfflineModal: (isShown: boolean) => void;
  /** Closes the dialog as well. */
  handleDialogAction: (answer: OfflineAnswer) => void;
}

/** Asks what becomes of the agent's conversations. */
export function OfflineModal({
  showOfflineModal,
  setShowOfflineModal,
  handleDialogAction,
}: OfflineModalProps) {
  const [choice, setChoice] = useState<(typeof OPTIONS)[number]["value"]>("keep");
  const stay = () => setShowOfflineModal(false);
  const leave = () =>
    handleDialogAction({ val: false, shouldReassignConversations: choice === "unassign" });
  return (
    <Dialog
      isOpen={showOfflineModal}
      onClose={stay}
      header="Go offline"
      hasCloseButton
      footer={
        <>
          <DialogButton outlined title="Stay online" onPress={stay} />
          <DialogButton primary title="Go Offline" onPress={leave} />
        </>
      }
    >
      <View style={styles.body}>
        <Text>Do you want to keep the conversations assigned to you in your inbox?</Text>
        <RadioGroup
          label="Your conversations"
          options={OPTIONS}
          value={choice}
          onChange={setChoice}
        />
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({ body: { gap: spacing.sm } });
