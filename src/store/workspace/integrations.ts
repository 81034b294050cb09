import { idle, type LoadState } from "../asyncAction";
import { useAppSelector } from "../hooks";
import type { RootState } from "../store";

/** How the numbers for text messages are coming, as long as there are none. */
export const smsLoad = ({ auth, channels }: RootState): LoadState =>
  auth.currentTenant.premiumFeatures?.sms && !channels.smsIntegrations.length
    ? channels.getAllSmsIntegrations
    : idle;

export const whatsappLoad = ({ channels }: RootState): LoadState =>
  channels.whatsappChannels.length ? idle : channels.fetchAllWhatsappChannels;

/** The addresses that the workspace sends mail from. */
export function useGetEmailIntegrations() {
  const mailboxes = useAppSelector(({ auth }) => auth.config?.["get/emails"]);
  const allValidEmails = Object.values(mailboxes ?? {}).filter(({ emailId }) => emailId);
  return { allValidEmails, isEmailPossible: allValidEmails.length > 0 };
}

export function useGetSmsIntegrations() {
  const hasFeature = useAppSelector(({ auth }) => auth.currentTenant.premiumFeatures?.sms);
  const numbers = useAppSelector(({ channels }) => channels.smsIntegrations);
  const outboundSmsEnabled = Boolean(hasFeature) && numbers.length > 0;
  const allValidSmsNumbers = numbers.filter(({ isActive }) => isActive);
  return {
    /** Says nothing of whether a number is active: the service refuses one that is not. */
    outboundSmsEnabled,
    allValidSmsNumbers,
    isSmsPossible: outboundSmsEnabled && allValidSmsNumbers.length > 0,
  };
}

export function useGetWhatsappIntegrations() {
  const channels = useAppSelector((state) => state.channels.whatsappChannels);
  const allValidWhatsappChannels = channels.filter(({ status }) => status === "VERIFIED");
  return {
    allValidWhatsappChannels,
    isWhatsappPossible: allValidWhatsappChannels.length > 0,
  };
}
