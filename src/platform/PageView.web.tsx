import { useEffect, useEffectEvent, useImperativeHandle, useRef } from "react";
import { StyleSheet, View } from "react-native";
import type { PageViewProps } from "./pageViewTypes";

/** The channel that the phone's web view gives its page, and the escape key, which the app would not hear. */
const CHANNEL = `<script>
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, "*") };
addEventListener("keyup", ({ key }) => key === "Escape" && parent.postMessage({ key }, "*"));
</script>`;
/** The frame may open no window, so a link leads nowhere until its taps are listened to. */
const DEAD_LINKS = `<base target="_blank">`;

export function PageView({
  ref,
  html,
  title,
  runsScripts = false,
  onMessage,
  onLinkPress,
  style,
}: PageViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({
    postMessage: (text) => frame.current?.contentWindow?.postMessage(text, "*"),
    // A frame's page takes the keyboard by itself.
    requestFocus() {},
  }));

  const receive = useEffectEvent(({ source, data }: MessageEvent) => {
    if (source === null || source !== frame.current?.contentWindow) return;
    if (typeof data === "string") onMessage?.({ nativeEvent: { data } });
    else if (data?.key === "Escape")
      document.dispatchEvent(new KeyboardEvent("keyup", { key: "Escape", bubbles: true }));
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener("message", listener);
    return () => window.removeEventListener("message", listener);
  }, []);

  function listenToLinks() {
    frame.current?.contentDocument?.addEventListener("click", (event) => {
      const address = (event.target as Element).closest("[href]")?.getAttribute("href");
      event.preventDefault();
      if (address) onLinkPress?.(address);
    });
  }

  return (
    <View style={[styles.fill, style]}>
      <iframe
        ref={frame}
        title={title}
        // Never both: a script of our own origin could lift the sandbox.
        sandbox={runsScripts ? "allow-scripts" : "allow-same-origin"}
        srcDoc={(runsScripts ? CHANNEL : DEAD_LINKS) + html}
        onLoad={listenToLinks}
        style={{ position: "absolute", width: "100%", height: "100%", border: 0 }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flexGrow: 1, flexShrink: 1 } });
