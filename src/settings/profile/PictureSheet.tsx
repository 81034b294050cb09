/*
 * Shows the sheet for changing the profile picture: gallery, camera or removal. It holds no state
 * of its own; `picture`, the result of `usePicture`, tells whether the sheet is open and supplies
 * what each button does. A pick that yields a photo and a removal close the sheet inside that
 * hook, so the buttons need not call `closeSheet`.
 */
import { addPhotoIconXml, openCameraIconXml } from "@/foundation/icons/filePickerIcons";
import { recolor } from "@/foundation/icons/recolor";
import { colors } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { ActionButtonSecondary } from "@/foundation/ui/buttons/ActionButtonSecondary";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import type { usePicture } from "./usePicture";

/**
 * Gives the two XML icons the dark colour that the trash icon gets through its `color` prop. The
 * XML carries its colours in its own text, so a prop on `SvgIcon` is not used for it here.
 */
const dark = (xml: string) => recolor(xml, "#3378F7", colors.iconDark);

/** The ways to another picture, or to none. */
export const PictureSheet = ({ picture }: { picture: ReturnType<typeof usePicture> }) => (
  <BottomSheet
    isOpen={picture.isSheetOpen}
    onClose={picture.closeSheet}
    label="Profile picture"
    hideHandle
  >
    <ActionsParentContainer showCloseButton onClose={picture.closeSheet}>
      <ActionButtonsContainer>
        <ActionButtonSecondary
          buttonText="Choose from Gallery"
          onPress={() => picture.pick("photo")}
          icon={() => <SvgIcon xml={dark(addPhotoIconXml)} size={22} />}
        />
        <ActionButtonSecondary
          buttonText="Take a picuture using Camera"
          onPress={() => picture.pick("camera")}
          icon={() => <SvgIcon xml={dark(openCameraIconXml)} size={22} />}
        />
        <ActionButtonSecondary
          buttonText="Remove Picture"
          onPress={picture.remove}
          icon={() => <AppIcon name="trash-outline" size={22} color={colors.iconDark} />}
          showBorder={false}
        />
      </ActionButtonsContainer>
    </ActionsParentContainer>
  </BottomSheet>
);
