import { expect, test, vi } from "vitest";
import { createEditorBridge } from "./editorBridge";
import type { EditorBridgeCommand, EditorBridgeMessage } from "./protocol";

function connected() {
  const bridge = createEditorBridge();
  const sent: EditorBridgeCommand[] = [];
  bridge.attach({ postMessage: (text) => sent.push(JSON.parse(text)), requestFocus() {} });
  const say = (message: EditorBridgeMessage) => bridge.receive(JSON.stringify(message));
  return { ...bridge, editor: bridge.controls, sent, say };
}

test("arguments travel under their names, and only some have a default", () => {
  const { editor, sent } = connected();
  editor.enable();
  editor.disable();
  editor.setSelection(3);
  void editor.formatText(1, 2, { bold: true });
  expect(sent).toEqual([
    { command: "enable", value: true },
    { command: "enable", value: false },
    { command: "setSelection", index: 3 },
    {
      command: "formatText",
      index: 1,
      length: 2,
      formats: { bold: true },
      source: "api",
      key: expect.any(String),
    },
  ]);
});

test("each question gets the answer with its key, whatever else is said", async () => {
  const { editor, sent, say, receive } = connected();
  const answers = Promise.all([editor.getLength(), editor.setContents([])]);
  const [first, second] = sent.map(({ key }) => key);
  expect(receive("{")).toBe(true);
  expect(say({ type: "get-length", key: "other", data: 9 })).toBe(true);
  expect(say({ type: "set-contents-error", key: second, data: { message: "No" } })).toBe(false);
  say({ type: "set-contents", key: second, data: {} });
  say({ type: "get-length", key: first, data: 1 });
  expect(await answers).toEqual([1, {}]);
});

test("a handler runs once for each time it was registered", () => {
  const { editor, say } = connected();
  const handler = vi.fn();
  const leaving = () => editor.off("focus", leaving);
  for (const registered of [leaving, handler, handler]) editor.on("focus", registered);
  say({ type: "focus" });
  expect(handler).toHaveBeenCalledTimes(2);

  editor.off("focus", handler);
  editor.off("focus", () => {});
  say({ type: "focus" });
  expect(handler).toHaveBeenCalledTimes(3);
});
