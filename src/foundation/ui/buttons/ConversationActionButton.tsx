/*
 * Adds a choice of right end to `ActionButtonSecondary`: the row hands over a function, and that
 * component calls it while it renders.
 */
import type { ReactNode } from "react";
import { AssigneeAvatar } from "../avatars/AssigneeAvatar";
import { Spinner } from "../loaders/Spinner";
import { SvgIcon } from "../SvgIcon";
import { ActionButtonSecondary } from "./ActionButtonSecondary";

interface ConversationActionButtonProps {
  buttonText: string;
  onPress?: () => void;
  iconXml?: string;
  isLoading?: boolean;
  /**
   * Left undefined, it takes the default of `ActionButtonSecondary`, which draws the border.
   */
  showBorder?: boolean;
  /** The address of a picture. */
  assigneeImage?: string;
  assigneeName?: string;
  iconComponent?: ReactNode;
}

/** A row of a conversation's action sheet: its right end shows the first thing that it is given. */
export function ConversationActionButton({
  buttonText,
  onPress,
  iconXml,
  isLoading = false,
  showBorder,
  assigneeImage,
  assigneeName,
  iconComponent,
}: ConversationActionButtonProps) {
  // The order is the precedence: a spinner hides everything else, then an assignee wins over
  // `iconComponent`, and `iconXml` comes last. The function is passed even when it returns null,
  // so the label stays left-aligned.
  const drawEnd = () => {
    if (isLoading) return <Spinner size="small" />;
    if (assigneeImage || assigneeName)
      return (
        <AssigneeAvatar
          assineeImage={assigneeImage}
          conversationAssigneeName={assigneeName}
          size={6}
        />
      );
    if (iconComponent) return iconComponent;
    return iconXml ? <SvgIcon xml={iconXml} size={24} /> : null;
  };
  return (
    <ActionButtonSecondary
      buttonText={buttonText}
      onPress={onPress}
      icon={drawEnd}
      showBorder={showBorder}
    />
  );
}
