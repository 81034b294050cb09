/*
 * Offers three sources for a file and runs the system's picker for the one that is tapped. The
 * host owns the open state and receives the files; it is also told when picking starts and ends,
 * so that it can clear the screen for the picker. A tap closes the popover, announces the picking,
 * waits for the files, hands them over and then announces the end.
 */
import { type Dispatch, type SetStateAction, useRef } from "react";
import { StyleSheet, View, type ViewInstance } from "react-native";
import {
  addFileIconXml,
  addPhotoIconXml,
  openCameraIconXml,
} from "@/foundation/icons/filePickerIcons";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Popover } from "@/foundation/ui/overlays/Popover";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { showAlert } from "@/platform/alert";
import { type PickerKind, pickFiles } from "@/platform/pickers";
import type { DeviceFile } from "@/platform/upload";

/**
 * The order here is the order of the rows, and kind serves as the row's key, so each kind may
 * appear once.
 */
const SOURCES: { kind: PickerKind; label: string; icon: string; size: number }[] = [
  { kind: "photo", label: "Add photo/video", icon: addPhotoIconXml, size: 22 },
  { kind: "file", label: "Add file", icon: addFileIconXml, size: 20 },
  { kind: "camera", label: "Open Camera", icon: openCameraIconXml, size: 20 },
];

interface DocumentPickerPopoverProps {
  attachmentPickerVisible: boolean;
  setAttachmentPickerVisible: Dispatch<SetStateAction<boolean>>;
  uploadFiles: (files: DeviceFile[]) => void;
  /** The system's picker comes, or has gone: whatever would lie over it has to make way. */
  onPicking: (isPicking: boolean) => void;
}

/** "Upload file", and above it the places that files come from. */
export function DocumentPickerPopover({
  attachmentPickerVisible: isOpen,
  setAttachmentPickerVisible: setIsOpen,
  uploadFiles,
  onPicking,
}: DocumentPickerPopoverProps) {
  // The popover is placed by this view. Its collapsable={false} matters: React Native may
  // otherwise flatten a view on Android, and there would be nothing to measure.
  const trigger = useRef<ViewInstance>(null);
  // Works through the host's callbacks alone and keeps no state here, so it can finish even if the
  // dialog around this component goes away meanwhile.
  const pick = async (kind: PickerKind) => {
    setIsOpen(false);
    // Has to come before the picker opens, since the host's dialog could otherwise lie over it.
    onPicking(true);
    // A failure becomes an empty list, so the code goes on and the end of the picking is still
    // announced. Without that the host's dialog would stay hidden.
    const files = await pickFiles(kind).catch(() => {
      // A failed file pick passes without an alert; photo and camera failures show one.
      if (kind !== "file") showAlert("Something went wrong.", "Please try again later.");
      return [];
    });
    // An empty list uploads nothing. Files are handed over before the picking ends, so the host
    // has begun its work by the time its dialog returns.
    if (files.length) uploadFiles(files);
    onPicking(false);
  };
  return (
    <>
      <View ref={trigger} collapsable={false} style={styles.place}>
        <Tappable
          aria-expanded={isOpen}
          onPress={() => setIsOpen((wasOpen) => !wasOpen)}
          style={[styles.trigger, isOpen && styles.active]}
        >
          <Text size="md" weight={500} color={colors.accent}>
            Upload file
          </Text>
        </Tappable>
      </View>
      <Popover
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={trigger}
        label="Select File"
        width={250}
        side="above"
        offset={10}
      >
        {SOURCES.map(({ kind, label, icon, size }, place) => (
          <Tappable
            key={kind}
            onPress={() => pick(kind)}
            style={[styles.row, place > 0 && styles.divided]}
          >
            <Text weight={500}>{label}</Text>
            <SvgIcon xml={icon} size={size} />
          </Tappable>
        ))}
      </Popover>
    </>
  );
}

const styles = StyleSheet.create({
  place: { alignSelf: "center" },
  trigger: {
    minHeight: touchTarget,
    justifyContent: "center",
    paddingHorizontal: spacing.lg,
    borderRadius: radii.md,
  },
  active: { backgroundColor: "rgba(118, 118, 128, 0.12)" },
  row: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: spacing.lg,
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
});
