/*
 * Draws an icon button around one recoloured SVG text.
 */
import { closeCircleIconXml } from "../../icons/closeCircleIcon";
import { recolor } from "../../icons/recolor";
import { IconButton } from "./IconButton";

/**
 * Computed once, as the module loads, and shared by all close buttons.
 */
const iconXml = recolor(closeCircleIconXml, "#FAFBFB", "#E7E7E7");

interface CloseButtonProps {
  onPress?: () => void;
  size?: number;
  label?: string;
}

export function CloseButton({ onPress, size, label = "Close" }: CloseButtonProps) {
  // A size of 0 becomes 36 too.
  return <IconButton icon={{ xml: iconXml }} label={label} size={size || 36} onPress={onPress} />;
}
