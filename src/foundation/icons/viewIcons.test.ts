/*
 * Checks that each view and channel icon is painted in one expected colour, so a single
 * replacement reaches the whole drawing.
 */
import { expect, test } from "vitest";
import * as channelIcons from "./channelIcons";
import * as viewIcons from "./viewIcons";

const STOCK_COLORS: Record<string, string> = {
  mentionsIconXml: "#1A1C1D",
  allViewsIconXml: "#1A1C1D",
  draftsIconXml: "#202223",
  closedIconXml: "#202223",
  snoozedIconXml: "#202223",
  trashIconXml: "#666666",
};

test.each(Object.entries({ ...viewIcons, ...channelIcons }))(
  "%s can be recoloured",
  (name, xml) => {
    // An icon without an entry above is held to this colour.
    const stock = STOCK_COLORS[name] ?? "#5C5F62";
    // Black and white only say what a mask lets through.
    const painted = xml.match(/#[\dA-F]{6}\b/g);
    expect(new Set(painted)).toEqual(new Set([stock]));
  },
);
