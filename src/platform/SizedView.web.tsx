import { useEffect, useEffectEvent } from "react";
import { View } from "react-native";
import type { SizedViewProps } from "./SizedView";

/** A view's own `onLayout` adds up its place over all its ancestors: dear, deep inside a screen. */
export function SizedView({ ref, style, onLayout, children }: SizedViewProps) {
  const report = useEffectEvent((element: HTMLElement) => {
    const { offsetWidth: width, offsetHeight: height } = element;
    // Under another screen nothing has a size: a list would lay itself out for nobody.
    if (element.getClientRects().length) onLayout({ nativeEvent: { layout: { width, height } } });
  });
  useEffect(() => {
    const element: unknown = ref.current;
    if (!(element instanceof HTMLElement)) return;
    const observer = new ResizeObserver(() => report(element));
    observer.observe(element);
    return () => observer.disconnect();
  }, [ref]);
  return (
    <View ref={ref} style={style}>
      {children}
    </View>
  );
}
