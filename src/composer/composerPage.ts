import { Platform } from "react-native";
import { afterOverlays } from "@/foundation/ui/overlays/overlays";
import { endOf, lengthOf } from "./richText/delta";
import type { EditorChange, Operation, Range } from "./richText/protocol";
import type { RichTextEditorHandle } from "./richText/RichTextEditor";
import { hasWrittenLine } from "./sending/replyHtml";

/**
 * The editor's page, as a ref to it, and the text that is written there. It loads slowly, hears nothing
 * until it has spoken, and may end at any time: what is meant for it waits here.
 */
export class ComposerPage {
  current: RichTextEditorHandle | null = null;
  /** Also while the page has no focus. */
  selection: Range = { index: 0, length: 0 };
  /** Under another screen or tab it must not take the keyboard: the agent would write into the wrong text. */
  isOnTop = true;
  /** As the page last reported it. */
  hasFocus = false;

  /** As the page last reported it. */
  private reportedHtml = "";
  /** Text that belongs in front of the page's own and is not there yet. */
  private waitingHtml: string;
  private hasSpoken = false;
  private isRestoreDue = false;
  private isFocusDue = false;
  private stopReading = () => {};

  constructor(savedHtml: string) {
    this.waitingHtml = savedHtml;
  }

  /** All of the text, whether or not it is in the page yet. */
  html(): string {
    if (!this.waitingHtml) return this.reportedHtml;
    return this.waitingHtml + (hasWrittenLine(this.reportedHtml) ? this.reportedHtml : "");
  }

  /** The text from the page itself, whose last report may be under way. None where it ends before it answers. */
  read(): Promise<string | undefined> {
    const end = new Promise<undefined>((resolve) => {
      this.stopReading = () => resolve(undefined);
    });
    return Promise.race([this.current?.getHtml(), end]);
  }

  /** It answers no more. */
  close(): void {
    this.stopReading();
  }

  /** The page holds the whole text and takes commands. */
  isReady(): boolean {
    return this.hasSpoken && !this.waitingHtml;
  }

  /** The saved text may come in. */
  restore(): void {
    this.isRestoreDue = true;
    this.catchUp();
  }

  begin(isPrivate: boolean): void {
    if (this.hasSpoken) return;
    this.hasSpoken = true;
    this.current?.changeBg(isPrivate);
    this.catchUp();
  }

  /** Another page is to take its place, and its text. */
  end(): void {
    this.close();
    this.waitingHtml = this.html();
    this.reportedHtml = "";
    this.hasSpoken = false;
  }

  report(html: string): void {
    this.reportedHtml = html;
  }

  onEditorChange = ({ eventName, args }: EditorChange): void => {
    if (eventName === "selection-change") {
      this.selection = args[0] ?? this.selection;
      return;
    }
    const [change, source] = args;
    // Where the app has changed the text, the page has told by now where the caret stands.
    const index = source === "user" ? endOf(change) : undefined;
    if (index !== undefined) this.selection = { index, length: 0 };
  };

  setOnTop(isOnTop: boolean): void {
    this.isOnTop = isOnTop;
    // The navigators take the keyboard from a text field that they cover, but not from a page.
    if (!isOnTop) this.blur();
  }

  /** As soon as the page can keep it, unless a blur comes first. */
  focus = (): void => {
    if (!this.isOnTop) return;
    this.isFocusDue = true;
    afterOverlays(this.giveDueFocus);
  };

  blur(): void {
    this.isFocusDue = false;
    this.current?.blur();
  }

  /**
   * Changes the text from outside. On iOS the keyboard must let go of its word for that. It comes to the
   * text after what the agent does; after the app's own doing only back to it.
   */
  edit(change: (page: RichTextEditorHandle) => void, isByAgent = true): void {
    const page = this.current;
    if (!page) return;
    const mustRest = Platform.OS === "ios" || !this.isOnTop;
    const lostFocus = mustRest && this.hasFocus;
    if (mustRest) page.enable(false);
    change(page);
    if (mustRest) page.enable(true);
    if (isByAgent || lostFocus) this.focus();
  }

  /** Applies a change of the app's making and leaves the caret behind it. */
  rewrite(ops: Operation[]): void {
    const end = ops.reduce((sum, op) => sum + (op.delete ? 0 : lengthOf(op)), 0);
    this.edit((page) => {
      page.updateContents(ops);
      page.setSelection(end);
    });
  }

  /** Puts lines in front of what is written, as soon as the page can take them. */
  prepend(html: string): void {
    this.waitingHtml = html + this.waitingHtml;
    this.catchUp();
  }

  empty(takeOut: (page: RichTextEditorHandle) => void): void {
    this.reportedHtml = "";
    // The system may have ended the page while its text was on the way.
    this.waitingHtml = "";
    this.selection = { index: 0, length: 0 };
    // A reply may leave long after the press of Send, when the agent writes elsewhere.
    this.edit(takeOut, false);
  }

  /** Gives the page what was meant for it before it could take it. */
  private catchUp(): void {
    this.pasteWaitingHtml();
    if (this.isFocusDue) this.focus();
  }

  /** A page that loads hears nothing, and one whose draft is restored lets the focus go. */
  private readonly giveDueFocus = (): void => {
    if (!this.isFocusDue || !this.isReady()) return;
    this.isFocusDue = false;
    this.current?.focus();
  };

  private pasteWaitingHtml(): void {
    const html = this.waitingHtml;
    if (!this.current || !html || !this.hasSpoken || !this.isRestoreDue) return;
    this.reportedHtml = this.html();
    this.waitingHtml = "";
    this.current.putInFront(html);
  }
}
