import { useIsFocused } from "@react-navigation/native";
import { useOnChange } from "../hooks/useOnChange";

/**
 * For what lies over a screen that stays where another opens: it would cover the conversation of a link or a
 * notification, too.
 */
export function useCloseOnLeave(isOpen: boolean, close: () => void): void {
  const isFocused = useIsFocused();
  useOnChange(isFocused, () => {
    if (!isFocused && isOpen) close();
  });
}
