// Takes the place of the trap that the library's modals have in the browser: see metro.config.js.
import { type ReactNode, useEffect, useRef } from "react";
import { View, type ViewInstance } from "react-native";

interface ModalFocusTrapProps {
  active: boolean;
  children: ReactNode;
}

/**
 * Keeps the focus in a modal, and gives it back afterwards. The library's own also takes it from the modal
 * that opens as this one closes, or from whatever the agent has turned to: keys would go astray.
 */
export default function ModalFocusTrap({ active, children }: ModalFocusTrapProps) {
  const inside = useRef<ViewInstance>(null);
  const hasOpened = useRef(false);

  useEffect(() => {
    const trap: unknown = inside.current;
    if (!active || !(trap instanceof HTMLElement)) return;
    let last: Element | null = null;
    const keepFocus = () => {
      const focused = document.activeElement;
      if (trap.contains(focused)) {
        last = focused;
        return;
      }
      // What has opened this one may lie in a modal, too, and is left behind.
      if (hasOpened.current && focused?.closest("[aria-modal]")) return;
      const before = last;
      const elements = [...trap.querySelectorAll<HTMLElement>("*")];
      elements.some(takesFocus);
      // Who steps back from the first element comes to the last.
      if (document.activeElement === before) elements.reverse().some(takesFocus);
    };
    keepFocus();
    hasOpened.current = true;
    document.addEventListener("focus", keepFocus, true);
    return () => document.removeEventListener("focus", keepFocus, true);
  }, [active]);

  useEffect(() => {
    const opener = document.activeElement;
    return () => {
      const isFree = document.activeElement === document.body;
      if (isFree && opener instanceof HTMLElement) opener.focus();
    };
  }, []);

  return (
    <>
      <View tabIndex={0} />
      <View ref={inside}>{children}</View>
      <View tabIndex={0} />
    </>
  );
}

function takesFocus(element: HTMLElement): boolean {
  element.focus();
  return document.activeElement === element;
}
