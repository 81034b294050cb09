import type { Ref } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import type { WebViewProps } from "react-native-webview";

export interface PageMessageEvent {
  nativeEvent: { data: string };
}

/** What only the phone's web view can be told. */
export type PageViewSettings = Omit<WebViewProps, "source" | "onMessage" | "javaScriptEnabled">;

export interface PageViewHandle {
  /** The page gets the text as the data of one "message" event. */
  postMessage(text: string): void;
  /** Sends the keyboard's input to the page, wherever it went before. */
  requestFocus(): void;
}

export interface PageViewProps {
  ref?: Ref<PageViewHandle>;
  html: string;
  /** What a screen reader calls the page. */
  title: string;
  /** Off unless asked for. A script speaks through `window.ReactNativeWebView.postMessage`. */
  runsScripts?: boolean;
  onMessage?(event: PageMessageEvent): void;
  /** A tapped link of a page without scripts; it is not followed. The address is unchecked. */
  onLinkPress?(address: string): void;
  /** The system ended the page, mostly for its memory. The view is blank from then on. */
  onEnded?(): void;
  style?: StyleProp<ViewStyle>;
  settings?: PageViewSettings;
}
