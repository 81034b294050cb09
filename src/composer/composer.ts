import { Keyboard, Platform } from "react-native";
import { shouldEmitAgentActivityEvents } from "@/foundation/internalWorkspaces";
import { createObservable, type Observable } from "@/foundation/observable";
import { afterOverlays } from "@/foundation/ui/overlays/overlays";
import { automaticBcc, savedDrafts, setEditorContent } from "@/store/editor/drafts";
import { hasTextOrFiles } from "@/store/editor/editorContent";
import { Socket } from "@/store/live/socket";
import { SocketEvents } from "@/store/live/socketEvents";
import { setEditorHeight } from "@/store/screens/editorStatesSlice";
import type { AppDispatch, RootState } from "@/store/store";
import { channelOnWire, isForwardChannel, NOTE_CHANNEL, replyChannels } from "./channels";
import {
  addressOf,
  type ComposerFields,
  draftFieldsOf,
  EMPTIED,
  firstFields,
  isMailAddressKept,
} from "./composerFields";
import type { ComposerHost } from "./composerHost";
import { Copies } from "./copies";
import type { Addressees } from "./inserts/embedPayload";
import { endOf, lengthOf } from "./richText/delta";
import type { Dimensions, EditorChange, Operation, Range } from "./richText/protocol";
import type { RichTextEditorHandle } from "./richText/RichTextEditor";
import { isEmptyReply } from "./sending/outgoing";
import { hasMissingProperty, hasWrittenLine } from "./sending/replyHtml";

/** What the composer draws. The text is not among it, so a key press draws nothing. */
export interface ComposerState extends ComposerFields {
  hasMissingProperty: boolean;
  /** Changes whenever Cc and Bcc are replaced, other than in their own fields. */
  copiesKey: number;
  /** Names the editor's page, which is made anew when the system has ended it. */
  pageKey: number;
}

interface Store {
  dispatch: AppDispatch;
  getState(): RootState;
}

const RESTORE_DELAY = 500;

let pages = 0;

const addressIn = ({ conversationDetails }: ComposerHost) =>
  conversationDetails.creator?.email ?? "";

/** One reply in the making: its text in the editor's page, its fields, and the draft of both. */
export class Composer {
  readonly page: { current: RichTextEditorHandle | null } = { current: null };
  /** Also while the page has no focus. */
  selection: Range = { index: 0, length: 0 };
  host: ComposerHost;
  readonly store: Store;
  /** Under another screen it must not take the keyboard: the agent would write into the wrong text. */
  isOnTop = true;

  private readonly state: Observable<ComposerState>;
  /** As the page last reported it. */
  private html = "";
  /** Text that belongs in front of the page's own and is not there yet. The draft holds both. */
  private waitingHtml: string;
  private hasPageSpoken = false;
  private isRestoreDue = false;
  private isFocusDue = false;
  /** Where the agent comes back to from a note. */
  private replyChannel: string;
  private readonly copies: Copies;

  constructor(host: ComposerHost, store: Store) {
    this.host = host;
    this.store = store;
    const saved = this.savedDraft();
    const { conversationDetails, emailTo, currentChannel } = host;
    // A host outlives its composer while the workspace loads anew, also in the middle of a note.
    this.replyChannel =
      currentChannel === NOTE_CHANNEL ? (conversationDetails.type ?? "") : currentChannel;
    this.copies = new Copies(this, saved);
    this.waitingHtml = saved && hasWrittenLine(saved.htmlValue) ? saved.htmlValue : "";
    this.state = createObservable<ComposerState>({
      ...firstFields(conversationDetails, {
        emailTo,
        automaticBcc: automaticBcc(store.getState()),
      }),
      ...(saved && draftFieldsOf(saved)),
      ...(saved?.subject && { subject: saved.subject }),
      ...(saved?.emailTo && { emailTo: saved.emailTo }),
      hasMissingProperty: false,
      copiesKey: 0,
      pageKey: ++pages,
    });
  }

  get = (): ComposerState => this.state.get();

  subscribe = (listener: () => void): (() => void) => this.state.subscribe(listener);

  set = (fields: Partial<ComposerState>): void => {
    const before = Object.values(this.draftFields());
    this.state.set({ ...this.get(), ...fields });
    const after = Object.values(this.draftFields());
    if (after.some((value, place) => value !== before[place])) this.save();
  };

  /** Brings back the draft's channel and mode at once and its text a little later. */
  open = (): (() => void) => {
    this.restoreMode();
    const timer = setTimeout(() => {
      this.isRestoreDue = true;
      this.catchUp();
    }, RESTORE_DELAY);
    return () => clearTimeout(timer);
  };

