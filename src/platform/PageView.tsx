import { useImperativeHandle, useRef } from "react";
import { Keyboard, Platform, StyleSheet, TextInput, type TextInputInstance } from "react-native";
import { WebView, type WebViewNavigation } from "react-native-webview";
import type { PageViewProps } from "./pageViewTypes";

/** The address of a page that was given as text. */
const OWN_ADDRESS = "about:blank";
/** Android follows a link when the app is slow to forbid it, but opens no window by itself. */
const LINKS_AS_WINDOWS = `<base target="_blank">`;

/** Shows a page that is given as text, and never another one. */
export function PageView({
  ref,
  html,
  title,
  runsScripts = false,
  onMessage,
  onLinkPress,
  onEnded,
  style,
  settings,
}: PageViewProps) {
  const view = useRef<WebView<object>>(null);
  const keyboardOpener = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => ({
    postMessage: (text) => view.current?.postMessage(text),
    requestFocus() {
      // On iOS the page takes the keyboard by itself.
      if (Platform.OS !== "android") return;
      if (!Keyboard.isVisible()) keyboardOpener.current?.focus();
      view.current?.requestFocus();
    },
  }));

  function mayLoad({ url, navigationType }: WebViewNavigation) {
    if (url.startsWith(`${OWN_ADDRESS}#`)) return true;
    if (url === OWN_ADDRESS) return navigationType !== "click";
    // Android does not say what led to a request.
    if (navigationType === "click" || Platform.OS === "android") onLinkPress?.(url);
    return false;
  }

  const page = (
    <WebView<object>
      accessibilityLabel={title}
      style={style}
      // The library hands an address outside this list to the system, unchecked.
      originWhitelist={["*"]}
      onShouldStartLoadWithRequest={mayLoad}
      onOpenWindow={({ nativeEvent }) => onLinkPress?.(nativeEvent.targetUrl)}
      onContentProcessDidTerminate={onEnded}
      onRenderProcessGone={onEnded}
      onError={({ nativeEvent }) => console.warn("WebView error: ", nativeEvent)}
      {...settings}
      ref={view}
      source={{ html: runsScripts ? html : html + LINKS_AS_WINDOWS }}
      javaScriptEnabled={runsScripts}
      onMessage={onMessage}
    />
  );
  if (Platform.OS !== "android" || !runsScripts) return page;
  return (
    <>
      {page}
      {/* A page that was not touched yet raises no keyboard there. It takes over the one of a field. */}
      <TextInput
        ref={keyboardOpener}
        importantForAccessibility="no"
        importantForAutofill="no"
        tabIndex={-1}
        caretHidden
        style={styles.keyboardOpener}
      />
    </>
  );
}

// One without a size would get no focus.
const styles = StyleSheet.create({
  keyboardOpener: { position: "absolute", width: 1, height: 1, padding: 0, opacity: 0 },
});
