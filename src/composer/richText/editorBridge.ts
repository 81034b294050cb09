import { parseJson } from "@/foundation/json";
import type { PageViewHandle } from "@/platform/pageViewTypes";
import {
  type CommandName,
  commands,
  type EditorBridgeCommand,
  type EditorBridgeMessage,
  type EditorEvents,
  type EditorOperations,
  PICTURE,
} from "./protocol";

export type EditorEventHandler<Event extends keyof EditorEvents> = (
  data: EditorEvents[Event],
) => void;

type Listen = <Event extends keyof EditorEvents>(
  event: Event,
  handler: EditorEventHandler<Event>,
) => void;

export interface EditorControls extends EditorOperations {
  disable(): void;
  on: Listen;
  off: Listen;
}

const REPLIES = new Set(Object.values(commands).map(({ reply }) => reply));

/** In a text, "<" and quotes would be written as references. */
const PICTURES = new RegExp(`(<img (?:[\\w-]+="[^"]*" )*src=")${PICTURE}(\\d+)(?=")`, "g");

const getKey = () => `${new Date().getUTCMilliseconds()}${Math.random()}`;

/**
 * The app's end of the line to one page. A command that is sent before the page's first message
 * is lost, and its answer never comes.
 */
export function createEditorBridge() {
  let view: PageViewHandle | null = null;
  let hasPageSpoken = false;
  const pending = new Map<string, (answer: unknown) => void>();
  const pictures: string[] = [];
  const withPictures = (html: string) =>
    html.replace(PICTURES, (_, start, place) => start + pictures[place]);
  const handlers: { [Event in keyof EditorEvents]: EditorEventHandler<Event>[] } = {
    "format-change": [],
    "editor-change": [],
    "dimensions-change": [],
    "text-change": [],
    "html-change": [],
    "selection-change": [],
    blur: [],
    focus: [],
    "over-scroll": [],
  };

  function post(command: EditorBridgeCommand) {
    if (command.command === "focus" && hasPageSpoken) view?.requestFocus();
    view?.postMessage(JSON.stringify(command));
  }

  function postAwait(command: EditorBridgeCommand) {
    return new Promise((resolve) => {
      const key = getKey();
      pending.set(key, resolve);
      post({ ...command, key });
    });
  }

  function operation(name: CommandName) {
    const { fields, reply, defaults } = commands[name];
    return (...values: unknown[]) => {
      const command: EditorBridgeCommand = { command: name };
      for (const [place, field] of fields.entries()) {
        command[field] = values[place] === undefined ? defaults?.[field] : values[place];
      }
      return reply ? postAwait(command) : post(command);
    };
  }

  const names = Object.keys(commands) as CommandName[];
  const operations = Object.fromEntries(
    names.map((name) => [name, operation(name)]),
  ) as EditorOperations;

  const controls: EditorControls = {
    ...operations,
    disable: () => operations.enable(false),
    on(event, handler) {
      handlers[event].push(handler);
    },
    off(event, handler) {
      const place = handlers[event].indexOf(handler);
      if (place >= 0) handlers[event].splice(place, 1);
    },
  };

  function announce<Event extends keyof EditorEvents>(event: Event, data: unknown) {
    // A copy, since a handler may take itself off the list.
    for (const handler of [...handlers[event]]) handler(data as EditorEvents[Event]);
  }

  return {
    controls,
    attach(mounted: PageViewHandle | null) {
      view = mounted;
    },
    /** Takes one message of the page; false when it is of a type that is unknown here. */
    receive(text: string): boolean {
      const message = parseJson(text) as EditorBridgeMessage | null | undefined;
      if (!message) return true;
      hasPageSpoken = true;
      const { type, key = "", data } = message;
      if (type === "picture") {
        pictures.push(data as string);
        return true;
      }
      if (type === "html-change") {
        const { html } = data as EditorEvents["html-change"];
        announce(type, { html: withPictures(html) });
        return true;
      }
      if (Object.hasOwn(handlers, type)) {
        announce(type as keyof EditorEvents, data);
        return true;
      }
      if (!type || !REPLIES.has(type)) return false;
      pending.get(key)?.(type === commands.getHtml.reply ? withPictures(data as string) : data);
      pending.delete(key);
      return true;
    },
  };
}
