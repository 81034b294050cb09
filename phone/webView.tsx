import { jest } from "@jest/globals";
import { type Ref, useImperativeHandle } from "react";
import { View } from "react-native";
import type { WebViewProps } from "react-native-webview";

/** What the app has told its web views. */
export const told = { postMessage: jest.fn<(text: string) => void>(), requestFocus: jest.fn() };

/** It shows no page: a test finds it by its label and plays the page through its handlers. */
export function WebView({ ref, ...props }: WebViewProps & { ref?: Ref<typeof told> }) {
  useImperativeHandle(ref, () => told);
  return <View {...props} />;
}
