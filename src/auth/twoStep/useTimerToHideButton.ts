import { useEffect, useState } from "react";

const LOCK_SECONDS = 30;

export interface ResendLock {
  isButtonEnabled: boolean;
  /** Seconds. */
  timeRemaining: number;
  /** Starts the count, or starts it anew. */
  disableButton: () => void;
}

/** The wait between two requests for a code. */
export function useTimerToHideButton({ startsLocked = false } = {}): ResendLock {
  const [timeRemaining, setTimeRemaining] = useState(startsLocked ? LOCK_SECONDS : 0);
  const [opensAt, setOpensAt] = useState(() => (startsLocked ? endOfLock() : undefined));

  // By the clock, not by ticks: those rest while the agent looks for the code in another app.
  useEffect(() => {
    if (opensAt === undefined) return;
    const timer = setInterval(() => {
      const seconds = Math.max(0, Math.round((opensAt - Date.now()) / 1000));
      setTimeRemaining(seconds);
      if (seconds === 0) setOpensAt(undefined);
    }, 1000);
    return () => clearInterval(timer);
  }, [opensAt]);

  return {
    isButtonEnabled: opensAt === undefined,
    timeRemaining,
    disableButton() {
      setTimeRemaining(LOCK_SECONDS);
      setOpensAt(endOfLock());
    },
  };
}

const endOfLock = () => Date.now() + LOCK_SECONDS * 1000;
