// Takes the place of the list library's own measuring in the browser: see metro.config.js.
import * as library from "@shopify/flash-list/dist/recyclerview/utils/measureLayout.web";

export const { areDimensionsNotEqual } = library;

/** Under another screen nothing has a size. A list keeps what it had, or it would lay itself out for nobody. */
function keepsWhenHidden<Rest extends unknown[], Size>(
  measure: (element: HTMLElement, ...rest: Rest) => Size,
) {
  const sizes = new WeakMap<HTMLElement, Size>();
  return (element: HTMLElement, ...rest: Rest): Size => {
    const known = element.clientWidth ? undefined : sizes.get(element);
    const size = known ?? measure(element, ...rest);
    sizes.set(element, size);
    return size;
  };
}

export const measureItemLayout = keepsWhenHidden(library.measureItemLayout);
export const measureParentSize = keepsWhenHidden(library.measureParentSize);

/**
 * Where the rows begin in their list. The library reads that off the screen, where an upside-down list
 * has it at the other end: it would draw the wrong rows, and hold on to none. Offsets know no flip.
 */
export const measureFirstChildLayout = keepsWhenHidden((child, list: HTMLElement) => {
  let y = 0;
  for (
    let view: unknown = child;
    view instanceof HTMLElement && view !== list;
    view = view.offsetParent
  ) {
    y += view.offsetTop;
  }
  return { ...library.measureFirstChildLayout(child, list), y };
});
