import { useEffect, useState } from "react";
import { Overlay } from "@/foundation/ui/overlays/Overlay";
import { useAppDispatch } from "@/store/hooks";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { MediaModal } from "./MediaModal";
import { closeMedia, useShownMedia } from "./shownMedia";

/** Shows what `showMedia` is given. One stands in the signed-in home. */
export function MediaViewer() {
  const dispatch = useAppDispatch();
  const media = useShownMedia();
  // It stays for the moment in which the viewer fades.
  const [last, setLast] = useState(media);
  if (media && media !== last) setLast(media);

  useEffect(() => {
    // The keyboard would lie over the picture.
    if (media) dispatch(blurEditorAction());
  }, [media, dispatch]);
  useEffect(() => closeMedia, []);

  return (
    <Overlay isOpen={!!media} onClose={closeMedia} align="center">
      {last && <MediaModal key={last.url} {...last} onClose={closeMedia} />}
    </Overlay>
  );
}
