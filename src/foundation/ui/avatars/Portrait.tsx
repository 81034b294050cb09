import { Assignees } from "../../assignees";
import { getColorScheme } from "../../constants";
import { Avatar } from "./Avatar";

/** The picture or the initials of an agent or a team. */
export function Portrait({ id, label }: { id: string; label: string }) {
  const picture = Assignees.getImgUrl(id);
  return (
    <Avatar
      picture={picture}
      name={label}
      size={32}
      fontSize={11}
      backgroundColor={picture ? undefined : getColorScheme(label).backgroundColor}
    />
  );
}