  /** Takes the host as it is after each of its changes. */
  follow = (host: ComposerHost): void => {
    const before = this.host;
    const { isPrivate, currentChannel } = host;
    this.host = host;
    this.copies.follow(host, before);
    // The agent may have learnt it meanwhile, and filled it in beside the conversation.
    const email = addressIn(host);
    // Until it is begun, a conversation may go to somebody else.
    const isSomebodyElse = host.isNewConversation && email !== addressIn(before);
    if (isSomebodyElse || (email && !this.get().emailTo)) this.set({ emailTo: email });
    if (isPrivate === before.isPrivate && currentChannel === before.currentChannel) return;

    if (currentChannel !== NOTE_CHANNEL) this.replyChannel = currentChannel;
    const fitting = isPrivate ? NOTE_CHANNEL : this.replyChannel;
    if (currentChannel !== fitting) host.setCurrentChannel(fitting);
    this.page.current?.changeBg(isPrivate);
    this.save(fitting);
  };

  /** The page holds the whole text and takes commands. */
  isReady = (): boolean => this.hasPageSpoken && !this.waitingHtml;

  setOnTop = (isOnTop: boolean): void => {
    this.isOnTop = isOnTop;
    // The navigators take the keyboard from a text field that they cover, but not from a page.
    if (!isOnTop) this.blurPage();
  };

  /** As soon as the page can keep it, unless a blur comes first. */
  focus = (): void => {
    if (!this.isOnTop) return;
    this.isFocusDue = true;
    afterOverlays(this.giveDueFocus);
  };

  blur = (): void => {
    Keyboard.dismiss();
    this.host.setisFocused(false);
    this.host.setholdKeyboardHeight(false);
    this.blurPage();
  };

  blurPage(): void {
    this.isFocusDue = false;
    this.page.current?.blur();
  }

  /** Changes the text from outside. On iOS the keyboard must let go of its word for that. */
  edit(change: (page: RichTextEditorHandle) => void): void {
    const page = this.page.current;
    if (!page) return;
    const mustRest = Platform.OS === "ios" || !this.isOnTop;
    if (mustRest) page.enable(false);
    change(page);
    if (mustRest) page.enable(true);
    this.focus();
  }

