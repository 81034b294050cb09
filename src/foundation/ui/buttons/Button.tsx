import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import { radii, spacing, touchTarget } from "../../theme/tokens";
import { Text, type TextProps } from "../Text";
import { Tappable, type TappableProps } from "./Tappable";

interface ButtonProps extends Omit<TappableProps, "children"> {
  title: string;
  shape: keyof typeof frames;
  /** Where the title differs from that of its shape. */
  titleProps?: Pick<TextProps, "color" | "weight" | "align">;
  fill?: string;
  /** The colour of a border. */
  outline?: string;
  /** Icons and spinners on either side of the title. */
  before?: ReactNode;
  after?: ReactNode;
  /** Is only announced: `disabled` ignores presses. */
  isBusy?: boolean;
}

/** The drawing of every button with a title. Screens use its named forms, which stand beside it. */
export function Button({
  title,
  shape,
  titleProps,
  fill,
  outline,
  before,
  after,
  isBusy = false,
  style,
  ...rest
}: ButtonProps) {
  return (
    <Tappable
      aria-busy={isBusy}
      {...rest}
      style={[
        styles.button,
        frames[shape],
        { backgroundColor: fill },
        outline ? { borderWidth: 1, borderColor: outline } : null,
        style,
      ]}
    >
      {before}
      <Text weight={500} {...titles[shape]} {...titleProps}>
        {title}
      </Text>
      {after}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.sm,
    paddingVertical: spacing.sm,
    borderRadius: radii.sm,
  },
  shrinks: { flexShrink: 1 },
  fills: { flex: 1 },
});

const frames = StyleSheet.create({
  compact: { minHeight: touchTarget, paddingHorizontal: spacing.md },
  large: { minHeight: touchTarget + 4, paddingHorizontal: spacing.lg },
  tile: {
    flex: 1,
    minHeight: 64,
    flexDirection: "column",
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
  },
  row: {
    minHeight: 52,
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    borderRadius: 0,
  },
});

const titles: Record<keyof typeof frames, TextProps> = {
  compact: { style: styles.shrinks },
  large: { size: "md", align: "center", style: styles.shrinks },
  tile: { align: "center" },
  row: { size: "md", style: styles.fills },
};
