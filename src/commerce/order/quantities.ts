interface Line {
  id: number | string;
  lineItemId?: number | string;
  quantity?: number;
}
interface ChosenLine extends Line {
  updatedQuantity: number;
}

/** Copies that a dialog can step up and down. */
export function setInitialQuantity<Item extends Line>(items: Item[] = [], startFromZero = true) {
  return items.map((item) => ({
    ...item,
    updatedQuantity: startFromZero ? 0 : Number(item.quantity ?? 0),
  }));
}

/** Two lines of one variant share the variant's id and differ in that of the line. */
export function isSameLine(one: Line, other: Line): boolean {
  const key = one.lineItemId && other.lineItemId ? "lineItemId" : "id";
  return String(one[key]) === String(other[key]);
}

/** The lines as they are now, with what was chosen of them before, as far as they still have as many. */
export const withChosen = <Item extends Line>(items: Item[], chosen: ChosenLine[]) =>
  setInitialQuantity(items).map((item) => {
    const before = chosen.find((one) => isSameLine(one, item))?.updatedQuantity ?? 0;
    return { ...item, updatedQuantity: Math.min(before, Number(item.quantity ?? 0)) };
  });

/** Moves the quantity of one line by one, from zero up to what the order has of it. */
export function updateProductQuantity<Item extends ChosenLine>(
  items: Item[] | undefined,
  item: Line,
  operation: "+" | "-",
  store: (items: Item[]) => void,
  noUpperLimit = false,
): void {
  if (!items) return;
  const step = operation === "-" ? -1 : 1;
  const moved = items.map((one) => {
    if (!isSameLine(one, item)) return one;
    const updatedQuantity = one.updatedQuantity + step;
    const isAbove = !noUpperLimit && updatedQuantity > Number(one.quantity ?? 0);
    return updatedQuantity < 0 || isAbove ? one : { ...one, updatedQuantity };
  });
  store(moved);
}
