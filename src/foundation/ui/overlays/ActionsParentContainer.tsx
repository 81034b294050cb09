import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { ActionButtonSecondary } from "../buttons/ActionButtonSecondary";
import { ActionButtonsContainer } from "../buttons/ActionButtonsContainer";
import { CloseButton } from "../buttons/CloseButton";
import { Text } from "../Text";

interface ActionsParentContainerProps {
  heading?: string;
  subHeading?: string;
  onClose?: () => void;
  /** Closes with a "Cancel" row under the children in place of the cross beside the heading. */
  showCloseButton?: boolean;
  children?: ReactNode;
  backgroundColor?: string;
}

/** The content of a sheet of actions, which has this way out in place of a handle. */
export function ActionsParentContainer({
  heading,
  subHeading,
  onClose,
  showCloseButton = false,
  children,
  backgroundColor = colors.sheet,
}: ActionsParentContainerProps) {
  return (
    <View style={[styles.panel, { backgroundColor }]}>
      {(heading || subHeading || !showCloseButton) && (
        <View style={styles.top}>
          <View style={styles.headings}>
            {heading ? (
              <Text size="md" weight={600} numberOfLines={2} accessibilityRole="header">
                {heading}
              </Text>
            ) : null}
            {subHeading ? (
              <Text color={colors.textMuted} numberOfLines={2}>
                {subHeading}
              </Text>
            ) : null}
          </View>
          {/* Not "Close": a row of that name closes the conversation. */}
          {!showCloseButton && <CloseButton label="Dismiss" onPress={onClose} />}
        </View>
      )}
      {children}
      {showCloseButton && (
        <ActionButtonsContainer>
          <ActionButtonSecondary buttonText="Cancel" onPress={onClose} showBorder={false} />
        </ActionButtonsContainer>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    width: "100%",
    flexShrink: 1,
    gap: spacing.md,
    paddingTop: spacing.md,
    paddingBottom: spacing.lg,
  },
  top: { flexDirection: "row", alignItems: "center", paddingHorizontal: spacing.lg },
  headings: { flex: 1 },
});
