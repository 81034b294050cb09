import { useEffect, useEffectEvent, useState } from "react";

/** What a widget loads once, when it first shows. A failure leaves it without a result. */
export function useFirstLoad<Result>(load: () => Promise<Result>) {
  const [state, setState] = useState<{ isLoading: boolean; result?: Result }>({ isLoading: true });
  const start = useEffectEvent(load);
  useEffect(() => {
    start().then(
      (result) => setState({ isLoading: false, result }),
      () => setState({ isLoading: false }),
    );
  }, []);
  return state;
}
