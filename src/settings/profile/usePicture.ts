/*
 * Keeps the state of the picture sheet and carries a picked photo into the edited profile: pick,
 * upload, then `change` with the new address. Each upload and each removal starts a turn, and only
 * the newest turn may set the picture. Nothing here saves the profile or deletes a file.
 */
import { useState } from "react";
import { createTurns } from "@/foundation/newestRequest";
import { renderErrorToast } from "@/foundation/toasts";
import { type PhotoSource, pickPhoto } from "@/platform/pickers";
import { randomId } from "@/platform/randomId";
import type { DeviceFile } from "@/platform/upload";
import { uploadDisplayPicture } from "@/services/session/account";
import { type AgentProfile, pictureAddress } from "./agentProfile";

async function upload({ uri, name, type }: DeviceFile): Promise<string> {
  const picture = { uri, fileName: name, type };
  const { status, data } = await uploadDisplayPicture(randomId(), picture, "profile");
  // A falsy status, a missing id and a type other than JPEG or PNG all end without an address, and
  // so in the error below, which `pick` turns into a toast.
  const address = status && data?.id ? pictureAddress(data.id, type) : undefined;
  if (!address) throw new Error("The picture was not taken");
  return address;
}

/** The sheet with the ways to another picture, and what they do. */
export function usePicture(
  { imageURL, removedPictures }: AgentProfile,
  change: (changed: Partial<AgentProfile>) => void,
) {
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  // On iOS the sheet would lie over the system's picker.
  const [isPicking, setIsPicking] = useState(false);
  const [isUploading, setIsUploading] = useState(false);
  // `useState` calls `createTurns` once, so all renders share one set of turns and can tell which
  // is the newest.
  const [startTurn] = useState(createTurns);

  const pick = async (source: PhotoSource) => {
    setIsPicking(true);
    const photo = await pickPhoto(source).catch(() => void renderErrorToast());
    // Reached after a failure too, because the `catch` above turns it into undefined. Without a
    // photo the sheet then shows again, as `isSheetOpen` is still true.
    setIsPicking(false);
    if (!photo) return;
    setIsSheetOpen(false);
    setIsUploading(true);
    const isNewest = startTurn();
    try {
      const address = await upload(photo);
      if (isNewest()) change({ imageURL: address });
    } catch {
      renderErrorToast();
    }
    if (isNewest()) setIsUploading(false);
  };

  /** The file goes only after a save: without one the agent's record still names it. */
  const remove = () => {
    // Started only to outdate an upload under way, whose address would otherwise bring a picture
    // back after the removal.
    startTurn();
    setIsSheetOpen(false);
    if (imageURL) change({ imageURL: "", removedPictures: [...removedPictures, imageURL] });
  };

  return {
    isSheetOpen: isSheetOpen && !isPicking,
    openSheet: () => setIsSheetOpen(true),
    closeSheet: () => setIsSheetOpen(false),
    isUploading,
    setIsUploading,
    pick,
    remove,
  };
}
