/*
 * Bundles the ref, stops, backdrop and handlers for one modal sheet. The handlers act through the
 * ref, so they do nothing until the sheet is mounted.
 */
import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  type BottomSheetModal,
} from "@gorhom/bottom-sheet";
import { useRef } from "react";
import { Keyboard } from "react-native";

const snapPoints = ["25%", "95%"];

/**
 * Index -1 is the closed sheet, so the backdrop is still there at the 25% stop.
 */
const renderBackdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} disappearsOnIndex={-1} />
);

/** What a screen needs to show one `BottomSheetModal` of the library. */
export function useBottomSheetModalData() {
  const bottomSheetModalRef = useRef<BottomSheetModal>(null);
  return {
    snapPoints,
    bottomSheetModalRef,
    handlePresentModalPress: () => bottomSheetModalRef.current?.present(),
    handleCloseModalPress: () => {
      Keyboard.dismiss();
      bottomSheetModalRef.current?.close();
    },
    renderBackdrop,
  };
}
