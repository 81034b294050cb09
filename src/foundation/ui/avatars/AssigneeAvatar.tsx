/*
 * Shows an agent's picture, or hands the agent's name to the avatar when there is no picture.
 */
import { colors } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Avatar } from "./Avatar";

interface AssigneeAvatarProps {
  /** The address of the agent's picture. */
  assineeImage?: string;
  conversationAssigneeName?: string;
  /** In steps of four points. */
  size?: number;
  backgroundColor?: string;
}

export function AssigneeAvatar({
  assineeImage,
  conversationAssigneeName,
  size = 5,
  backgroundColor,
}: AssigneeAvatarProps) {
  // An empty address counts as none. The size is turned into points here: the default 5 gives 20.
  if (!assineeImage)
    return (
      <Avatar
        name={conversationAssigneeName}
        size={size * 4}
        backgroundColor={backgroundColor}
        fontSize={8}
      />
    );
  return (
    <Avatar
      picture={assineeImage}
      size={20}
      backgroundColor={colors.divider}
      placeholder={<AppIcon name="person" size={12} color={colors.placeholder} />}
    />
  );
}
