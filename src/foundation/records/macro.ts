/** What happens besides sending: a tag, a priority, an assignee … */
export interface MacroAction {
  action: string;
  value?: unknown;
}

export interface MacroReply {
  /** HTML, possibly with property tokens. */
  value: string;
  /** "reply" or "note". */
  tab?: string;
  attachmentsPath?: string[];
  attachments?: unknown[];
  actionList?: MacroAction[];
  /** How long a later step waits for an answer; only in the copy that enrols a customer. */
  sendAt?: { suffix: string; value: string | number };
}

/** A saved reply. Two or more replies make it a sequence. */
export interface MacroRecord {
  id?: string;
  name: string;
  createdAt?: string;
  replies?: MacroReply[];
  /** The first reply's; only in the copy that enrols a customer. */
  value?: string;
  /** Older macros keep their text and their actions here. */
  actions?: { payload?: string }[];
  actionList?: MacroAction[];
}
