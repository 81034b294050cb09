/*
 * Joins the row actions to React: the actions ask for a sheet, the state here holds which one is
 * shown and for which conversation, and the returned element draws it.
 */
import { type ReactNode, useState } from "react";
import { useStore } from "react-redux";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useAppDispatch } from "@/store/hooks";
import type { RootState } from "@/store/store";
import type { ConversationMap } from "../conversationMap";
import { RowSheets } from "./RowSheets";
import { createRowActions, type RowActions, type RowSheet } from "./rowActions";
import { showSnoozeToast } from "./SnoozeToast";

interface Shown {
  sheet?: RowSheet;
  conversation: ConversationRecord;
}

/** The functions stay the same between drawings. `sheets` is drawn once, beside the list. */
export function useRowActions(map: ConversationMap): RowActions & { sheets: ReactNode } {
  const { getState } = useStore<RootState>();
  const dispatch = useAppDispatch();
  const [shown, setShown] = useState<Shown>();
  // The initializer runs at the first drawing only, so the actions keep the map given then;
  // callers must go on passing the same one.
  const [actions] = useState(() =>
    createRowActions({
      map,
      getState,
      dispatch,
      openSheet: (sheet, conversation) => setShown({ sheet, conversation }),
      // Only the sheet is cleared. The conversation stays, so RowSheets remains mounted with its
      // data.
      closeSheet: (id) =>
        setShown((now) => (now?.conversation.id === id ? { ...now, sheet: undefined } : now)),
      tellSnoozed: showSnoozeToast,
    }),
  );
  // Does nothing if another sheet has taken the place of the one being left. With a next sheet it
  // swaps them for the same conversation, as from "actions" to "snooze"; without one it closes.
  const leave = (sheet: RowSheet, next?: RowSheet) =>
    setShown((now) => (now?.sheet === sheet ? { ...now, sheet: next } : now));
  return {
    ...actions,
    sheets: shown && <RowSheets {...shown} map={map} actions={actions} leave={leave} />,
  };
}
