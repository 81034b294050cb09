/*
 * Lays out a box in the middle of an overlay: a header, a scrolling body and a footer, of which
 * the header and footer are optional. `isOpen` and `onClose` go straight to the overlay, so the
 * owner holds the open state and closes the dialog itself. The box can shrink to the room there
 * is, and the body gives way first.
 */
import type { ReactNode } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { colors, radii, shadows, spacing, touchTarget } from "../../theme/tokens";
import { IconButton } from "../buttons/IconButton";
import { Text } from "../Text";
import { Overlay } from "./Overlay";

interface DialogProps {
  isOpen: boolean;
  /**
   * Serves the cross as well as the overlay's own ways out, such as the back button.
   */
  onClose?: () => void;
  /**
   * Also names the dialog for screen readers; without it there is neither a title nor a name.
   */
  header?: string;
  hasCloseButton?: boolean;
  children?: ReactNode;
  /** Stays below the scrolling body; its buttons stand at the right. */
  footer?: ReactNode;
}

/** A centred white box; a body that is too long for the screen scrolls. */
export function Dialog({ isOpen, onClose, header, hasCloseButton, children, footer }: DialogProps) {
  // With a top inset of 47 the box stays 63 from the edge, clear of the status bar.
  const insets = useSafeAreaInsets();
  return (
    <Overlay isOpen={isOpen} onClose={onClose} align="center">
      <View
        style={[styles.box, { marginTop: insets.top + 16, marginBottom: insets.bottom + 16 }]}
        role="dialog"
        aria-label={header}
      >
        {header ? (
          <Text
            size="md"
            weight={600}
            accessibilityRole="header"
            style={[styles.header, hasCloseButton && styles.besideClose]}
          >
            {header}
          </Text>
        ) : null}
        {hasCloseButton && (
          <IconButton icon="close" label="Close" size={20} onPress={onClose} style={styles.close} />
        )}
        <ScrollView
          style={styles.scroller}
          contentContainerStyle={styles.body}
          keyboardShouldPersistTaps="handled"
          bounces={false}
        >
          {children}
        </ScrollView>
        {footer ? <View style={styles.footer}>{footer}</View> : null}
      </View>
    </Overlay>
  );
}

/**
 * `scroller` does not grow, so a short body makes a low box, and it shrinks when the body is too
 * long, which keeps the footer in sight. `besideClose` holds the title clear of the cross, which
 * lies over the box and takes no room of its own. Footer buttons that do not fit side by side
 * wrap.
 */
const styles = StyleSheet.create({
  box: {
    width: "90%",
    maxWidth: 400,
    flexShrink: 1,
    borderRadius: radii.md,
    backgroundColor: colors.background,
    boxShadow: shadows.panel,
  },
  header: { paddingTop: spacing.lg, paddingHorizontal: spacing.lg },
  besideClose: { paddingRight: touchTarget + spacing.sm },
  close: { position: "absolute", top: spacing.xs, right: spacing.xs, zIndex: 1 },
  scroller: { flexGrow: 0, flexShrink: 1 },
  body: { padding: spacing.lg },
  footer: {
    flexDirection: "row",
    flexWrap: "wrap",
    justifyContent: "flex-end",
    gap: spacing.sm,
    padding: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
});
