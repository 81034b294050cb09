import { useEffect, useEffectEvent, useState } from "react";

/** Each starts a load of a widget again that has failed, for as long as that is so. */
const failed = new Set<() => void>();

/** For when the agent looks again, or the connection is back: what widgets could not load is tried anew. */
export function retryFailedWidgets(): void {
  for (const retry of [...failed]) retry();
}

/** Counts the attempts at what a widget loads. It tells of a failure, and another one follows in time. */
export function useAttempts() {
  const [attempt, setAttempt] = useState(1);
  const [{ retry, tellFailure }] = useState(() => {
    const retry = () => {
      failed.delete(retry);
      setAttempt((before) => before + 1);
    };
    return { retry, tellFailure: () => void failed.add(retry) };
  });
  useEffect(() => () => void failed.delete(retry), [retry]);
  return { attempt, retry, tellFailure };
}

/**
 * The same for a load whose outcome is kept elsewhere: `load` starts it again. Where it has failed before
 * anybody looked, that is at once.
 */
export function useRetry(hasFailed: boolean, load: () => void): void {
  const start = useEffectEvent(load);
  const startIfFailed = useEffectEvent(() => {
    if (hasFailed) load();
  });
  useEffect(() => startIfFailed(), []);
  useEffect(() => {
    if (!hasFailed) return;
    const retry = () => start();
    failed.add(retry);
    return () => void failed.delete(retry);
  }, [hasFailed]);
}
