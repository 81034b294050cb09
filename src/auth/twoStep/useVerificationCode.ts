import { useEffect, useEffectEvent, useState } from "react";
import { MFA_CODE_LENGTH } from "@/foundation/constants";
import { listenForSmsCodes } from "@/platform/smsCodes";

export function useVerificationCode() {
  const [code, setCode] = useState("");
  return { code, setCode };
}

interface CodeEntry {
  setCode: (code: string) => void;
  onComplete: (code: string) => void;
  /** Android asks about every SMS with a code while it is true. */
  awaitsSms?: boolean;
}

/** The one way in for a code, whether it is typed, pasted or read from an SMS. */
export function useCodeEntry({ setCode, onComplete, awaitsSms = true }: CodeEntry) {
  const enterCode = (code: string) => {
    setCode(code);
    if (code.length === MFA_CODE_LENGTH) onComplete(code);
  };
  const onSmsCode = useEffectEvent(enterCode);
  useEffect(() => {
    if (awaitsSms) return listenForSmsCodes(MFA_CODE_LENGTH, (code) => onSmsCode(code));
  }, [awaitsSms]);
  return enterCode;
}
