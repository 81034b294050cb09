/*
 * Offers two-step verification in a dialog right after a login, as told by a flag in the store.
 * The outer component only reads that flag, so the status is not requested unless the inner one is
 * mounted. The dialog then depends on the status, on the screen being in focus and on the agent
 * not having closed it.
 */
import { useIsFocused, useNavigation } from "@react-navigation/native";
import { useState } from "react";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { Dialog } from "@/foundation/ui/overlays/Dialog";
import { useAppSelector } from "@/store/hooks";
import { AuthHeading } from "../AuthHeading";
import { useGetMfaStatus } from "./useGetMfaStatus";

/** After a sign-in without a code, invites the agent to turn two-step verification on. */
export function MfaInfoModal() {
  const fromLoginFlow = useAppSelector((state) => state.system.fromLoginFlow);
  return fromLoginFlow ? <Invitation /> : null;
}

function Invitation() {
  const navigation = useNavigation();
  // An agent who was quicker than the status is not interrupted on another screen.
  const isFocused = useIsFocused();
  const { mfaStatus, mfaStatusLoading } = useGetMfaStatus();
  const [isClosed, setClosed] = useState(false);
  // The loading check matters because the hook starts with an empty object, which would otherwise
  // read as off.
  const isOff = !mfaStatusLoading && mfaStatus !== undefined && !mfaStatus.isMFAenabled;

  const close = () => setClosed(true);
  const goToMfaSettings = () => {
    navigation.navigate("ProfileSettings");
    // Without this the dialog would open again when the agent comes back and the screen regains
    // focus.
    close();
  };

  const footer = (
    <>
      <DialogButton title="Skip for now" onPress={close} />
      <DialogButton primary title="Enable" onPress={goToMfaSettings} />
    </>
  );
  return (
    <Dialog isOpen={isOff && isFocused && !isClosed} onClose={close} footer={footer}>
      <AuthHeading
        icon="shield-checkmark-outline"
        title={"Secure your account using\n2-step verification."}
        text="Each time you log in to Velmarion, you’ll need a verification code from your mobile number."
      />
    </Dialog>
  );
}
