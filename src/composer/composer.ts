import type { RefObject } from "react";
import { Keyboard } from "react-native";
import { shouldEmitAgentActivityEvents } from "@/foundation/internalWorkspaces";
import { createObservable, type Observable } from "@/foundation/observable";
import { automaticBcc, savedDrafts, setEditorContent } from "@/store/editor/drafts";
import { areForSameEyes, type EditorContent, hasTextOrFiles } from "@/store/editor/editorContent";
import { Socket } from "@/store/live/socket";
import { SocketEvents } from "@/store/live/socketEvents";
import { setEditorHeight } from "@/store/screens/editorStatesSlice";
import type { StoreApi } from "@/store/store";
import {
  channelLike,
  channelOnWire,
  isCallChannel,
  isForwardChannel,
  NOTE_CHANNEL,
  replyChannels,
} from "./channels";
import {
  type ComposerFields,
  draftFieldsOf,
  EMPTIED,
  firstFields,
  withoutSent,
} from "./composerFields";
import type { ComposerHost } from "./composerHost";
import { ComposerPage } from "./composerPage";
import { Copies } from "./copies";
import type { Addressees } from "./inserts/embedPayload";
import { type TokenEntry, tokenHtml } from "./inserts/tokens";
import { addressAfter, addressOf, isMailAddressKept } from "./mailAddress";
import { noteOpen } from "./openComposers";
import type { Dimensions } from "./richText/protocol";
import type { RichTextEditorHandle } from "./richText/RichTextEditor";
import { isEmptyReply } from "./sending/outgoing";
import { hasMissingProperty, hasWrittenLine } from "./sending/replyHtml";

/** What the composer draws. The text is not among it, so a key press draws nothing. */
export interface ComposerState extends ComposerFields {
  hasMissingProperty: boolean;
  /** A message waits for its address or subject before it can leave. */
  isWaiting: boolean;
  /** Changes whenever Cc and Bcc are replaced, other than in their own fields. */
  copiesKey: number;
  /** Names the editor's page, which is made anew when the system has ended it. */
  pageKey: number;
}

export interface CopyFields {
  /** Takes the addresses that are still being typed. False where one is none. */
  commit(): boolean;
}

const RESTORE_DELAY = 500;
const NOBODY = {};

let pages = 0;

/** One reply in the making: the page with its text, its fields, and the draft of both. */
export class Composer {
  readonly page: ComposerPage;
  host: ComposerHost;
  readonly store: StoreApi;
  /** The last one that the agent has given a mail, until the record has it. */
  comingAddress?: { email: string };
  /** A ref to Cc and Bcc as they are drawn. */
  readonly copyFields: RefObject<CopyFields | null> = { current: null };

  private readonly state: Observable<ComposerState>;
  /** Where the agent comes back to from a note. */
  private replyChannel: string;
  private readonly copies: Copies;

