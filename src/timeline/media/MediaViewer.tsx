import { useEffect, useState } from "react";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Overlay } from "@/foundation/ui/overlays/Overlay";
import { useAppDispatch } from "@/store/hooks";
import { blurEditorAction } from "@/store/screens/editorStatesSlice";
import { MediaModal } from "./MediaModal";
import { closeMedia, shownMedia } from "./shownMedia";

/** Shows what `showMedia` is given. One stands in the signed-in home. */
export function MediaViewer() {
  const dispatch = useAppDispatch();
  const media = useObservable(shownMedia);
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
