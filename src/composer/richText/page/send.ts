/*
 * Hands messages from the editor's page to the app as JSON text through the WebView's bridge, or
 * logs them where the page has no such bridge.
 */
import type { EditorBridgeMessage } from "../protocol";
import { page } from "./engine";

export function sendText(text: string) {
  if (page.ReactNativeWebView) page.ReactNativeWebView.postMessage(text);
  else console.log(text);
}

export function send(message: EditorBridgeMessage) {
  sendText(JSON.stringify(message));
}
