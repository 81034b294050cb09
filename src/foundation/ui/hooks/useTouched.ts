import { useNavigation } from "@react-navigation/native";
import { useEffect, useRef, useState } from "react";
import { CANCELLING } from "@/foundation/navigation/navigationRef";

/** By the names of the forms. */
const waiting = new Map<string, object>();

/**
 * A form over a record that others change too. What the agent has touched stays as they have left it, also
 * where that is what stood there before. All else follows the record. Where a link or a notification closes
 * the screen of a form with a `name`, it waits there for the next opening; where `typed` names fields, only
 * they do: a choice that stands there again would pass for a saved one.
 */
export function useTouched<T extends object>(record: T, name = "", typed?: readonly (keyof T)[]) {
  // The agent may change the workspace before the screen has gone.
  const [key] = useState(name);
  const [touched, setTouched] = useState<Partial<T>>(() => {
    const fields = Object.entries(waiting.get(key) ?? {});
    const kept = fields.filter(([field]) => !typed || typed.includes(field as keyof T));
    return Object.fromEntries(kept) as Partial<T>;
  });
  const isLeft = useRef(false);
  const navigation = useNavigation();
  useEffect(() => {
    if (key && !isLeft.current) waiting.set(key, touched);
  }, [key, touched]);
  useEffect(
    () =>
      navigation.addListener("beforeRemove", ({ data }) => {
        isLeft.current = CANCELLING.includes(data.action.type);
        if (isLeft.current) waiting.delete(key);
      }),
    [navigation, key],
  );
  return {
    /** What stands in the form. */
    values: { ...record, ...touched },
    /** A save puts this over the newest record. */
    touched,
    /** Is handed what stands in the form at the time, and gives the fields that are touched. */
    touch: (change: (values: T) => Partial<T>) =>
      setTouched((before) => ({ ...before, ...change({ ...record, ...before }) })),
    /** It is saved. */
    settle: () => void waiting.delete(key),
  };
}
