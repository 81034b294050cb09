import type { ConversationMessage } from "../../../src/foundation/records/message";
import type { Story } from "../stories.ts";

export type Fields = Partial<ConversationMessage>;

/** A story that is always told whole. `fields` are laid over the message of the same line. */
export interface Showcase extends Story {
  fields: Fields[];
}

export function showcase(subject: string, ...turns: [line: string, fields?: Fields][]): Showcase {
  const lines = turns.map(([line]) => line);
  return { subject, tags: [], lines, fields: turns.map(([, fields = {}]) => fields) };
}

export const mail = (html: string): Fields => ({ mediaValue: html, htmlValue: html });
export const record = (value: object) => JSON.stringify(value);
