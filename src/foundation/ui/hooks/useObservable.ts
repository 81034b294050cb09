import { useSyncExternalStore } from "react";
import type { ReadonlyObservable } from "../../observable";

/**
 * The value, or the piece of it that a component draws; it is drawn again when that changes.
 * `select` picks a piece or computes a plain value: a new object at each call would never settle.
 */
export function useObservable<Value>(source: ReadonlyObservable<Value>): Value;
export function useObservable<Value, Piece>(
  source: ReadonlyObservable<Value>,
  select: (value: Value) => Piece,
): Piece;
export function useObservable<Value, Piece>(
  source: ReadonlyObservable<Value>,
  select?: (value: Value) => Piece,
): Value | Piece {
  return useSyncExternalStore(source.subscribe, () =>
    select ? select(source.get()) : source.get(),
  );
}
