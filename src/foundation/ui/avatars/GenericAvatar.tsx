import { Avatar } from "./Avatar";

interface GenericAvatarProps {
  /** The address of a picture. */
  assigneeImage?: string;
  /** Stands in for the picture. */
  assigneeName?: string;
  /** In steps of four points. */
  size?: number;
}

/** A person's picture, or the first letters of the name until it is there. */
export function GenericAvatar({ assigneeImage, assigneeName, size = 4 }: GenericAvatarProps) {
  return <Avatar picture={assigneeImage} name={assigneeName} size={size * 4} fontSize={11} />;
}
