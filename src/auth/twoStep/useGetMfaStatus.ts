/*
 * Loads the two-step status on mount and hands out the loader, so that a change can refresh it.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { getMFAStatus, type MfaStatus } from "@/services/session/account";

/** Whether two-step verification is on. Of a status that cannot be loaded nobody knows. */
export function useGetMfaStatus() {
  const [mfaStatus, setMfaStatus] = useState<MfaStatus | undefined>({});
  const [mfaStatusLoading, setLoading] = useState(true);
  const [hasMfaStatusFailed, setFailed] = useState(false);

  const getMfaStatus = async () => {
    // A rejected request becomes `undefined`: it sets the failure flag and keeps the status loaded
    // before, so callers can await this without catching.
    const answer = await getMFAStatus().catch(() => undefined);
    if (answer) setMfaStatus(answer.data || undefined);
    setFailed(!answer);
    setLoading(false);
  };
  useRetry(hasMfaStatusFailed, () => void getMfaStatus());

  const onMount = useEffectEvent(getMfaStatus);
  useEffect(() => {
    onMount();
  }, []);

  return { mfaStatus, mfaStatusLoading, hasMfaStatusFailed, getMfaStatus };
}
