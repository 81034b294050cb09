import { triggerHapticFeedback } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { Conversation } from "@/services/models/conversation";
import { messagesLeft } from "@/store/conversations/sendMessage";
import { setEditorBounds } from "@/store/screens/editorStatesSlice";
import { isForwardChannel, isMailChannel } from "../channels";
import type { Composer } from "../composer";
import { type ComposerFields, EMPTIED } from "../composerFields";
import type { ComposerHost } from "../composerHost";
import type { ComposerMessage } from "../composerMessage";
import type { Insertions } from "../inserts/insertions";
import { areTokensUnseen } from "../inserts/tokens";
import { addressOf, isMailAddressKept, saveAddress } from "../mailAddress";
import { isEmptyReply, type Outgoing, outgoingMessages } from "./outgoing";
import { lacksCopies, refusesChannel, tellMissingProperties, tellNotesOnly } from "./refusals";
import { hasMissingProperty, withDirections } from "./replyHtml";
import { closeReasons, untilSent } from "./untilSent";

export interface Rights {
  isSendMessageAllowed?: boolean;
  /** Who can give more. */
  ownerEmail?: string;
}

/**
 * What stood there when Send was pressed. The agent may go on to something else while it leaves, so the
 * host is that of then, too.
 */
interface Pressed {
  host: ComposerHost;
  fields: ComposerFields;
  html: string;
}

const DOUBLE_TAP_MS = 2000;
const NOT_SENT = "Your message was not sent. It waits in its conversation as a draft.";

/** Checks what stands in a composer and hands it to the host, once. */
export class Sender {
  private readonly composer: Composer;
  private readonly insertions: Insertions;
  /** Changes of address and subject that are on their way; each says whether it has arrived. */
  private readonly writes = new Set<Promise<boolean>>();
  /** As the service has it, or is about to. */
  private subject: string;
  /** Settles when every press on Send so far is done with. */
  private presses: Promise<unknown> = Promise.resolve();
  private sentAt = 0;

  constructor(composer: Composer, insertions: Insertions) {
    this.composer = composer;
    this.insertions = insertions;
    this.subject = composer.get().subject;
  }

  commitTo = (address: string): void => {
    const { get, set, host } = this.composer;
    if (isForwardChannel(host.currentChannel)) set({ forwardToEmail: address });
    else if (address !== get().emailTo) set({ emailTo: address });
    this.commitAddress();
  };

  /** The service writes to the address in its own record of the conversation. */
  private commitAddress(): void {
    const { composer } = this;
    const { host } = composer;
    const { conversationDetails: record, currentChannel, isNewConversation } = host;
    const { emailTo } = composer.get();
    const isReply = isMailChannel(currentChannel) && !isForwardChannel(currentChannel);
    if (isNewConversation || !isReply || !isMailAddressKept(record)) return;
    if (!emailTo || emailTo === (composer.comingAddress?.email ?? addressOf(record))) return;
    const coming = { email: emailTo };
    composer.comingAddress = coming;
    const settle = () => {
      if (composer.comingAddress === coming) composer.comingAddress = undefined;
    };
    this.write(() => saveAddress(record.id, emailTo), {
      done() {
        settle();
        host.setconversationDetails?.({ from: emailTo });
      },
      failed: settle,
    });
  }

  commitSubject = (): void => {
    const { host, get } = this.composer;
    const { subject } = get();
    const before = this.subject;
    if (host.isNewConversation || subject === before) return;
    this.subject = subject;
    this.write(() => Conversation.updateSubject(host.conversationDetails.id, subject), {
      done: () => host.setconversationDetails?.({ subject }),
      failed: () => {
        this.subject = before;
      },
    });
  };

  sendMessage = async (rights: Rights): Promise<void> => {
    await this.press(`send from page ${this.composer.get().pageKey}`, async () => {
      const { host, page, store, get } = this.composer;
      const fields = get();
      if (!page.isReady()) return;
      if (refusesChannel(host.conversationDetails, host.currentChannel, store.getState())) return;
      // Before the first `await`: what it writes waits for all presses so far, and would wait for this one.
      const hasArrived = this.haveArrived(host);
      const html = await page.read();
      if (html === undefined) return void renderErrorToast({ description: NOT_SENT });
      const pressed = { host, fields, html };
      if (!this.maySend(pressed, rights) || (await lacksCopies(host, fields))) return;
      // Now, not when it leaves: by then the agent may write the next one's subject, or choose a value.
      this.insertions.endKey();
      host.minimize();
      if (!(await hasArrived)) return;
      // A page that the system has made anew cannot tell what was sent from what was typed since.
      const isSamePage = page.current && get().pageKey === fields.pageKey;
      if (isSamePage) await this.handOver(pressed);
      // The agent believes that it was sent, and may have left.
      else renderErrorToast({ description: NOT_SENT });
    });
  };

