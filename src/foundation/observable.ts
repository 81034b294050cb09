/** State outside the store, as those see it who only follow it. Components use `useObservable`. */
export interface ReadonlyObservable<Value> {
  get: () => Value;
  /** Gives back what ends the subscription. */
  subscribe: (listener: () => void) => () => void;
}

export interface Observable<Value> extends ReadonlyObservable<Value> {
  /** Tells the listeners at once, unless it is the value that it holds already. */
  set: (next: Value) => void;
}

export function createObservable<Value>(first: Value): Observable<Value> {
  let value = first;
  const listeners = new Set<() => void>();
  return {
    get: () => value,
    set(next) {
      if (Object.is(next, value)) return;
      value = next;
      for (const listener of listeners) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