  constructor(host: ComposerHost, store: StoreApi) {
    this.host = host;
    this.store = store;
    const saved = this.savedDraft();
    const { conversationDetails, emailTo, currentChannel } = host;
    // A host outlives its composer while the workspace loads anew, also in the middle of a note.
    this.replyChannel =
      currentChannel === NOTE_CHANNEL ? (conversationDetails.type ?? "") : currentChannel;
    this.copies = new Copies(this, saved);
    this.page = new ComposerPage(saved && hasWrittenLine(saved.htmlValue) ? saved.htmlValue : "");
    this.state = createObservable<ComposerState>({
      ...firstFields(conversationDetails, {
        emailTo,
        automaticBcc: automaticBcc(store.getState()),
      }),
      ...(saved && draftFieldsOf(saved)),
      ...(host.isNewConversation && !this.isForSame(saved) && this.firstCopies()),
      ...(saved?.subject && { subject: saved.subject }),
      ...(saved?.emailTo && { emailTo: saved.emailTo }),
      hasMissingProperty: false,
      isWaiting: false,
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
    const timer = setTimeout(() => this.page.restore(), RESTORE_DELAY);
    const close = noteOpen(this);
    return () => {
      clearTimeout(timer);
      this.page.close();
      close();
    };
  };

  /** Takes the host as it is after each of its changes. */
  follow = (host: ComposerHost): void => {
    const before = this.host;
    const { isPrivate, currentChannel } = host;
    this.host = host;
    this.copies.follow(host, before);
    this.followAddress(before);
    const { creator } = host.conversationDetails;
    if (host.isNewConversation && creator !== before.conversationDetails.creator) this.save();
    if (isPrivate === before.isPrivate && currentChannel === before.currentChannel) return;

    if (currentChannel !== NOTE_CHANNEL) this.replyChannel = currentChannel;
    const fitting = isPrivate ? NOTE_CHANNEL : this.replyChannel;
    if (currentChannel !== fitting) host.setCurrentChannel(fitting);
    this.page.current?.changeBg(isPrivate);
    this.save(fitting);
  };

  blur = (): void => {
    Keyboard.dismiss();
    this.host.setisFocused(false);
    this.host.setholdKeyboardHeight(false);
    this.page.blur();
  };

  /** Puts lines in front of what is written, as soon as the page can take them. */
  prepend(html: string): void {
    this.page.prepend(html);
    this.save();
  }

  /** A macro may come in before the customer's values are there, and its tokens are filled later. */
  fillTokens(tokens: TokenEntry[]): void {
    const html = this.page.html();
    const values = tokens
      .filter(({ propertyValue }) => propertyValue)
      .filter(({ propertyName }) => html.includes(`data-property-name="${propertyName}"`))
      .map((token) => ({ ...token, html: tokenHtml(token) }));
    if (values.length) this.page.current?.fillTokens(values);
  }

  /** What stands here goes, unless it is for the same eyes as the text that comes back. */
  makeRoomFor({ channel }: Addressees): void {
    const { putAside } = this.host;
    const currentChannel = channel ? this.channelFor(channel) : NOTE_CHANNEL;
    const returning = { currentChannel, isPrivate: currentChannel === NOTE_CHANNEL };
    const written = this.savedDraft();
    if (!putAside || !written || !hasTextOrFiles(written)) return;
    if (areForSameEyes(written, returning)) return;
    putAside(written);
    this.empty((page) => page.setText(""));
    this.copies.startAnew();
  }

  /** Brings a message that comes back to where it was meant to go, and keeps what was typed since. */
  readdress(addressees: Addressees): void {
    const { host } = this;
    const { channel, ccEmails, bccEmails, forwardToEmail, senders } = addressees;
    if (channel) host.resetPrivateNote();
    else host.setPrivateNote();
    if (ccEmails && bccEmails) this.copies.bringBack({ ccEmails, bccEmails }, channel);
    // Also where it has none yet: that of another forward is not its own.
    if (isForwardChannel(channel ?? "")) this.set({ forwardToEmail: forwardToEmail ?? "" });
    else if (forwardToEmail && !isMailAddressKept(host.conversationDetails))
      this.set({ emailTo: forwardToEmail });
    if (senders) this.set({ chosenSenders: { ...this.get().chosenSenders, ...senders } });
    if (channel) this.answerOn(channel);
  }

  private answerOn(channel: string): void {
    const fitting = this.channelFor(channel);
    if (fitting === NOTE_CHANNEL) this.host.setPrivateNote();
    else this.host.setCurrentChannel(fitting);
  }

  /** A text may come from another conversation, whose channel this one does not have. */
  private channelFor(channel: string): string {
    const { conversationDetails: record } = this.host;
    const offered = channelLike(record, channel);
    if (offered) return offered;
    // Neither was written for the customer.
    if (isCallChannel(channel) || isForwardChannel(channel)) return NOTE_CHANNEL;
    if (!isForwardChannel(this.replyChannel)) return this.replyChannel;
    return channelLike(record, record.type ?? "") ?? replyChannels(record)[0]?.key ?? "";
  }

  /**
   * For the next message, with which the agent may have begun. The draft goes at once: the screen may
   * close before the page answers.
   */
  clear(sent: ComposerFields, channel: string): void {
    this.copies.keep(sent, channel);
    this.empty((page) => page.clearRead(), withoutSent(this.get(), sent));
  }

  private empty(takeOut: (page: RichTextEditorHandle) => void, rest = EMPTIED): void {
    this.page.empty(takeOut);
    const { isNewConversation } = this.host;
    this.set({ ...rest, ...(isNewConversation && this.firstOfNext()) });
    this.save();
    // Its screen is about to close.
    if (isNewConversation) this.page.blur();
  }

  onFocus = (): void => {
    this.page.hasFocus = true;
    this.host.setisFocused(true);
    this.host.setholdKeyboardHeight(false);
    this.host.setHasCaret?.(true);
  };

  onBlur = (): void => {
    this.page.hasFocus = false;
    this.host.setHasCaret?.(false);
  };

  onHtmlChange = ({ html }: { html: string }): void => {
    this.page.report(html);
    const isMissing = hasMissingProperty(html);
    if (isMissing !== this.get().hasMissingProperty) this.set({ hasMissingProperty: isMissing });
    this.save(channelOnWire(this.host.currentChannel));
    this.tellColleagues(hasWrittenLine(html));
  };

  onDimensionsChange = ({ contentHeight }: Dimensions): void => {
    if (contentHeight !== this.store.getState().editorStates.editorHeight) {
      this.store.dispatch(setEditorHeight({ editorHeight: contentHeight }));
    }
    this.page.begin(this.host.isPrivate);
  };

  /** A phone short of memory ends pages, for instance while its camera is open. */
  onPageEnded = (): void => {
    this.page.end();
    this.set({ pageKey: ++pages });
    this.host.setisFocused(false);
    this.onBlur();
  };

  private followAddress({ conversationDetails: before }: ComposerHost): void {
    // An older one may arrive first, and must not take the place of one that was put back.
    if (this.comingAddress) return;
    const { conversationDetails, isNewConversation } = this.host;
    const mail = { ...this.get(), isNewConversation };
    const emailTo = addressAfter(mail, before, conversationDetails);
    if (emailTo !== mail.emailTo) this.set({ emailTo });
  }

  /** Copies are recipients too: they stay behind with the one to whom the message was going. */
  private isForSame(saved: EditorContent | undefined): boolean {
    const { creator } = this.host.conversationDetails;
    return saved?.recipient !== undefined && saved.recipient.id === creator?.id;
  }

  private firstCopies() {
    return { cc: [], bcc: automaticBcc(this.store.getState()) };
  }

  private savedDraft() {
    return savedDrafts(this.store.getState())[this.host.conversationDetails.id];
  }

  /** The next conversation that begins is with somebody else. */
  private firstOfNext(): Partial<ComposerState> {
    const copiesKey = this.get().copiesKey + 1;
    return { ...this.firstCopies(), subject: "", copiesKey };
  }

  private restoreMode(): void {
    const saved = this.savedDraft();
    if (!saved) return;
    if (saved.isPrivate) {
      if (!isEmptyReply(saved.htmlValue, this.get())) this.host.setPrivateNote();
    } else if (!this.host.isNewConversation) this.answerOn(saved.currentChannel);
  }

  private draftFields() {
    const { subject, emailTo } = this.get();
    const { conversationDetails, isNewConversation } = this.host;
    return {
      ...draftFieldsOf(this.get()),
      ...(isNewConversation && { subject, recipient: conversationDetails.creator ?? NOBODY }),
      emailTo: emailTo === addressOf(conversationDetails) ? undefined : emailTo,
    };
  }

  private save(currentChannel = this.host.currentChannel): void {
    const { conversationDetails, isPrivate } = this.host;
    const content = {
      ...this.draftFields(),
      htmlValue: this.page.html(),
      presetCopies: this.copies.preset,
      otherCopies: this.copies.others,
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
