// The engine numbers the rows of each table from one, and makes one table of all that stand together.
import type { Delta as Change } from "quill";
import type { TableContainer } from "quill/formats/table";
import { Delta, Quill } from "./engine";

const Container = Quill.import("formats/table-container") as typeof TableContainer;

const tableOf = ({ domNode }: { domNode: HTMLElement }) =>
  domNode.querySelector("td")?.dataset.row?.split(".")[0];

class OneTable extends Container {
  override checkMerge() {
    return super.checkMerge() && tableOf(this) === tableOf(this.next as OneTable);
  }

  /** One that is put in front of another begins in the other's first cell. */
  override optimize(context: object) {
    super.optimize(context);
    const body = this.children.head;
    let last = body?.children.head;
    while (last?.next && tableOf(last) === tableOf(last.next)) last = last.next;
    if (!body || !last?.next) return;
    body.splitAfter(last);
    this.splitAfter(body)?.optimize(context);
  }
}

Quill.register({ "formats/table-container": OneTable }, true);

let tables = 0;

/** Gives the rows of pasted tables names of their own. */
export function nameRows(page: Document) {
  for (const table of page.querySelectorAll("table")) {
    tables++;
    for (const [place, row] of table.querySelectorAll("tr").entries())
      row.id = `${tables}.${place + 1}`;
  }
}

/** For the clipboard, which would number them. */
export const namedRow = [
  "tr",
  (row: Node, converted: Change) => {
    const table = (row as Element).id;
    const named = new Delta();
    for (const { insert = "", attributes } of converted.ops)
      named.insert(insert, { ...attributes, table });
    return named;
  },
] as const;
