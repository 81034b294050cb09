import { createAction } from "@reduxjs/toolkit";
import type { RootState } from "../store";
import type { DraftPlace } from "./owner";

/** What an agent has written about a customer and not saved. */
export interface UnsentNote {
  text: string;
  /** What stood in the note then; nothing in a new one. */
  before: string;
  sent?: SentNote;
}

/** The service may have it without having said so: the note is looked for before it is sent again. */
interface SentNote {
  /** What may stand in it. */
  texts: string[];
  /** The customer's notes before the first attempt, by id; none where they could not be loaded. */
  others: string[];
  /** When that was, by the phone's clock. */
  at: number;
}

/** By owner, and then by the note, or a new one by its customer. */
export type UnsentNotes = Record<string, Record<string, UnsentNote>>;

export const noteWritten = createAction<DraftPlace & UnsentNote>("editor/noteWritten");

/** A text is saved or given up. */
export const noteSettled = createAction<DraftPlace & Pick<UnsentNote, "text">>(
  "editor/noteSettled",
);

export const unsentNote = (
  { editor }: Pick<RootState, "editor">,
  { owner, key }: DraftPlace,
): UnsentNote | undefined => editor.unsentNotes[owner]?.[key];

/** Somebody turns out to be another customer, about whom a note may be begun already. */
export function moveNotes(notes: UnsentNotes, from: (string | undefined)[], to = ""): void {
  for (const own of Object.values(notes)) {
    for (const id of new Set(from)) {
      const moved = id && id !== to && own[id];
      if (!moved || !to) continue;
      const text = [own[to]?.text, moved.text].filter(Boolean).join(" ");
      own[to] = { text, before: "", sent: moved.sent ?? own[to]?.sent };
      delete own[id];
    }
  }
}
