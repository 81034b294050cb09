import { useIsFocused } from "@react-navigation/native";
import { useEffect } from "react";

/**
 * For what lies over a screen that stays where another opens: it would cover the conversation of a link or a
 * notification, and what is chosen there would change something else.
 */
export function useCloseOnLeave(isOpen: boolean, close: () => void): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused && isOpen) close();
  }, [isFocused, isOpen, close]);
}
