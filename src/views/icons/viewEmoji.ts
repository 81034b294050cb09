import type { ViewRecord } from "@/foundation/records/view";
import { VIEW_EMOJI_IMAGES } from "./viewImages";

export const VIEWS_DEFAULT_EMOJI = "cart-1";

/** The emojis that stand for an icon. */
export const ICON_EXPLORER_EMOJI_MAPPING: Readonly<Record<string, string>> = {
  "\u{1F69A}": "cart-1",
  "\u2764\uFE0F": "heart",
  "\u{1F603}": "emoji-laugh",
  "\u2709\uFE0F": "Email",
  "\u{1F436}": "animal-dog",
  "\u{1F60A}": "emoji-smile-slight",
  "\u{1F4AC}": "messenger",
  "\u{1F4DE}": "call",
  "\u{1F48E}": "star-emphasis",
  "\u{1F4BB}": "laptop",
};

/** What other apps may save as a view's icon, in the order of the images; seven names differ. */
export const EMOJI_ICON_NAMES: readonly string[] = `
  search payment list person-team person-clock arrow person shop promotion cart-2 cart-3 sparkle
  label cart-1 package_icon apps flash global Email info truck-fast bag scan box chat coupon bill
  certify truck star person-call warehouse hot diamond call location_icon gift delivery_1
  window_icon call-help help empty_cart return_1 return_2 heart animal-dog channel-aircall
  channel-facebook channel-instagram channel-messenger channel-sms emoji-laugh emoji-smile-slight
  flag headphones laptop messenger prohibited star-emphasis
`
  .trim()
  .split(/\s+/);

const imagesInOrder = Object.values(VIEW_EMOJI_IMAGES);

/** The icon name of a custom view, or the emoji that it holds instead. */
export function viewEmoji(view: ViewRecord | undefined): string {
  const emoji = view?.emoji;
  if (typeof emoji !== "string" || !emoji) return VIEWS_DEFAULT_EMOJI;
  return ownValue(ICON_EXPLORER_EMOJI_MAPPING, emoji) ?? emoji;
}

/** The drawing of an icon name in either spelling; `undefined` for anything else. */
export function iconImage(name: string): string | undefined {
  return ownValue(VIEW_EMOJI_IMAGES, name) ?? imagesInOrder[EMOJI_ICON_NAMES.indexOf(name)];
}

/** The drawing before the name of a custom view. */
export function viewImage(view: ViewRecord): string {
  return iconImage(viewEmoji(view)) ?? VIEW_EMOJI_IMAGES[VIEWS_DEFAULT_EMOJI] ?? "";
}

function ownValue(table: Readonly<Record<string, string>>, key: string): string | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}
