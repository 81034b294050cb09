import { useState } from "react";

/**
 * A form over a record that others change too. What the agent has touched stays as they have left it, also
 * where that is what stood there before. All else follows the record.
 */
export function useTouched<T extends object>(record: T) {
  const [touched, setTouched] = useState<Partial<T>>({});
  return {
    /** What stands in the form. */
    values: { ...record, ...touched },
    /** A save puts this over the newest record. */
    touched,
    /** Is handed what stands in the form at the time, and gives the fields that are touched. */
    touch: (change: (values: T) => Partial<T>) =>
      setTouched((before) => ({ ...before, ...change({ ...record, ...before }) })),
  };
}
