import { Assignees } from "../../assignees";
import { getColorScheme } from "../../constants";
import { Avatar } from "./Avatar";
import { GenericAvatar } from "./GenericAvatar";

/** The picture or the initials of an agent or a team. */
export function Portrait({ id, label }: { id: string; label: string }) {
  const picture = Assignees.getImgUrl(id);
  if (picture) return <GenericAvatar assigneeImage={picture} assigneeName={label} size={8} />;
  return (
    <Avatar
      name={label}
      size={32}
      fontSize={11}
      backgroundColor={getColorScheme(label).backgroundColor}
    />
  );
}
