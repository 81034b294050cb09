/*
 * Runs a load as the widget mounts and again at each new attempt, keeping the outcome in one
 * state. A failure is told to `useAttempts`, whose retry raises `attempt` and so runs the effect
 * anew.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { useAttempts } from "./useAttempts";

interface FirstLoad<Result> {
  isLoading: boolean;
  hasFailed?: boolean;
  result?: Result;
}

/** What a widget loads once, when it first shows. A failure leaves it without a result for now. */
export function useFirstLoad<Result>(load: () => Promise<Result>) {
  const [state, setState] = useState<FirstLoad<Result>>({ isLoading: true });
  const { attempt, tellFailure } = useAttempts();
  const start = useEffectEvent((_attempt: number) => {
    if (state.hasFailed) setState({ isLoading: true });
    return load();
  });
  useEffect(() => {
    // The clean-up clears it, so an answer to an earlier attempt or after unmounting changes
    // nothing.
    let isShown = true;
    start(attempt).then(
      (result) => isShown && setState({ isLoading: false, result }),
      () => {
        if (!isShown) return;
        setState({ isLoading: false, hasFailed: true });
        tellFailure();
      },
    );
    return () => {
      isShown = false;
    };
  }, [attempt, tellFailure]);
  return state;
}
