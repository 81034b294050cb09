/*
 * Shows the bar of bulk actions and a small menu for those that have no button of their own. It
 * does no work on conversations itself: each press calls a handler from the props. The menu is
 * opened in two steps, as its place is first measured from the "More" button and only then is it
 * shown.
 */
import { type ComponentRef, type ReactNode, type Ref, useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { recolor } from "@/foundation/icons/recolor";
import { trashIconXml } from "@/foundation/icons/viewIcons";
import { colors, radii, shadows, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Overlay } from "@/foundation/ui/overlays/Overlay";
import { useCloseOnLeave } from "@/foundation/ui/overlays/useCloseOnLeave";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";

interface BulkBarProps {
  /**
   * Greys out the four buttons while nothing is selected; the bar itself stays.
   */
  isDisabled: boolean;
  onAssign: () => void;
  onDelete: () => void;
  onClose: () => void;
  onRaisePriority: () => void;
  onTag: () => void;
}

const ICON_SIZE = 24;
const glyph = (name: GlyphName) => (
  <AppIcon name={name} size={ICON_SIZE} color={colors.textOnDark} />
);
/**
 * The other icons are glyphs that take a colour as a prop. This one is SVG text, so its grey is
 * exchanged in the text itself.
 */
const trash = (
  <SvgIcon xml={recolor(trashIconXml, "#666666", colors.textOnDark)} size={ICON_SIZE} />
);

/** The dark bar at the foot of the inbox while conversations are selected. */
export function BulkBar({ isDisabled, ...on }: BulkBarProps) {
  // Points at the View around the "More" button, from which openMenu takes its measure.
  const more = useRef<ComponentRef<typeof View>>(null);
  const window = useWindowDimensions();
  /** How far above the window's lower edge the menu stands. */
  const [menuBottom, setMenuBottom] = useState(0);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  useCloseOnLeave(isMenuOpen, () => setIsMenuOpen(false));

  // The measuring answers through a callback, so the menu opens only once its place is known. In a
  // window 800 high, with the bar's 92 at the very foot, the button begins at y = 708 and the
  // margin becomes 800 - 708 + 10 = 102: the menu ends 10 above the button. It is measured afresh
  // at each opening, which takes care of a turned phone.
  const openMenu = () =>
    more.current?.measureInWindow((_x, y) => {
      setMenuBottom(window.height - y + 10);
      setIsMenuOpen(true);
    });
  // The labels serve as React keys too, so no two items may have the same one.
  const items: [label: string, icon: GlyphName, onPress: () => void][] = [
    ["Mark as high priority", "star-outline", on.onRaisePriority],
    ["Tags", "pricetag-outline", on.onTag],
  ];
  return (
    <View role="toolbar" aria-label="Selected conversations" style={styles.bar}>
      <BarButton
        label="Assign"
        icon={glyph("person-circle-outline")}
        disabled={isDisabled}
        onPress={on.onAssign}
      />
      <BarButton label="Delete" icon={trash} disabled={isDisabled} onPress={on.onDelete} />
      <BarButton
        label="Close"
        icon={glyph("checkmark-circle-outline")}
        disabled={isDisabled}
        onPress={on.onClose}
      />
      <BarButton
        ref={more}
        label="More"
        icon={glyph("ellipsis-horizontal-circle-outline")}
        disabled={isDisabled}
        onPress={openMenu}
      />
      <Overlay isOpen={isMenuOpen} onClose={() => setIsMenuOpen(false)} align="bottom">
        <View style={[styles.menu, { marginBottom: menuBottom }]}>
          {items.map(([label, icon, onPress]) => (
            <Tappable
              key={label}
              onPress={() => {
                // Nothing in the handlers closes the menu. Without this line "Tags" would open its
                // picker while the menu is still open.
                setIsMenuOpen(false);
                onPress();
              }}
              style={styles.item}
            >
              <AppIcon name={icon} size={20} color={colors.iconDark} />
              <Text>{label}</Text>
            </Tappable>
          ))}
        </View>
      </Overlay>
    </View>
  );
}

interface BarButtonProps {
  ref?: Ref<ComponentRef<typeof View>>;
  label: string;
  icon: ReactNode;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The ref sits on the outer View, a native view that can be measured, and not on Tappable. That
 * View has flex 1, so the four buttons share the width of the bar equally.
 */
function BarButton({ ref, label, icon, disabled, onPress }: BarButtonProps) {
  return (
    <View ref={ref} style={styles.place}>
      <Tappable disabled={disabled} onPress={onPress} style={styles.button}>
        <View style={styles.icon}>{icon}</View>
        <Text size="xs" color={colors.textOnDark}>
          {label}
        </Text>
      </Tappable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: 92, flexDirection: "row", backgroundColor: colors.iconDark },
  place: { flex: 1 },
  button: { flex: 1, alignItems: "center", justifyContent: "center" },
  icon: { height: 28, justifyContent: "center" },
  menu: {
    alignSelf: "flex-end",
    marginRight: spacing.sm,
    paddingVertical: spacing.xs,
    borderRadius: radii.md,
    backgroundColor: colors.background,
    boxShadow: shadows.panel,
  },
  item: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
  },
});
