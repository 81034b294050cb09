// The engine's cells hold no tables, and those that program a signature hold many. What stands in a
// table within a cell moves to rows and columns of the table around it.

const isTable = (node: Node | null): node is HTMLTableElement => node instanceof HTMLTableElement;

/** The place of each cell, behind those that reach there from above. */
function placesOf({ rows }: HTMLTableElement) {
  const places = new Map<HTMLTableCellElement, { row: number; column: number }>();
  const taken = [...rows].map((): boolean[] => []);
  for (const [row, { cells }] of [...rows].entries()) {
    for (const cell of cells) {
      let column = 0;
      while (taken[row]?.[column]) column++;
      places.set(cell, { row, column });
      cell.rowSpan = Math.min(cell.rowSpan || rows.length, rows.length - row);
      for (const line of taken.slice(row, row + cell.rowSpan))
        for (let next = column; next < column + cell.colSpan; next++) line[next] = true;
    }
  }
  return places;
}

/** The table of a cell; with others, or with words around it, each of them in a row of its own. */
function tableIn(cell: HTMLTableCellElement): HTMLTableElement {
  for (const table of cell.querySelectorAll("table")) {
    if (table.parentElement?.closest("td, th") !== cell) continue;
    for (let around = table.parentElement; around !== cell; around = table.parentElement)
      around.replaceWith(...around.childNodes);
  }
  const whole = cell.ownerDocument.createElement("table");
  let part: HTMLTableCellElement | undefined;
  for (const node of [...cell.childNodes]) {
    const isBlank = node instanceof Text && !node.data.trim();
    if (isBlank && (!part || isTable(part.lastChild))) continue;
    if (!part || isTable(node) || isTable(part.lastChild)) {
      part = cell.cloneNode() as HTMLTableCellElement;
      Object.assign(part, { colSpan: 1, rowSpan: 1 });
      whole.insertRow().append(part);
    }
    part.append(node);
  }
  const only = whole.rows.length === 1 && part?.firstChild;
  return only && isTable(only) ? only : whole;
}

type Gap = "paddingLeft" | "paddingTop" | "paddingRight" | "paddingBottom";

/** Between what stands at the edge of a cell and what stands beside it. */
function keepGap(side: Gap, part: HTMLElement, cell: HTMLElement) {
  if (!Number.parseFloat(part.style[side])) part.style[side] = cell.style[side];
}

function moveOut(table: HTMLTableElement, cell: HTMLTableCellElement, inner: HTMLTableElement) {
  const around = placesOf(table);
  const within = placesOf(inner);
  const { row: top = 0, column: left = 0 } = around.get(cell) ?? {};
  const right = left + cell.colSpan;
  const bottom = top + cell.rowSpan;
  const columns = Math.max(...[...within].map(([{ colSpan }, { column }]) => column + colSpan));
  const wider = columns - cell.colSpan;
  const higher = inner.rows.length - cell.rowSpan;
  for (const [other, { row, column }] of around) {
    if (wider > 0 && column < right && column + other.colSpan >= right) other.colSpan += wider;
    if (higher > 0 && row < bottom && row + other.rowSpan >= bottom) other.rowSpan += higher;
  }
  for (const [part, { row, column }] of within) {
    // Of the table that it leaves. In this one it would take the room of all others.
    if (part.style.width.endsWith("%")) part.style.width = "";
    if (column === 0) keepGap("paddingLeft", part, cell);
    if (row === 0) keepGap("paddingTop", part, cell);
    if (column + part.colSpan === columns) keepGap("paddingRight", part, cell);
    if (row + part.rowSpan === inner.rows.length) keepGap("paddingBottom", part, cell);
    if (wider < 0 && column + part.colSpan === columns) part.colSpan -= wider;
    if (higher < 0 && row + part.rowSpan === inner.rows.length) part.rowSpan -= higher;
  }
  for (let more = 0; more < higher; more++)
    table.rows[bottom - 1]?.after(cell.ownerDocument.createElement("tr"));
  for (const [part, { row }] of within) {
    const line = table.rows[top + row];
    const next = [...(line?.cells ?? [])].find((one) => (around.get(one)?.column ?? -1) > left);
    line?.insertBefore(part, next ?? null);
  }
  cell.remove();
}

export function moveTablesOut(table: HTMLTableElement) {
  for (const cell of [...table.rows].flatMap(({ cells }) => [...cells])) {
    if (!cell.querySelector("table td, table th")) continue;
    const inner = tableIn(cell);
    moveTablesOut(inner);
    moveOut(table, cell, inner);
  }
}
