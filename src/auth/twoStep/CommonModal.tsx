/*
 * Lays out one step of a two-step verification change: an explanation, the step's own input, an
 * error if there is one, and the offer of a new code. It keeps no state of its own. The caller
 * swaps the content from step to step while the dialog itself stays the same, and the footer keeps
 * "Cancel" beside the step's main button.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { useSpoken } from "@/foundation/ui/hooks/useSpoken";
import { Dialog } from "@/foundation/ui/overlays/Dialog";
import { Text } from "@/foundation/ui/Text";
import { ResendButton } from "./ResendButton";
import type { ResendLock } from "./useTimerToHideButton";

/** What differs from one step of a change to the next. */
export interface CommonModalContent {
  header: string;
  subHeader: string;
  modalBody: ReactNode;
  buttonTwoText: string;
  onPressButtonTwo: () => void;
  /**
   * Needs `resendTimer` as well: with only one of the two, no resend row appears. The number step
   * passes neither.
   */
  resendCode?: () => void;
  resendTimer?: ResendLock;
}

interface CommonModalProps extends CommonModalContent {
  isOpen: boolean;
  /** Also what "Cancel" does. */
  onClose: () => void;
  /**
   * Shared by the main button and the resend button, so both show as busy whichever of them
   * started the request.
   */
  buttonTwoLoading: boolean;
  errorMessage: string;
}

/** The dialog in which two-step verification is changed. */
export function CommonModal({
  isOpen,
  onClose,
  header,
  subHeader,
  modalBody,
  buttonTwoText,
  onPressButtonTwo,
  buttonTwoLoading,
  errorMessage,
  resendCode,
  resendTimer,
}: CommonModalProps) {
  // Takes the same text as the alert below; an empty string means that there is no error and no
  // alert is rendered.
  useSpoken(errorMessage);
  const footer = (
    <>
      <DialogButton title="Cancel" onPress={onClose} />
      <DialogButton
        primary
        title={buttonTwoText}
        onPress={onPressButtonTwo}
        isLoading={buttonTwoLoading}
      />
    </>
  );
  return (
    <Dialog isOpen={isOpen} onClose={onClose} header={header} footer={footer}>
      <View style={styles.body}>
        <Text color={colors.textMuted}>{subHeader}</Text>
        {modalBody}
        {errorMessage ? (
          <Text color={colors.danger} accessibilityRole="alert" accessibilityLiveRegion="polite">
            {errorMessage}
          </Text>
        ) : null}
        {resendCode && resendTimer && (
          <ResendButton {...resendTimer} isLoading={buttonTwoLoading} onPress={resendCode} />
        )}
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({ body: { gap: spacing.md, marginTop: -spacing.sm } });
