/*
 * Holds the link dialog's state from its opening on the editor's selection until the result is
 * written back. `open` fixes a target from the page's contents, the fields then edit a name and an
 * address, and both inserting and removing turn that same target into operations that pass through
 * `change`.
 */
import { type Ref, useImperativeHandle, useState } from "react";
import { renderErrorToast } from "@/foundation/toasts";
import type { Composer } from "../composer";
import { LinkModal } from "../header";
import type { Operation } from "../richText/protocol";
import { hrefOf, type LinkTarget, linkTarget, withLink, withoutLink } from "./links";

export interface LinkDialogHandle {
  /** On what is selected in the editor. */
  open(): Promise<void>;
}

const NO_TARGET: LinkTarget = { index: 0, length: 0, text: "", url: "" };

export function LinkDialog({ ref, composer }: { ref: Ref<LinkDialogHandle>; composer: Composer }) {
  const [isOpen, setIsOpen] = useState(false);
  const [target, setTarget] = useState(NO_TARGET);
  const [name, setName] = useState("");
  const [url, setUrl] = useState("");
  const [isLink, setIsLink] = useState(false);

  useImperativeHandle(ref, () => ({
    async open() {
      const document = await composer.page.current?.getContents();
      // Without a page or its contents there is nothing to aim at, so the dialog stays shut.
      if (!document) return;
      // The target's positions count in the contents just read, and the later rewrite relies on
      // them still fitting the text.
      const found = linkTarget(document, composer.page.selection);
      setTarget(found);
      setName(found.text);
      setUrl(found.url);
      setIsLink(found.url !== "");
      setIsOpen(true);
    },
  }));

  const close = () => {
    setIsOpen(false);
    composer.page.focus();
  };
  const change = (ops: Operation[]) => {
    // The dialog is still there while it fades.
    if (!isOpen) return;
    composer.page.rewrite(ops);
    close();
  };
  // A refused address leaves the dialog open with what was typed. An empty name is fine: the
  // target keeps its text, or the address becomes the text where nothing was selected.
  const insertLink = () => {
    const href = hrefOf(url);
    if (href) change(withLink(target, name, href));
    else renderErrorToast({ description: "Please enter a valid link" });
  };
  return (
    <LinkModal
      linkAlertOpen={isOpen}
      isLink={isLink}
      linkname={name}
      linkurl={url}
      setlinkname={setName}
      setlinkurl={setUrl}
      setisLink={setIsLink}
      insertLink={insertLink}
      removeLink={() => change(withoutLink(target))}
      closeLinkModal={close}
    />
  );
}