  /** What stands in the composer stays there, with its files and quick actions. */
  async sendBeside({ mediaValue }: ComposerMessage): Promise<boolean> {
    const hasLeft = await this.press(
      `send beside page ${this.composer.get().pageKey}`,
      async () => {
        const { host, get } = this.composer;
        const fields = { ...get(), ...EMPTIED };
        if (!(await this.haveArrived(host)) || (await lacksCopies(host, fields))) return false;
        const html = withDirections(mediaValue);
        const [outgoing] = outgoingMessages(html, fields, host.currentChannel);
        if (!outgoing) return false;
        closeReasons();
        return host.sendConversationMessage(outgoing.message, outgoing.options);
      },
    );
    return hasLeft ?? false;
  }

  private press<Result>(name: string, task: () => Promise<Result>): Promise<Result | undefined> {
    const press = unlessRunning(name, task);
    this.presses = Promise.allSettled([this.presses, press]);
    return press;
  }

  /** One after the other, and behind what has been sent: that goes by the record of its press. */
  private write(request: () => Promise<unknown>, then: { done(): void; failed(): void }): void {
    const { id } = this.composer.host.conversationDetails;
    const write = Promise.all([this.presses, ...this.writes])
      .then(() => messagesLeft(id))
      .then(request)
      .then(
        () => true,
        () => false,
      );
    this.writes.add(write);
    void write.then((hasArrived) => {
      this.writes.delete(write);
      if (hasArrived) return then.done();
      then.failed();
      untilSent(renderErrorToast());
    });
  }

  /**
   * The service takes address and subject from its own record, so nothing is sent before they are
   * there, and nothing if they have failed. A note needs neither.
   */
  private async haveArrived({ isPrivate }: ComposerHost): Promise<boolean> {
    if (isPrivate) return true;
    this.commitAddress();
    this.commitSubject();
    if (!this.writes.size) return true;
    const { set } = this.composer;
    set({ isWaiting: true });
    const outcomes = await Promise.all(this.writes);
    set({ isWaiting: false });
    return outcomes.every(Boolean);
  }

  private maySend(
    { host, fields, html }: Pressed,
    { isSendMessageAllowed, ownerEmail }: Rights,
  ): boolean {
    if (hasMissingProperty(html)) {
      const source = { conversationDetails: host.conversationDetails, ...host.lastOrder };
      untilSent(
        tellMissingProperties(areTokensUnseen(html, this.composer.store.getState(), source)),
      );
      return false;
    }
    const isForward = isForwardChannel(host.currentChannel);
    // A forward needs no words, so only the clock tells it from the second half of a double tap.
    const mayBeEmpty = isForward && Date.now() - this.sentAt > DOUBLE_TAP_MS;
    if (isEmptyReply(html, fields) && !mayBeEmpty) return false;
    if (!isSendMessageAllowed && !host.isPrivate) {
      tellNotesOnly(this.composer.store, ownerEmail);
      return false;
    }
    return !isForward || fields.forwardToEmail !== "";
  }

  private async handOver({ host, fields, html }: Pressed): Promise<void> {
    const { composer } = this;
    const outgoing = outgoingMessages(html, fields, host.currentChannel);
    triggerHapticFeedback();
    if (!(await this.isQueued(host, outgoing))) return;
    this.sentAt = Date.now();
    closeReasons();
    composer.clear(fields, host.currentChannel);
    composer.store.dispatch(setEditorBounds({ top: 0 }));
  }

  private async isQueued(host: ComposerHost, outgoing: Outgoing[]): Promise<boolean> {
    const { page } = this.composer;
    // Creating a conversation takes a while. What is typed then would be cleared as if it were sent.
    if (host.isNewConversation) page.current?.enable(false);
    try {
      for (const { message, options } of outgoing) {
        if (!(await host.sendConversationMessage(message, options))) return false;
      }
      return true;
    } catch {
      untilSent(renderErrorToast());
      return false;
    } finally {
      if (host.isNewConversation) page.current?.enable(true);
    }
  }
}
