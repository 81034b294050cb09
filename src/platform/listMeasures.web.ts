// Takes the place of the list library's own measuring in the browser: see metro.config.js.
import * as library from "@shopify/flash-list/dist/recyclerview/utils/measureLayout.web";

export const { areDimensionsNotEqual, measureItemLayout, measureParentSize } = library;

/**
 * Where the rows begin in their list. The library reads that off the screen, where an upside-down list
 * has it at the other end: it would draw the wrong rows, and hold on to none. Offsets know no flip.
 */
export function measureFirstChildLayout(child: HTMLElement, list: HTMLElement) {
  let y = 0;
  for (
    let view: unknown = child;
    view instanceof HTMLElement && view !== list;
    view = view.offsetParent
  ) {
    y += view.offsetTop;
  }
  return { ...library.measureFirstChildLayout(child, list), y };
}
