/*
 * Shows whether two-step verification is on and offers to enable it, change its number or disable
 * it. `useMfaData` holds the state and the requests; this code maps its current step to the
 * dialog's texts, input and actions. Enabling and changing a number share one path, from the
 * number step to the code step, while disabling goes straight to a code.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { MobileNumberInput } from "@/foundation/ui/inputs/MobileNumberInput";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { CommonModal, type CommonModalContent } from "./CommonModal";
import { CustomCodeField } from "./CustomCodeField";
import { maskedPhone } from "./maskedPhone";
import { type MfaStep, useMfaData } from "./useMfaData";

/** Two-step verification in the profile settings. What it changes takes effect at once. */
export function MfaSection() {
  const mfa = useMfaData();
  // Loading is true only until the first answer. Later reloads do not set it again, so an open
  // dialog is not replaced by this placeholder halfway through a change.
  if (mfa.mfaStatusLoading) {
    return <View accessible role="progressbar" aria-label="Loading" style={styles.placeholder} />;
  }

  // Comes before the buttons, because with an unknown status neither "Enable" nor "Disable" could
  // be offered rightly.
  if (mfa.hasMfaStatusFailed) return <LoadFailure />;

  const existingPhone = mfa.mfaStatus?.phone ?? "";
  // What the two code steps have in common; each adds its own header, text and resend action.
  const codeStep = {
    modalBody: <CustomCodeField value={mfa.code} setValue={mfa.enterCode} />,
    buttonTwoText: "Verify Code",
    onPressButtonTwo: mfa.verifyCode,
  };
  // One dialog for all steps: a second one would fight the closing first for the keyboard.
  const steps: Record<MfaStep, CommonModalContent> = {
    number: {
      header: "Verify your account",
      subHeader: "We’ll send a verification code to this number everytime you log in.",
      modalBody: <MobileNumberInput {...mfa.phone} />,
      buttonTwoText: "Get Code",
      onPressButtonTwo: mfa.getMFAEnableCode,
    },
    enable: {
      ...codeStep,
      header: "Enter verification code",
      subHeader: sentTo(mfa.numberSentTo),
      resendCode: mfa.resendEnableCode,
      resendTimer: mfa.enableMfaTimer,
    },
    disable: {
      ...codeStep,
      header: "Disable 2-Step verification",
      subHeader: `${sentTo(existingPhone)} to disable 2-Step verification`,
      resendCode: mfa.getMfaDisableCode,
      resendTimer: mfa.disableMfaTimer,
    },
  };

  // "Change Number" and "Enable" open the same number step, and which of them shows depends only
  // on the status. "Disable" sends the request at once, and that request opens the dialog.
  return (
    <>
      {mfa.mfaStatus?.isMFAenabled ? (
        <>
          <Text color={colors.textMuted}>Mobile number used for verification</Text>
          <Text size="md" weight={600}>
            {existingPhone}
          </Text>
          <View style={styles.buttons}>
            <GenericVmButton
              buttonStyle="outlined"
              title="Change Number"
              onPress={mfa.openMfaCodeModal}
            />
            <GenericVmButton
              buttonStyle="outlined"
              title="Disable"
              onPress={mfa.getMfaDisableCode}
            />
          </View>
        </>
      ) : (
        <GenericVmButton
          buttonStyle="contained"
          title="Enable 2-Step verification"
          onPress={mfa.openMfaCodeModal}
        />
      )}
      <CommonModal
        {...steps[mfa.step]}
        isOpen={mfa.isDialogOpen}
        onClose={mfa.closeDialog}
        buttonTwoLoading={mfa.getCodeLoading}
        errorMessage={mfa.errorMessage}
      />
    </>
  );
}

/**
 * For "+15551234567" the second line reads "+1 ******4567", so the full number stays out of the
 * dialog.
 */
const sentTo = (phone: string) => `Enter the code we sent to\n ${maskedPhone(phone)}`;

const styles = StyleSheet.create({
  placeholder: { height: touchTarget, borderRadius: radii.sm, backgroundColor: colors.surface },
  buttons: { flexDirection: "row", flexWrap: "wrap", gap: spacing.md, marginTop: spacing.md },
});
