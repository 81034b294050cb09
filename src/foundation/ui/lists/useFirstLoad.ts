import { useEffect, useEffectEvent, useState } from "react";
import { useAttempts } from "./useAttempts";

/** What a widget loads once, when it first shows. A failure leaves it without a result for now. */
export function useFirstLoad<Result>(load: () => Promise<Result>) {
  const [state, setState] = useState<{ isLoading: boolean; result?: Result }>({ isLoading: true });
  const { attempt, tellFailure } = useAttempts();
  const start = useEffectEvent((_attempt: number) => load());
  useEffect(() => {
    let isShown = true;
    start(attempt).then(
      (result) => isShown && setState({ isLoading: false, result }),
      () => {
        if (!isShown) return;
        setState({ isLoading: false });
        tellFailure();
      },
    );
    return () => {
      isShown = false;
    };
  }, [attempt, tellFailure]);
  return state;
}