  /** Applies a change of its own making and leaves the caret behind it. */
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
    this.save();
    this.catchUp();
  }

  /** A forward is for other eyes than a reply, and one forward than the next: their texts never join. */
  makeRoomFor({ channel = "" }: Addressees): void {
    const { currentChannel, isPrivate, putAside } = this.host;
    const isForward = [currentChannel, channel].some(isForwardChannel);
    const written = this.savedDraft();
    if (!putAside || !isForward || isPrivate || !written || !hasTextOrFiles(written)) return;
    putAside(written);
    this.empty((page) => page.setText(""));
    this.copies.startAnew();
  }

  /** Brings a message that comes back to where it was meant to go, and keeps what was typed since. */
  readdress(addressees: Addressees): void {
    const { host } = this;
    const { channel, forwardToEmail, senders } = addressees;
    this.copies.bringBack(addressees);
    // Also where it has none yet: that of another forward is not its own.
    if (isForwardChannel(channel ?? "")) this.set({ forwardToEmail: forwardToEmail ?? "" });
    else if (forwardToEmail && !isMailAddressKept(host.conversationDetails))
      this.set({ emailTo: forwardToEmail });
    if (senders) this.set({ chosenSenders: { ...this.get().chosenSenders, ...senders } });
    const offered = replyChannels(host.conversationDetails).find(
      ({ key }) => channel && channelOnWire(key) === channelOnWire(channel),
    );
    if (offered) host.setCurrentChannel(offered.key);
  }

  /** For the next message. The draft goes at once: the screen may close before the page answers. */
  clear(): void {
    this.copies.keep();
    // An agent who writes on at once may be some letters into the next message.
    this.empty((page) => page.clearRead());
  }

  private empty(takeOut: (page: RichTextEditorHandle) => void): void {
    this.html = "";
    // The system may have ended the page while its text was on the way.
    this.waitingHtml = "";
    this.selection = { index: 0, length: 0 };
    this.edit(takeOut);
    const { isNewConversation } = this.host;
    this.set({ ...EMPTIED, ...(isNewConversation && this.firstOfNext()) });
    this.save();
    // Its screen is about to close.
    if (isNewConversation) this.blurPage();
  }

  onFocus = (): void => {
    this.host.setisFocused(true);
    this.host.setholdKeyboardHeight(false);
    this.host.setHasCaret?.(true);
  };

  onBlur = (): void => this.host.setHasCaret?.(false);

  onEditorChange = ({ eventName, args }: EditorChange): void => {
    if (eventName === "selection-change") {
      this.selection = args[0] ?? this.selection;
      return;
    }
    const index = endOf(args[0]);
    if (index !== undefined) this.selection = { index, length: 0 };
  };

  onHtmlChange = ({ html }: { html: string }): void => {
    this.html = html;
    const isMissing = hasMissingProperty(html);
    if (isMissing !== this.get().hasMissingProperty) this.set({ hasMissingProperty: isMissing });
    this.save(channelOnWire(this.host.currentChannel));
    this.tellColleagues(hasWrittenLine(html));
  };

  onDimensionsChange = ({ contentHeight }: Dimensions): void => {
    if (contentHeight !== this.store.getState().editorStates.editorHeight) {
      this.store.dispatch(setEditorHeight({ editorHeight: contentHeight }));
    }
    if (this.hasPageSpoken) return;
    this.hasPageSpoken = true;
    this.page.current?.changeBg(this.host.isPrivate);
    this.catchUp();
  };

  /** A phone short of memory ends pages, for instance while its camera is open. */
  onPageEnded = (): void => {
    this.waitingHtml = this.wholeHtml();
    this.html = "";
    this.hasPageSpoken = false;
    this.set({ pageKey: ++pages });
    this.host.setisFocused(false);
    this.onBlur();
  };

  /** Gives the page what was meant for it before it could take it. */
  private catchUp(): void {
    this.pasteWaitingHtml();
    if (this.isFocusDue) this.focus();
  }

  /** A page that loads hears nothing, and one whose draft is restored lets the focus go. */
  private readonly giveDueFocus = (): void => {
    if (!this.isFocusDue || !this.isReady()) return;
    this.isFocusDue = false;
    this.page.current?.focus();
  };

  private pasteWaitingHtml(): void {
    const page = this.page.current;
    const html = this.waitingHtml;
    if (!page || !html || !this.hasPageSpoken || !this.isRestoreDue) return;
    this.html = this.wholeHtml();
    this.waitingHtml = "";
    page.putInFront(html);
  }

  private wholeHtml(): string {
    if (!this.waitingHtml) return this.html;
    return this.waitingHtml + (hasWrittenLine(this.html) ? this.html : "");
  }

  private savedDraft() {
    return savedDrafts(this.store.getState())[this.host.conversationDetails.id];
  }

  /** The next conversation that begins is with somebody else. */
  private firstOfNext(): Partial<ComposerState> {
    const copiesKey = this.get().copiesKey + 1;
    return { cc: [], bcc: automaticBcc(this.store.getState()), subject: "", copiesKey };
  }

  private restoreMode(): void {
    const saved = this.savedDraft();
    if (!saved) return;
    if (saved.isPrivate) {
      if (!isEmptyReply(saved.htmlValue, this.get())) this.host.setPrivateNote();
    } else if (saved.currentChannel !== NOTE_CHANNEL && !this.host.isNewConversation) {
      this.host.setCurrentChannel(saved.currentChannel);
    }
  }

  private draftFields() {
    const { subject, emailTo } = this.get();
    const { conversationDetails, isNewConversation } = this.host;
    return {
      ...draftFieldsOf(this.get()),
      ...(isNewConversation && { subject }),
      ...(!isMailAddressKept(conversationDetails) &&
        emailTo !== addressOf(conversationDetails) && { emailTo }),
    };
  }

  private save(currentChannel = this.host.currentChannel): void {
    const { conversationDetails, isPrivate } = this.host;
    const content = {
      ...this.draftFields(),
      htmlValue: this.wholeHtml(),
      presetCopies: this.copies.preset,
      forwardedCopies: this.copies.forwarded,
      currentChannel,
      isPrivate,
      updatedAt: Date.now(),
    };
    this.store.dispatch(setEditorContent({ id: conversationDetails.id, content }));
  }

  private tellColleagues(isTyping: boolean): void {
    const { token } = this.store.getState().auth;
    if (
      this.host.isNewConversation ||
      !token ||
      !shouldEmitAgentActivityEvents(token.tenantId, token.operatorRole)
    )
      return;
    const { id, creatorId, cookieId } = this.host.conversationDetails;
    const personId = creatorId || "NA";
    Socket.emit(SocketEvents.OPERATOR_TYPING, { conversationId: id, personId, cookieId, isTyping });
  }
}
