import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon, type GlyphName } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { Divider } from "../Divider";
import { retryFailedWidgets } from "../lists/useAttempts";
import { Text } from "../Text";

/** The title above a widget. */
export function WidgetHeading({ value }: { value: string }) {
  return (
    <View style={styles.heading}>
      <HeadingBase value={value} />
    </View>
  );
}

export function HeadingBase({ value }: { value: string }) {
  return (
    <Text weight={500} accessibilityRole="header">
      {value}
    </Text>
  );
}

/** The white box around a widget's content. */
export function WidgetContainer({ children }: { children?: ReactNode }) {
  return <View style={styles.box}>{children}</View>;
}

/** The header of a tab of the conversation screen: its children stand at both ends. */
export function TabHeaderContainer({ children }: { children?: ReactNode }) {
  return (
    <View>
      <View style={styles.tabHeader}>{children}</View>
      <Divider />
    </View>
  );
}

export function TabHeader({ heading }: { heading: string }) {
  return (
    <Text weight={600} color="#212121" accessibilityRole="header">
      {heading}
    </Text>
  );
}

/** A total, or a short note such as "No data found". */
export function TotalCountValue({ value }: { value: string }) {
  return <Text size="xs">{value}</Text>;
}

export function DefaultText({ value }: { value: string }) {
  return (
    <Text size="xs" style={styles.note}>
      {value}
    </Text>
  );
}

interface WidgetLinkButtonProps {
  text: string;
  color?: string;
  /** A glyph after the text. */
  icon?: GlyphName;
  onPress?: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

export function WidgetLinkButton({
  text,
  color = colors.brand,
  icon,
  ...rest
}: WidgetLinkButtonProps) {
  return (
    <Tappable {...rest} style={styles.link}>
      <Text size="xs" color={color}>
        {text}
      </Text>
      {icon && <AppIcon name={icon} size={16} color={colors.brand} />}
    </Tappable>
  );
}

/**
 * Stands where a widget has asked in vain: nothing there would read as "the customer has none". It names
 * `what` is missing where that is one thing among others.
 */
export function LoadFailure({ what }: { what?: string }) {
  return (
    <View style={styles.failure}>
      <Text size="xs" color={colors.textMuted} style={styles.failureText}>
        {what ? `${what} could not be loaded` : "Could not be loaded"}
      </Text>
      <WidgetLinkButton text="Try again" onPress={retryFailedWidgets} />
    </View>
  );
}

/** Stands where a list of the profile could have something and has nothing. */
export function EmptyState({ heading, subHeading }: { heading: string; subHeading?: string }) {
  return (
    <View style={styles.empty}>
      <Text weight={600} align="center">
        {heading}
      </Text>
      {subHeading ? (
        <Text size="xs" color={colors.textMuted} align="center">
          {subHeading}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { marginBottom: spacing.sm },
  box: {
    borderWidth: 1,
    borderColor: "#E7E8E9",
    borderRadius: radii.md,
    overflow: "hidden",
    backgroundColor: colors.background,
  },
  tabHeader: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: spacing.lg,
  },
  note: { marginHorizontal: spacing.xs },
  link: {
    minWidth: touchTarget,
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: spacing.xxs,
  },
  failure: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    gap: spacing.sm,
  },
  failureText: { flexShrink: 1 },
  empty: {
    gap: spacing.xs,
    padding: spacing.xl,
    borderRadius: radii.md,
    backgroundColor: colors.surface,
  },
});
