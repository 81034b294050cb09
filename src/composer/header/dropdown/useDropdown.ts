import { useEffect, useEffectEvent, useRef, useState } from "react";
import { Dimensions, type TextInputInstance, type ViewInstance } from "react-native";
import type { Direction, SuggestionItem } from "./suggestions";

export interface DropdownControls<Item> {
  open(): void;
  close(): void;
  toggle(): void;
  clear(): void;
  setInputText(text: string): void;
  /** Chooses an item and leaves the list and the focus alone. */
  setItem(item: Item | null): void;
}

export interface DropdownOptions<Item> {
  /** Without a list no suggestions are drawn; an empty one shows the empty result. */
  dataSet?: Item[];
  /** The item of `dataSet`, or its id, that is chosen from the start. */
  initialValue?: string | { id: string };
  /** Measured at each opening unless it is given. */
  direction?: Direction;
  /** Closing puts the chosen item's title back into the input. */
  resetOnClose?: boolean;
  /** Milliseconds from the last key to `onChangeText`. */
  debounce?: number;
  onChangeText?: (text: string) => void;
  /** This and the next two are called at the start too. */
  onSelectItem?: (item: Item | null) => void;
  onOpenSuggestionsList?: (isOpen: boolean) => void;
  controller?: (controls: DropdownControls<Item>) => void;
  onClear?: () => void;
}

/** The state of a dropdown that needs `roomBelow` points from its top edge to open downwards. */
export function useDropdown<Item extends SuggestionItem>(
  options: DropdownOptions<Item>,
  roomBelow: number,
) {
  const { dataSet, initialValue, resetOnClose = true, debounce = 0 } = options;
  const rowRef = useRef<ViewInstance>(null);
  const inputRef = useRef<TextInputInstance>(null);
  const [chosen, setChosen] = useState(() => {
    const id = typeof initialValue === "object" ? initialValue.id : initialValue;
    return dataSet?.find((item) => item.id === id) ?? null;
  });
  const [text, setText] = useState(chosen?.title ?? "");
  const [isOpen, setIsOpen] = useState(false);
  const [measured, setMeasured] = useState<Direction>("down");
  // A record, so that the same text typed anew is told anew.
  const [typed, setTyped] = useState<{ text: string }>();

  const setItem = (item: Item | null) => {
    setChosen(item);
    setText(item?.title ?? "");
  };
  const open = () => {
    rowRef.current?.measureInWindow((_, top) =>
      setMeasured(top + roomBelow < Dimensions.get("window").height ? "down" : "up"),
    );
    setIsOpen(true);
  };
  const close = () => {
    setIsOpen(false);
    if (chosen && resetOnClose) setText(chosen.title ?? "");
  };
  const choose = (item: Item | null) => {
    setItem(item);
    setIsOpen(false);
    inputRef.current?.blur();
  };
  const clear = () => {
    choose(null);
    options.onClear?.();
  };
  const controls = {
    open,
    close,
    toggle: isOpen ? close : open,
    clear,
    setInputText: setText,
    setItem,
  };

  const tellText = useEffectEvent((latest: string) => options.onChangeText?.(latest));
  useEffect(() => {
    if (!typed) return;
    const timer = setTimeout(() => tellText(typed.text), debounce);
    return () => clearTimeout(timer);
  }, [typed, debounce]);

  const tellChosen = useEffectEvent((item: Item | null) => options.onSelectItem?.(item));
  useEffect(() => {
    tellChosen(chosen);
  }, [chosen]);

  const tellOpen = useEffectEvent((isNowOpen: boolean) =>
    options.onOpenSuggestionsList?.(isNowOpen),
  );
  useEffect(() => {
    tellOpen(isOpen);
  }, [isOpen]);

  const { controller } = options;
  const handControls = useEffectEvent((to: typeof controller) => to?.(controls));
  // biome-ignore lint/correctness/useExhaustiveDependencies: `toggle` and `close` follow this state
  useEffect(() => {
    handControls(controller);
  }, [controller, isOpen, chosen]);

  const type = (latest: string) => {
    setText(latest);
    setTyped({ text: latest });
  };
  const direction = options.direction ?? measured;
  return { rowRef, inputRef, chosen, text, isOpen, direction, type, choose, controls };
}
