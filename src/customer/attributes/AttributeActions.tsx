/*
 * Draws the sheet of actions for one attribute and carries out the copying itself, while editing
 * goes to the host through its callback. The attribute's type decides the rows: a file gets a
 * single row that leads to the edit action, anything else can be copied, and edited where the
 * agent may. After a copy the sheet closes and a toast with its own box confirms it.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { triggerHapticFeedback } from "@/foundation/constants";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { showToast } from "@/foundation/toasts";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useSpoken } from "@/foundation/ui/hooks/useSpoken";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { Text } from "@/foundation/ui/Text";
import { TOAST_WIDTH } from "@/foundation/ui/toasts/ToastContent";
import { copyText } from "@/platform/clipboard";
import type { ProfileAttribute } from "./profileAttribute";

interface AttributeActionsProps {
  actionSheetVisible: boolean;
  selectedProperty: ProfileAttribute;
  onPressEditAction: () => void;
  closeAttributeActionSheet: () => void;
}

/** What can be done with one attribute. */
export function AttributeActions({
  actionSheetVisible,
  selectedProperty: { type, isAgentEditable, formattedValue = "" },
  onPressEditAction,
  closeAttributeActionSheet,
}: AttributeActionsProps) {
  // The hook follows the window, so the height adapts when the device turns: a window 800 high
  // gives actions of 720.
  const { height } = useWindowDimensions();
  const copy = async () => {
    try {
      // Everything after this line depends on the copy having worked. If it rejects, there is no
      // vibration and no toast, the sheet stays open and the error is only logged. An attribute
      // without a formatted value copies the empty string.
      await copyText(formattedValue);
      triggerHapticFeedback();
      closeAttributeActionSheet();
      showToast({ duration: 1000, render: () => <CopiedBox /> });
    } catch (failure) {
      console.log(failure);
    }
  };
  // Read by the file row alone. That row stays when the agent may not edit, since its action also
  // leads to the downloads; only the text changes.
  const filesText = isAgentEditable ? "Upload and Download files" : "Download files";
  return (
    <BottomSheet
      isOpen={actionSheetVisible}
      onClose={closeAttributeActionSheet}
      label="Attribute actions"
    >
      <View style={[styles.actions, { height: height * 0.9 }]}>
        {type === "file" ? (
          <Action text={filesText} icon="pencil" onPress={onPressEditAction} />
        ) : (
          <>
            <Action text="Copy value" icon="copy-outline" onPress={copy} />
            {isAgentEditable && (
              <Action text="Edit attribute" icon="pencil" onPress={onPressEditAction} />
            )}
          </>
        )}
      </View>
    </BottomSheet>
  );
}

function Action({ text, icon, onPress }: { text: string; icon: GlyphName; onPress: () => void }) {
  return (
    <Tappable onPress={onPress} style={styles.action}>
      <Text size={15} weight={500} color={colors.accent}>
        {text}
      </Text>
      <AppIcon name={icon} size={20} color={colors.accent} />
    </Tappable>
  );
}

function CopiedBox() {
  const text = "Value copied to clipboard.";
  // The box speaks the same string that it shows, so that the confirmation does not depend on
  // seeing the toast.
  useSpoken(text);
  return (
    <View style={styles.copied}>
      <Text size="xs" color={colors.textOnDark}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { flexShrink: 1, gap: spacing.sm, paddingHorizontal: spacing.lg },
  action: {
    height: 48,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: spacing.lg,
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  copied: {
    width: TOAST_WIDTH,
    padding: spacing.md,
    borderRadius: radii.sm,
    backgroundColor: "rgba(51, 51, 51, 1)",
  },
});
