import { useEffect, useEffectEvent, useState } from "react";
import { getMFAStatus, type MfaStatus } from "@/services/session/account";

/** Whether two-step verification is on. A status that cannot be loaded counts as off. */
export function useGetMfaStatus() {
  const [mfaStatus, setMfaStatus] = useState<MfaStatus | undefined>({});
  const [mfaStatusLoading, setLoading] = useState(true);

  const getMfaStatus = async () => {
    const answer = await getMFAStatus().catch(() => undefined);
    if (answer) setMfaStatus(answer.data || undefined);
    setLoading(false);
  };

  const onMount = useEffectEvent(getMfaStatus);
  useEffect(() => {
    onMount();
  }, []);

  return { mfaStatus, mfaStatusLoading, getMfaStatus };
}
