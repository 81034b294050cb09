/**
 * Computes a popover's box from plain numbers; anchor and area must share one origin. The side is
 * chosen first, because its room limits the height, which in turn sets the top of a card above.
 */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type PopoverSide = "above" | "below";
export type PopoverAlign = "start" | "center" | "end";

export interface PopoverWish {
  side: PopoverSide;
  align: PopoverAlign;
  offset: number;
  width: number;
  height: number;
}

/** Where a popover lies within `area`: it changes sides, slides and shrinks rather than be cut off. */
export function placePopover(anchor: Box, area: Box, wish: PopoverWish) {
  const anchorBottom = anchor.y + anchor.height;
  const room = {
    above: anchor.y - wish.offset - area.y,
    below: area.y + area.height - anchorBottom - wish.offset,
  };
  const other = wish.side === "above" ? "below" : "above";
  // The wished side stays if the card fits there or the other side has no more room: with 40
  // below, 420 above and a height of 80, it goes above.
  const side = room[wish.side] >= Math.min(wish.height, room[other]) ? wish.side : other;
  const height = Math.max(0, Math.min(wish.height, room[side]));

  const width = Math.min(wish.width, area.width);
  const share = { start: 0, center: 0.5, end: 1 }[wish.align];
  const wishedX = anchor.x + (anchor.width - width) * share;
  return {
    side,
    x: Math.max(area.x, Math.min(wishedX, area.x + area.width - width)),
    y: side === "above" ? anchor.y - wish.offset - height : anchorBottom + wish.offset,
    width,
    height,
  };
}
