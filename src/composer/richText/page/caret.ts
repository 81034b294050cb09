// The browser and the engine each have their own elements for a text. Where the engine takes over what
// the browser has made of a key, it moves, joins and drops texts, and a caret in one of them gets lost.
import type { Parchment as Kinds } from "quill";
import { Parchment, page, Quill } from "./engine";

interface Place {
  line: Node;
  /** How many signs of the line stand in front of the caret. Their elements may change, they don't. */
  signs: number;
}

const find = (node: Node | null) => page.quill.scroll.find(node);

function embedAt(node: Node | null): Kinds.Blot | undefined {
  const blot = find(node);
  const isEmbed = blot instanceof Parchment.EmbedBlot && blot.statics.blotName !== "cursor";
  return isEmbed ? blot : undefined;
}

export function placeOfCaret(): Place | undefined {
  const { anchorNode, anchorOffset = 0, isCollapsed } = document.getSelection() ?? {};
  if (!anchorNode || !isCollapsed || !page.quill.hasFocus()) return undefined;
  let line: Node | null = anchorNode;
  while (line && !(find(line) instanceof Parchment.BlockBlot)) line = line.parentNode;
  if (!line) return undefined;

  let signs = 0;
  /** Counts, and says whether the caret is reached. */
  const walk = (node: Node): boolean => {
    const isReached = node === anchorNode;
    if (node instanceof Text) {
      const text = isReached ? node.data.slice(0, anchorOffset) : node.data;
      // The engine's own elements have invisible signs, which it does not count. Pasted ones it does.
      const isOwn = find(node.parentNode) instanceof Parchment.EmbedBlot;
      signs += (isOwn ? text.replace(/[\uFEFF\u200B]/g, "") : text).length;
      return isReached;
    }
    const { childNodes, lastChild } = node;
    // A token or mention is one sign between two guards, and one without the last is about to go.
    const isGoing = lastChild && embedAt(node) && !(lastChild as Text).data;
    const sign = lastChild ? embedAt(node.parentNode) : embedAt(node);
    if (isGoing || sign) {
      if (!isGoing) signs += sign?.length() ?? 0;
      return node.contains(anchorNode);
    }
    return [...childNodes].slice(0, isReached ? anchorOffset : undefined).some(walk) || isReached;
  };
  walk(line);
  return { line, signs };
}

export function putCaret(place: Place | undefined) {
  const line = place && find(place.line);
  if (!(line instanceof Parchment.BlockBlot) || !line.domNode.isConnected) return;
  const now = placeOfCaret();
  const { anchorNode } = document.getSelection() ?? {};
  // In front of a token, where a format that is pressed would be lost.
  const isInGuard = anchorNode?.nextSibling && embedAt(anchorNode.parentNode);
  const isInText = anchorNode instanceof Text && !isInGuard;
  if (isInText && now?.line === place?.line && now?.signs === place?.signs) return;
  // Not by its place in the whole text: the engine may not have counted the line anew.
  const [leaf, offset] = line.path(place?.signs ?? 0).at(-1) ?? [];
  if (!(leaf instanceof Parchment.LeafBlot)) return;
  page.quill.selection.setNativeRange(...leaf.position(offset ?? 0, true));
}

/** A tap on an item's marker means its first letter. Typed there, words would come behind its text. */
function keepOutOfMarker() {
  const selection = document.getSelection();
  const { anchorNode, anchorOffset, isCollapsed } = selection ?? {};
  if (!isCollapsed || !(anchorNode instanceof Element)) return;
  const { parentNode, firstChild } = anchorNode;
  if (anchorNode.matches("li > .ql-ui")) selection?.collapse(parentNode, 1);
  if (anchorNode.matches("li") && !anchorOffset && firstChild) selection?.collapse(anchorNode, 1);
}

export function keepCaret() {
  const { emitter } = page.quill;
  const { SCROLL_BEFORE_UPDATE, SCROLL_OPTIMIZE, SCROLL_UPDATE } = Quill.events;
  let place: Place | undefined;
  emitter.on(SCROLL_BEFORE_UPDATE, () => {
    place = placeOfCaret();
    // After the engine, which puts the caret back into the element where it was.
    emitter.once(SCROLL_UPDATE, () => {
      putCaret(place);
      place = undefined;
    });
  });
  emitter.on(SCROLL_OPTIMIZE, () => putCaret(place));
  document.addEventListener("selectionchange", keepOutOfMarker);
}
