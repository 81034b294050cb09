/*
 * Asks an agent who is about to go offline whether their conversations stay with them or go to
 * someone else. The caller owns whether the dialog is open; only the picked option is state here.
 * Confirming passes the answer up, while every other way out runs the same function, which just
 * hides the dialog.
 */
import { useState } from "react";
import { StyleSheet } from "react-native";
import { spacing } from "@/foundation/theme/tokens";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { DoubleTapGuard, useIsDeaf } from "@/foundation/ui/DoubleTapGuard";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { Dialog } from "@/foundation/ui/overlays/Dialog";
import { useCloseOnLeave } from "@/foundation/ui/overlays/useCloseOnLeave";
import { Text } from "@/foundation/ui/Text";

/**
 * The literal types kept by "as const" give the state its type, so a renamed value also breaks the
 * comparison with "unassign" at compile time.
 */
const OPTIONS = [
  { value: "keep", label: "Keep in my queue" },
  { value: "unassign", label: "Assign to someone else" },
] as const;

export interface OfflineAnswer {
  /**
   * There is no answer for staying online: that path never calls handleDialogAction.
   */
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
  // Held here and not reset on closing, so a pick made before "Stay online" is still selected when
  // the dialog opens again, as long as this component stays mounted.
  const [choice, setChoice] = useState<(typeof OPTIONS)[number]["value"]>("keep");
  const isDeaf = useIsDeaf(showOfflineModal);
  const stay = () => setShowOfflineModal(false);
  useCloseOnLeave(showOfflineModal, stay);
  // Doesn't hide the dialog itself; that is left to the handler.
  const leave = () =>
    handleDialogAction({ val: false, shouldReassignConversations: choice === "unassign" });
  return (
    <Dialog
      isOpen={showOfflineModal}
      // A double tap on the switch must not open and close it.
      onClose={isDeaf ? undefined : stay}
      header="Go offline"
      hasCloseButton
      footer={
        <DoubleTapGuard style={styles.buttons}>
          <DialogButton outlined title="Stay online" onPress={stay} />
          <DialogButton primary title="Go Offline" onPress={leave} />
        </DoubleTapGuard>
      }
    >
      <DoubleTapGuard style={styles.body}>
        <Text>Do you want to keep the conversations assigned to you in your inbox?</Text>
        <RadioGroup
          label="Your conversations"
          options={OPTIONS}
          value={choice}
          onChange={setChoice}
        />
      </DoubleTapGuard>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.sm },
  buttons: {
    flexShrink: 1,
    flexDirection: "row",
    flexWrap: "wrap",
    justifyContent: "flex-end",
    gap: spacing.sm,
  },
});
