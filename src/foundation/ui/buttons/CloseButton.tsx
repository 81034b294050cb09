import { closeCircleIconXml } from "../../icons/closeCircleIcon";
import { recolor } from "../../icons/recolor";
import { IconButton } from "./IconButton";

const iconXml = recolor(closeCircleIconXml, "#FAFBFB", "#E7E7E7");

interface CloseButtonProps {
  onPress?: () => void;
  size?: number;
}

export function CloseButton({ onPress, size }: CloseButtonProps) {
  return <IconButton icon={{ xml: iconXml }} label="Close" size={size || 36} onPress={onPress} />;
}
