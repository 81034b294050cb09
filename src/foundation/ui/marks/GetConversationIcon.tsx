import { conversationIconXml } from "../../icons/conversationIcons";
import { recolor } from "../../icons/recolor";
import { colors } from "../../theme/tokens";
import { SvgIcon } from "../SvgIcon";

interface GetConversationIconProps {
  /** A conversation type, or a channel of the composer. */
  conversationType?: string;
  /** Width and height in points. */
  size?: number;
  color?: string;
}

/** The icon of a conversation's channel. */
export function GetConversationIcon({ conversationType, size, color }: GetConversationIconProps) {
  const xml = recolor(conversationIconXml(conversationType), "#5C5F62", color || colors.icon);
  return <SvgIcon xml={xml} size={size || 12} />;
}
