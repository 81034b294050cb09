import { useEffect, useEffectEvent, useRef } from "react";

/** Runs after each change of a value, and not at first display. */
export function useOnChange(value: unknown, onChange: () => void): void {
  const last = useRef(value);
  const changed = useEffectEvent(onChange);
  useEffect(() => {
    if (last.current === value) return;
    last.current = value;
    changed();
  }, [value]);
}
