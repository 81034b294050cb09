// Whoever gets the text has neither the engine's style sheet nor its classes.

/** A document without a window, where a copied picture is not loaded again. */
const inert = document.implementation.createHTMLDocument();

const LINES = "p, li, td, h1, h2, h3, h4, h5, h6, blockquote";
const LOOKS = {
  "h1, h2, h3, h4, h5, h6": "margin: 0px;",
  blockquote: "margin: 5px 0px; padding-left: 16px; border-left: 4px solid #ccc;",
  table: "border-collapse: collapse;",
  img: "max-width: 100%;",
};

/** A copy of one block of the editor that looks the same anywhere else. */
export function arrivingCopy(block: Element): Element {
  const copy = inert.createElement("div");
  copy.append(inert.importNode(block, true));
  for (const marker of copy.querySelectorAll(".ql-ui")) marker.remove();
  for (const placeholder of copy.querySelectorAll(".ql-cursor")) removeWithFormats(placeholder);
  for (const line of copy.querySelectorAll(LINES)) {
    keepBlanks(line);
    if (runsFromRight(line)) line.setAttribute("dir", "rtl");
  }
  for (const aligned of copy.querySelectorAll("[class*=ql-align-]")) {
    addStyle(aligned, `text-align: ${/ql-align-(\w+)/.exec(aligned.className)?.[1]};`);
  }
  for (const [elements, look] of Object.entries(LOOKS)) {
    for (const element of copy.querySelectorAll(elements)) addStyle(element, look);
  }
  for (const list of copy.querySelectorAll("ol")) list.replaceWith(...nestedLists(list));
  for (const cell of copy.querySelectorAll("td")) cell.removeAttribute("data-cell");
  for (const lineBreak of copy.querySelectorAll("br")) lineBreak.removeAttribute("class");
  return copy;
}

function addStyle(element: Element, style: string) {
  const own = element.getAttribute("style");
  element.setAttribute("style", own ? `${own.replace(/;?$/, ";")} ${style}` : style);
}

function removeWithFormats(element: Element) {
  const parent = element.parentElement;
  element.remove();
  if (!parent || parent.hasChildNodes()) return;
  if (parent.matches("strong, em, u, s, a, span, sub, sup, code")) removeWithFormats(parent);
  else parent.append(inert.createElement("br"));
}

/** Elsewhere blanks collapse into one, and those that begin a line are lost. */
function keepBlanks(line: Element) {
  const texts = inert.createTreeWalker(line, NodeFilter.SHOW_TEXT);
  let before = " ";
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    const whole = before + text.data.replace(/\t/g, "    ");
    const kept = whole.replace(/ /g, (blank, at) =>
      /\s/.test(whole[at - 1] ?? "") ? "\u00A0" : blank,
    );
    text.data = kept.slice(1);
    before = whole.slice(-1);
  }
}

/** As a browser finds out about a line that says nothing of it: its first letter decides. */
const runsFromRight = ({ textContent }: Element) =>
  /^\P{L}*(?=\p{L})[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/u.test(textContent ?? "");

const NUMBERS = ["decimal", "lower-alpha", "lower-roman"];

/** The engine keeps all items in one list, with their depth as a class and their numbers in its styles. */
function nestedLists(flat: Element): Element[] {
  const lists: Element[] = [];
  /** The list that is open at each depth. */
  const open: Element[] = [];
  const counts: number[] = [];
  for (const item of [...flat.children]) {
    const depth = Number(/ql-indent-(\d)/.exec(item.className)?.[1] ?? 0);
    const tag = item.getAttribute("data-list") === "ordered" ? "ol" : "ul";
    item.removeAttribute("class");
    open.length = Math.min(open.length, depth + 1);
    counts.length = Math.min(counts.length, depth + 1);
    if (open[depth]?.localName !== tag) open.length = Math.min(open.length, depth);
    const number = (counts[depth] ?? 0) + Number(tag === "ol");
    counts[depth] = number;
    while (open.length <= depth) {
      const list = inert.createElement(tag);
      addStyle(list, "margin: 0px;");
      if (item.getAttribute("dir")) list.setAttribute("dir", "rtl");
      const outer = open[open.length - 1];
      if (outer) (outer.lastElementChild ?? outer).append(list);
      else lists.push(list);
      open.push(list);
      if (tag === "ol" && open.length > 1)
        addStyle(list, `list-style-type: ${NUMBERS[(open.length - 1) % NUMBERS.length]};`);
      if (tag === "ol" && open.length > depth && number > 1)
        list.setAttribute("start", `${number}`);
    }
    open[depth]?.append(item);
  }
  return lists;
}
