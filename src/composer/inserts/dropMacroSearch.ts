import type { Store } from "@reduxjs/toolkit";
import { savedDrafts } from "@/store/editor/drafts";
import type { RootState } from "@/store/store";
import { insertInComposer, readSpecialKey } from "./embedPayload";

/** A page that the system has ended never reports. */
const REPORT_LIMIT = 3000;

/**
 * Takes a typed "#" and its search out of a composer. Done once the page has reported its new text: a
 * screen that closes before would make a draft of the old one.
 */
export async function dropMacroSearch(
  store: Store<RootState>,
  conversationId: string,
): Promise<void> {
  const key = readSpecialKey(store.getState().conversations.specialKeyData);
  if (key?.keyType !== "#" || !key.isTyped) return;

  const saved = () => savedDrafts(store.getState())[conversationId]?.htmlValue;
  const before = saved();
  await new Promise<void>((resolve) => {
    const end = () => {
      unsubscribe();
      clearTimeout(timer);
      resolve();
    };
    const unsubscribe = store.subscribe(() => saved() === before || end());
    const timer = setTimeout(end, REPORT_LIMIT);
    store.dispatch(insertInComposer(conversationId, { embedType: "macro", value: [] }));
  });
}
