/*
 * Draws an icon source as an avatar if it has a `picture` key, otherwise from its SVG text.
 */
import type { ViewIconSource } from "../icons/viewIcons";
import { GenericAvatar } from "./GenericAvatar";
import { SvgIcon } from "./SvgIcon";

export function ViewIcon({ icon }: { icon: ViewIconSource }) {
  if ("picture" in icon) return <GenericAvatar assigneeImage={icon.picture} size={5} />;
  return <SvgIcon xml={icon.xml} size={18} />;
}
