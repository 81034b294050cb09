import { parseJson } from "@/foundation/json";
import { insertEmbed, setSpecialKeyData } from "@/store/conversations/conversationsSlice";
import { setEditorBounds } from "@/store/screens/editorStatesSlice";
import type { Composer } from "../composer";
import { htmlOf, withElements } from "../composerFields";
import { movedBy } from "../richText/delta";
import type { Delta, TextChange } from "../richText/protocol";
import type { RichTextEditorHandle } from "../richText/RichTextEditor";
import type { AddressedPayload, EmbedPayload, SpecialKeyData } from "./embedPayload";
import { followKey, newKey } from "./specialKey";

/** The special keys of a composer, and what the rest of the app puts into it. */
export class Insertions {
  private key?: SpecialKeyData;
  /** The macro button opens a key of which nothing stands in the text. */
  private isKeyTyped = false;
  private readonly composer: Composer;

  constructor(composer: Composer) {
    this.composer = composer;
  }

  onTextChange = ({ delta, before, source }: TextChange): void => {
    if (source !== "user") {
      this.moveKey(delta);
      return;
    }
    const last = this.key;
    const key = followKey(this.isKeyTyped ? last : undefined, delta, before);
    if (key === last) return;
    if (!key) {
      this.endKey();
      return;
    }
    this.setKey(key, true);
    if (key.index !== last?.index || key.keyType !== last.keyType) this.offerChoices(key);
    void this.reportCaret(key);
  };

  openMacrosPopover = (): void => {
    const key = newKey("#", this.composer.page.selection.index + 1);
    this.setKey(key, false);
    this.offerChoices(key);
  };

  endKey(): void {
    if (!this.key) return;
    this.key = undefined;
    this.composer.store.dispatch(setSpecialKeyData(""));
    this.composer.host.closePopover();
  }

  /**
   * After every change of the store, so a choice is applied before its writer clears the key. Also under
   * another screen or tab, where the next one would replace it.
   */
  onStoreChange = (): void => {
    const { store, host } = this.composer;
    const { embedData, specialKeyData } = store.getState().conversations;
    if (!specialKeyData) this.key = undefined;
    const payload = embedData && (parseJson(embedData) as AddressedPayload | undefined);
    if (!payload || payload.conversationId !== host.conversationDetails.id) return;
    store.dispatch(insertEmbed(""));
    this.apply(payload);
  };

  /** A draft or a value may come in front of a key: a choice would then delete other words. */
  private moveKey(change: Delta): void {
    const { key } = this;
    if (!key) return;
    const index = movedBy(change, key.index);
    if (index !== key.index) this.setKey({ ...key, index }, this.isKeyTyped);
  }

  private setKey(key: SpecialKeyData, isTyped: boolean): void {
    this.key = key;
    this.isKeyTyped = isTyped;
    this.composer.store.dispatch(setSpecialKeyData(JSON.stringify({ ...key, isTyped })));
  }

  private offerChoices({ keyType }: SpecialKeyData): void {
    const { host } = this.composer;
    if (keyType !== "#") {
      host.openPopover();
      return;
    }
    // The editor keeps the keyboard until the picker takes it: no key falls between the two.
    host.setholdKeyboardHeight(true);
    host.setactiveActionType("macro");
    host.closePopover();
  }

  /** The popover points at the line in which the search ends. */
  private async reportCaret({ index, searchQuery }: SpecialKeyData): Promise<void> {
    const { page, store } = this.composer;
    const bounds = await page.current?.getBounds(index + searchQuery.length);
    if (bounds && bounds.top !== store.getState().editorStates.editorTopBound) {
      store.dispatch(setEditorBounds({ top: bounds.top }));
    }
  }

  private apply(payload: EmbedPayload): void {
    const { composer, key } = this;
    if (payload.embedType === "clearsearch") {
      if (!key) return;
      composer.page.edit((page) => page.deleteText(key.index, key.searchQuery.length));
      this.setKey({ ...key, searchQuery: "" }, this.isKeyTyped);
      return;
    }

    this.endKey();
    if (payload.embedType === "keepsearch") {
      if (this.isKeyTyped) this.keepSearch(key, payload.value);
      return;
    }
    if (payload.embedType === "property" || payload.embedType === "mention") {
      this.inPlaceOf(key, (page, index) => {
        page.insertEmbed(index, payload.embedType, payload);
        page.insertText(index + 1, " ");
        page.setSelection(index + 2);
      });
      if (payload.embedType === "mention") composer.host.setPrivateNote();
      return;
    }

    const elements =
      payload.embedType === "macro" || payload.embedType === "draft" ? payload.value : [payload];
    const html = htmlOf(elements);
    const addressees = payload.embedType === "draft" ? payload.addressees : undefined;
    if (addressees) composer.makeRoomFor(addressees);
    composer.set(withElements(composer.get(), elements));
    if (addressees) composer.readdress(addressees);
    // A draft comes back in front of what the agent has written since; none of that is deleted.
    if (payload.embedType === "draft" || !composer.page.isReady()) {
      composer.prepend(html);
      // Undo and Edit wait for the service, and the agent may write in a line of the head by then.
      const isInHead = composer.host.isFocused && !composer.page.hasFocus;
      if (!addressees || !isInHead) composer.page.focus();
    } else this.inPlaceOf(key, (page, index) => html && page.dangerouslyPasteHTML(index, html));
  }

  private keepSearch(key: SpecialKeyData | undefined, search: string): void {
    const index = key?.index ?? this.composer.page.selection.index;
    this.composer.page.edit((page) => {
      if (key) page.deleteText(index, key.searchQuery.length);
      page.insertText(index, search);
      page.setSelection(index + search.length);
    });
  }

  /** Inserts where a key and its search stood, or else at the caret. */
  private inPlaceOf(
    key: SpecialKeyData | undefined,
    insert: (page: RichTextEditorHandle, index: number) => void,
  ): void {
    const index = key ? key.index - 1 : this.composer.page.selection.index;
    this.composer.page.edit((page) => {
      if (key && this.isKeyTyped) page.deleteText(index, key.searchQuery.length + 1);
      insert(page, index);
    });
  }
}
