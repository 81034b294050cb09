/*
 * Drives the editor and the plain page view from the side of the web view: the tests fire its
 * native events and read in told what was asked of it. The editor needs its page to report a size
 * before it takes the focus, and it matches answers to questions by key. The plain page runs no
 * scripts and hands its links to a callback.
 */
import { beforeEach, expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { createRef } from "react";
import { Platform, TextInput } from "react-native";
import { RichTextEditor, type RichTextEditorHandle } from "@/composer/richText/RichTextEditor";
import { PageView } from "@/platform/PageView";
import { told } from "./webView";

beforeEach(() => {
  // The mocks in told are shared by the tests, and the counts below would include earlier calls.
  jest.clearAllMocks();
});

test("the editor speaks through one web view, which later inputs do not load again", async () => {
  const editor = createRef<RichTextEditorHandle>();
  const onMessage = jest.fn();
  const inputs = { ref: editor, pageViewProps: { onMessage } };
  await render(<RichTextEditor {...inputs} initialHtml="Kind regards" />);
  await screen.rerender(<RichTextEditor {...inputs} initialHtml="Changed" />);
  const view = screen.getByLabelText("Message editor");
  const say = (message: object) =>
    fireEvent(view, "message", { nativeEvent: { data: JSON.stringify(message) } });
  expect(view.props.javaScriptEnabled).toBe(true);
  // The first initialHtml is still in the source after the second render. A changed source would
  // load the page again and lose what was written.
  expect(view.props.source.html.includes(">Kind regards</div>")).toBe(true);

  // The prototype is read through Reflect because the types of TextInput do not offer it.
  const raiseKeyboard = Reflect.get(TextInput, "prototype").focus;
  // A page that is still loading must not take the keyboard.
  editor.current?.focus();
  expect(told.requestFocus).not.toHaveBeenCalled();
  await say({ type: "dimensions-change", data: { width: 390, height: 50 } });
  editor.current?.focus();
  expect(told.requestFocus).toHaveBeenCalledTimes(Platform.OS === "android" ? 1 : 0);
  // There only a field raises the keyboard that an untouched page then takes over.
  expect(raiseKeyboard).toHaveBeenCalledTimes(Platform.OS === "android" ? 1 : 0);

  const length = editor.current?.getLength();
  // The question carries a key of its own, and the promise is settled by the message that repeats
  // it.
  const { key } = JSON.parse(told.postMessage.mock.lastCall?.[0] ?? "");
  await say({ type: "get-length", key, data: 13 });
  await say({ type: "set-contents-error" });
  expect(await length).toBe(13);
  // The page has spoken three times, but only one message gets through to onMessage.
  expect(onMessage).toHaveBeenCalledTimes(1);
});

test("a page runs no scripts unasked, and its links are handed over instead of followed", async () => {
  const onLinkPress = jest.fn();
  await render(<PageView title="Mail" html="<p>Hello</p>" onLinkPress={onLinkPress} />);
  const view = screen.getByLabelText("Mail");
  const mayLoad = view.props.onShouldStartLoadWithRequest;
  // iOS reports a tapped link as a click, while on Android the type is "other". There the address
  // has to tell a link from the page's own about:blank.
  const tap = Platform.OS === "ios" ? "click" : "other";
  expect(view.props.javaScriptEnabled).toBe(false);
  expect(mayLoad({ url: "about:blank", navigationType: "other" })).toBe(true);
  expect(mayLoad({ url: "https://shop.test/", navigationType: tap })).toBe(false);
  // A link that asks for a new window comes by this event and not as a load, and it must reach the
  // same callback.
  await fireEvent(view, "openWindow", { nativeEvent: { targetUrl: "tel:1" } });
  expect(onLinkPress.mock.calls).toEqual([["https://shop.test/"], ["tel:1"]]);
});
