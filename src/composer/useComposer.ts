import { useIsFocused } from "@react-navigation/native";
import { useEffect, useLayoutEffect, useState } from "react";
import { Platform } from "react-native";
import { useStore } from "react-redux";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { useAppDispatch } from "@/store/hooks";
import type { RootState } from "@/store/store";
import { Composer } from "./composer";
import type { ComposerHost } from "./composerHost";
import { Insertions } from "./inserts/insertions";
import { Sender } from "./sending/sender";

const FULL_HEIGHT_DELAY = 500;

/** The workings of one composer, kept in step with its host and with the store. */
export function useComposer(host: ComposerHost) {
  const dispatch = useAppDispatch();
  const { getState, subscribe } = useStore<RootState>();
  const [workings] = useState(() => {
    const composer = new Composer(host, { dispatch, getState });
    const insertions = new Insertions(composer);
    return { composer, insertions, sender: new Sender(composer, insertions) };
  });
  const { composer, insertions } = workings;

  useLayoutEffect(() => composer.open(), [composer]);
  useLayoutEffect(() => composer.follow(host), [composer, host]);

  // A composer under another screen leaves the store's requests to the one on top.
  const isOnTop = useIsFocused();
  const { isFull, isCovered = false } = host;
  useEffect(() => composer.page.setOnTop(isOnTop && !isCovered), [composer, isOnTop, isCovered]);
  useEffect(() => {
    let requests = getState().editorStates;
    insertions.onStoreChange();
    return subscribe(() => {
      const before = requests;
      requests = getState().editorStates;
      if (isOnTop && requests.focus > before.focus) composer.page.focus();
      if (isOnTop && requests.blur > before.blur) composer.blur();
      insertions.onStoreChange();
    });
  }, [isOnTop, composer, insertions, getState, subscribe]);

  useEffect(() => {
    if (!isFull) return;
    const timer = setTimeout(() => composer.page.current?.setFull(true), FULL_HEIGHT_DELAY);
    return () => clearTimeout(timer);
  }, [isFull, composer]);
  useOnChange(isFull, () => {
    if (isFull) return;
    composer.page.current?.setFull(false);
    // On Android the full screen ends when the keyboard is sent away, which must not call it back.
    if (host.isFocused || Platform.OS !== "android") composer.page.focus();
  });

  return workings;
}
