/*
 * Lists four fixed actions in a closable sheet, each row wired to a callback of the owner. The
 * icons are prepared once as the module loads, and the component itself keeps no state.
 */
import { addFileIconXml, addPhotoIconXml, openCameraIconXml } from "../../icons/filePickerIcons";
import { recolor } from "../../icons/recolor";
import { tagIconXml } from "../../icons/tagIcon";
import { colors } from "../../theme/tokens";
import { ActionsParentContainer } from "../overlays/ActionsParentContainer";
import { SvgIcon } from "../SvgIcon";
import { ActionButtonSecondary } from "./ActionButtonSecondary";
import { ActionButtonsContainer } from "./ActionButtonsContainer";

/**
 * Recolours at once but draws later: the returned function is the form that
 * `ActionButtonSecondary` expects for `icon`, and each call reuses the finished SVG text.
 */
const dark = (xml: string) => {
  const darkXml = recolor(xml, "#3378F7", colors.iconDark);
  return () => <SvgIcon xml={darkXml} size={22} />;
};
const tagIcon = dark(tagIconXml);
const photoIcon = dark(addPhotoIconXml);
const fileIcon = dark(addFileIconXml);
const cameraIcon = dark(openCameraIconXml);

interface EditorMessageActionsProps {
  openTagsModal: () => void;
  onPressPhoto: () => void;
  onPressFile: () => void;
  onPressCamera: () => void;
  /**
   * Goes to the sheet's container alone. A row runs its own callback and nothing more, so an owner
   * who wants the tray gone after a choice must close it in that callback.
   */
  onClosePlusTrayModal: () => void;
}

/** What the composer's plus button offers. */
export function EditorMessageActions({
  openTagsModal,
  onPressPhoto,
  onPressFile,
  onPressCamera,
  onClosePlusTrayModal,
}: EditorMessageActionsProps) {
  return (
    <ActionsParentContainer showCloseButton onClose={onClosePlusTrayModal}>
      <ActionButtonsContainer>
        <ActionButtonSecondary buttonText="Tags" onPress={openTagsModal} icon={tagIcon} />
        <ActionButtonSecondary buttonText="Add photo" onPress={onPressPhoto} icon={photoIcon} />
        <ActionButtonSecondary buttonText="Add file" onPress={onPressFile} icon={fileIcon} />
        <ActionButtonSecondary
          buttonText="Open Camera"
          onPress={onPressCamera}
          icon={cameraIcon}
          showBorder={false}
        />
      </ActionButtonsContainer>
    </ActionsParentContainer>
  );
}
