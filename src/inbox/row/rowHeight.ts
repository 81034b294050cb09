import { DETAILED_LAYOUT } from "@/foundation/constants";

/** The height of every conversation row in the layout that the agent has chosen. */
export function rowHeight(layout: string | undefined): number {
  return layout === DETAILED_LAYOUT ? 174 : 133.5;
}
