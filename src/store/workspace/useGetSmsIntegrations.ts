import { useAppSelector } from "../hooks";

/** The workspace's own SMS numbers, and whether it can write from them. */
export function useGetSmsIntegrations() {
  const hasFeature = useAppSelector(({ auth }) => auth.currentTenant.premiumFeatures?.sms);
  const integrations = useAppSelector(({ channels }) => channels.smsIntegrations);
  const outboundSmsEnabled = Boolean(hasFeature) && integrations.length > 0;
  const allValidSmsNumbers = integrations.filter(({ isActive }) => isActive);
  return {
    outboundSmsEnabled,
    allValidSmsNumbers,
    isSmsPossible: outboundSmsEnabled && allValidSmsNumbers.length > 0,
  };
}
