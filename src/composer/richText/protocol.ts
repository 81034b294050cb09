// What the app and the editor's page say to each other. Both sides are built from this file.

export type Formats = Record<string, unknown>;

/** An embed is inserted as a record with one key, its kind, and counts as one position. */
export interface Operation {
  insert?: string | Record<string, unknown>;
  retain?: number | Record<string, unknown>;
  delete?: number;
  attributes?: Formats;
}

/** A document, which holds inserts only, or a change to one. */
export interface Delta {
  ops: Operation[];
}

export interface Range {
  index: number;
  length: number;
}

interface Size {
  width: number;
  height: number;
}

export interface Dimensions extends Size {
  /** What the text needs. `height` is never less than the page has, so it does not shrink. */
  contentHeight: number;
}

export interface Bounds extends Size {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

export interface Leaf extends Range {
  offset: number;
  text: string;
  attributes: Record<string, string>;
}

export type Source = "api" | "user" | "silent";

export interface TokenValue {
  propertyName: string;
  propertyCategory: string;
  html: string;
}

interface Command<Signature> {
  /** The names under which the operation's arguments travel, in their order. */
  fields: string[];
  /** The type of the page's answer; without one, nothing comes back. */
  reply?: string;
  /** What the app sends for an argument that was left out. */
  defaults?: Record<string, unknown>;
  /** Only carries the type. */
  signature?: Signature;
}

const command = <Signature>(fields: string[] = [], rest?: Omit<Command<Signature>, "fields">) =>
  ({ fields, ...rest }) as Command<Signature>;

const RANGE = ["index", "length"];

export const commands = {
  format: command<(name: string, value: unknown) => void>(["name", "value"]),
  changeBg: command<(isPrivate: boolean) => void>(["isPrivate"]),
  setFull: command<(isFull: boolean) => void>(["isFull"]),
  focus: command<() => void>(),
  blur: command<() => void>(),
  enable: command<(value?: boolean) => void>(["value"], { defaults: { value: true } }),
  deleteText: command<(index: number, length: number) => void>(RANGE),
  setSelection: command<(index: number, length?: number, source?: Source) => void>([
    ...RANGE,
    "source",
  ]),
  insertEmbed: command<(index: number, type: string, value: unknown) => void>([
    "index",
    "type",
    "value",
  ]),
  insertText: command<(index: number, text: string, formats?: Formats) => void>([
    "index",
    "text",
    "formats",
  ]),
  setText: command<(text: string) => void>(["text"]),
  /** Takes out what `getHtml` last gave. What was typed since stays. */
  clearRead: command<() => void>(),
  setPlaceholder: command<(text: string) => void>(["text"]),
  updateContents: command<(delta: Delta | Operation[]) => void>(["delta"]),
  /**
   * Puts lines in front of what is written, without a keyboard, and the caret behind both unless the agent
   * is typing. All at once: a key between two commands would be lost or land elsewhere.
   */
  putInFront: command<(html: string) => void>(["html"]),
  /** Puts values in the place of their tokens, wherever those stand. The caret stays at its text. */
  fillTokens: command<(values: TokenValue[]) => void>(["values"]),
  dangerouslyPasteHTML: command<(index: number, html: string) => void>(["index", "html"]),

  hasFocus: command<() => boolean>([], { reply: "has-focus" }),
  getDimensions: command<() => Dimensions>([], { reply: "get-dimensions" }),
  getHtml: command<() => string>([], { reply: "get-html" }),
  getLength: command<() => number>([], { reply: "get-length" }),
  getContents: command<(index?: number, length?: number) => Delta>(RANGE, {
    reply: "get-contents",
  }),
  getText: command<(index?: number, length?: number) => string>(RANGE, { reply: "get-text" }),
  getBounds: command<(index: number, length?: number) => Bounds | null>(RANGE, {
    reply: "get-bounds",
  }),
  getSelection: command<(focus?: boolean) => Range | null>(["focus"], {
    reply: "get-selection",
    defaults: { focus: false },
  }),
  getFormat: command<(index?: number, length?: number) => Formats>(RANGE, { reply: "get-format" }),
  getLeaf: command<(index: number) => Leaf | null>(["index"], { reply: "get-leaf" }),
  /** Answers with an empty record when the document cannot be set. */
  setContents: command<(delta: Delta | Operation[]) => Partial<Delta>>(["delta"], {
    reply: "set-contents",
  }),
  removeFormat: command<(index: number, length: number) => Delta>(RANGE, {
    reply: "remove-format",
  }),
  formatText: command<(index: number, length: number, formats: Formats, source?: Source) => Delta>(
    [...RANGE, "formats", "source"],
    { reply: "format-text", defaults: { source: "api" } },
  ),
};

export type CommandName = keyof typeof commands;

/** What the page does for each command. */
export type CommandHandlers = {
  [Name in CommandName]: NonNullable<(typeof commands)[Name]["signature"]>;
};

/** The same commands as the app calls them: an answer comes later. */
export type EditorOperations = {
  [Name in CommandName]: (
    ...values: Parameters<CommandHandlers[Name]>
  ) => undefined extends ReturnType<CommandHandlers[Name]>
    ? void
    : Promise<ReturnType<CommandHandlers[Name]>>;
};

export interface TextChange {
  delta: Delta;
  /** The character in front of the change; nothing at the start of the text. */
  before: string;
  source: Source;
}

export interface SelectionChange {
  range: Range | null;
  oldRange: Range | null;
  source: Source;
}

export type EditorChange =
  | { eventName: "text-change"; args: [change: Delta, source: Source] }
  | {
      eventName: "selection-change";
      args: [range: Range | null, before: Range | null, source: Source];
    };

/** What the page says unasked, with the data of each. */
export interface EditorEvents {
  "format-change": { formats: Formats };
  "editor-change": EditorChange;
  "dimensions-change": Dimensions;
  "text-change": TextChange;
  "html-change": { html: string };
  "selection-change": SelectionChange;
  blur: undefined;
  focus: undefined;
  "over-scroll": undefined;
}

/**
 * A picture that the text itself holds is told once, in a message of this type. In the HTML, this and
 * its place among them stand for its source.
 */
export const PICTURE = "vm-picture:";

export interface EditorBridgeCommand {
  command: CommandName;
  key?: string;
  [field: string]: unknown;
}

export interface EditorBridgeMessage {
  type: string;
  key?: string;
  data?: unknown;
}
