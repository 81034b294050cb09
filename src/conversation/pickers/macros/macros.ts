/*
 * Searches macros by name and turns a chosen one into the elements that the composer inserts: the
 * text first, then the files, then one element for each usable action.
 */
import type { EmbedElement } from "@/composer/inserts/embedPayload";
import { parseContent, type TokenEntry } from "@/composer/inserts/tokens";
import { INSTA_ACTIONS } from "@/foundation/constants";
import type { MacroAction, MacroRecord } from "@/foundation/records/macro";

const { ASSIGN, PRIORITY, TAG, HTTP_TARGET, CLOSE } = INSTA_ACTIONS;

export function findMacros(macros: MacroRecord[], query: string): MacroRecord[] {
  const wanted = query.toLowerCase();
  // An empty query is part of every string, so it keeps the whole list, macros without a name
  // included.
  return macros.filter(({ name }) => (name ?? "").toLowerCase().includes(wanted));
}

/** A macro's text with its tokens filled, its files and its quick actions. */
export function macroElements(macro: MacroRecord, tokens: TokenEntry[]): EmbedElement[] {
  // The first reply decides alone: if it exists, its text and actions are used even when empty,
  // and the macro's own fields are not consulted.
  const reply = macro.replies?.[0];
  const content = reply ? reply.value : macro.actions?.[0]?.payload;
  const files = reply?.attachmentsPath;
  return [
    { embedType: "text", value: parseContent(content ?? "", tokens) },
    ...(files?.length ? [{ embedType: "attachmentURLS" as const, value: files }] : []),
    ...((reply ?? macro).actionList ?? []).flatMap(addInstaActionsFromMacro),
  ];
}

/** An action that names nothing is left out: its chip would promise what cannot be done. */
function addInstaActionsFromMacro({ action, value }: MacroAction): EmbedElement[] {
  // Null and undefined become an empty object, so the checks for an id below need no guard.
  const record = Object(value);
  switch (action) {
    case ASSIGN:
      // embedType comes after the spread, so a field of that name in the record cannot replace it.
      return record.id ? [{ ...record, embedType: ASSIGN }] : [];
    case PRIORITY:
      return typeof value === "string" ? [{ embedType: PRIORITY, value }] : [];
    case TAG:
      return record.tagId ? [{ ...record, embedType: TAG }] : [];
    case HTTP_TARGET:
      // Here the value is a group of targets under arbitrary keys, and each gives its own element.
      return Object.values(record)
        .map((target) => ({ ...Object(target), embedType: HTTP_TARGET }))
        .filter(({ id }) => id);
    case CLOSE:
      return [{ embedType: CLOSE, label: "Close", key: CLOSE }];
    default:
      return [];
  }
}
