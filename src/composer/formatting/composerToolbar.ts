import { closeCircleIconXml } from "@/foundation/icons/closeCircleIcon";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import type { OptionList } from "./formats";
import { type IconSet, icons } from "./icons";
import type { ToolbarStyles } from "./toolbarTheme";

export const formattingToolbarOptions: OptionList = [
  "close",
  "bold",
  "italic",
  "underline",
  "strike",
  "link",
  { list: "ordered" },
  { list: "bullet" },
];

const { bold, italic, underline, strike, link, list } = icons;
export const formattingToolbarIcons = {
  close: closeCircleIconXml,
  bold,
  italic,
  underline,
  strike,
  link,
  list,
} satisfies IconSet;

const TOP_BORDER = 2;

/** White, and with targets of the size and in the places of the bar that it stands in for. */
export const customStylesToolbar: ToolbarStyles = {
  toolbar: {
    provider: (style) => ({
      ...style,
      minHeight: touchTarget + TOP_BORDER,
      borderWidth: 0,
      borderTopWidth: TOP_BORDER,
      borderColor: colors.background,
    }),
    root: (style) => ({
      ...style,
      height: touchTarget,
      paddingLeft: spacing.xs,
      backgroundColor: colors.background,
    }),
  },
};
