// The files of this folder run in the editor's page, not in the app. The engine is a script of
// its own there, so they take nothing but types from its package.
import type QuillClass from "quill";

interface Page {
  Quill: typeof QuillClass;
  /** The editor. Only the bridge runs late enough to find it. */
  quill: QuillClass;
  wasTapped?: boolean;
  ReactNativeWebView?: { postMessage(text: string): void };
  changeBg?(isPrivate: boolean): void;
  setFull?(isFull: boolean): void;
}

export const page = window as unknown as Page;
export const { Quill } = page;
export const Delta = Quill.import("delta");
export const Parchment = Quill.import("parchment");
