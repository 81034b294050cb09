import { AssignModal, type AssignModalProps } from "./AssignModal";
import { MacroModal, type MacroModalProps } from "./macros/MacroModal";
import { TagsModal, type TagsModalProps } from "./TagsModal";

export type ActionContainerProps =
  | ({ activeActionType: "macro" } & MacroModalProps)
  | ({ activeActionType: "tag" } & TagsModalProps)
  | ({ activeActionType: "assign" } & AssignModalProps);

/**
 * The picker that a screen lays over its content; it fills its place. A screen that changes the type
 * has to pass `fromBulkAction` also where it is false, or the types cannot tell what belongs together.
 */
export function ActionContainer(props: ActionContainerProps) {
  switch (props.activeActionType) {
    case "macro":
      return <MacroModal {...props} />;
    case "tag":
      return <TagsModal {...props} />;
    case "assign":
      return <AssignModal {...props} />;
  }
}
