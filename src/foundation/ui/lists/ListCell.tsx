import { SizedView, type SizedViewProps } from "@/platform/SizedView";

/**
 * The cell of a `FlashList` whose rows may leave at any time. A size is reported a moment after it was
 * taken, and the list throws if it has become too short for the row's place meanwhile.
 */
export function ListCell({ ref, style, onLayout, children }: SizedViewProps) {
  const report: typeof onLayout = (event) => {
    try {
      onLayout(event);
    } catch {
      // The list measures its rows anew after every change.
    }
  };
  return (
    <SizedView ref={ref} style={style} onLayout={report}>
      {children}
    </SizedView>
  );
}
