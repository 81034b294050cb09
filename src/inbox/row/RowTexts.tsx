import type { FontWeight } from "@/foundation/theme/fontFace";
import { colors } from "@/foundation/theme/tokens";
import { Text, type TextProps } from "@/foundation/ui/Text";

interface RowTextProps extends TextProps {
  hasUnreadMessages?: boolean;
}

/** One line that stays inside the row's fixed height, also with the largest system font. */
const rowText =
  (size: number, weight: FontWeight, color: string, unreadColor = color) =>
  ({ hasUnreadMessages = false, ...rest }: RowTextProps) => (
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={1.4}
      size={size}
      weight={hasUnreadMessages ? 600 : weight}
      color={hasUnreadMessages ? unreadColor : color}
      // Names and messages of every script begin where the eye runs down the list.
      align="left"
      {...rest}
    />
  );

export const CustomerName = rowText(14, 500, colors.text, colors.heading);
export const UserTypeLabel = rowText(11, 400, colors.textMuted);
export const LatestTime = rowText(11, 400, colors.textMuted, colors.text);
export const SubjectLine = rowText(14, 500, colors.icon, colors.heading);
export const LastMessageContainer = rowText(12, 400, colors.textMuted, colors.text);
export const AssigneeLabel = rowText(10, 400, colors.textMuted);
