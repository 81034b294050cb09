import { triggerHapticFeedback } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { Conversation } from "@/services/models/conversation";
import { setEditorBounds } from "@/store/screens/editorStatesSlice";
import { isForwardChannel, isMailChannel } from "../channels";
import type { Composer } from "../composer";
import { addressOf, EMPTIED, isMailAddressKept } from "../composerFields";
import type { ComposerMessage } from "../composerMessage";
import type { Insertions } from "../inserts/insertions";
import { isEmptyReply, type Outgoing, outgoingMessages } from "./outgoing";
import { refusesChannel, tellMissingProperties, tellNotesOnly } from "./refusals";
import { hasMissingProperty } from "./replyHtml";
import { closeReasons, untilSent } from "./untilSent";

export interface Rights {
  isSendMessageAllowed?: boolean;
  /** Who can give more. */
  ownerEmail?: string;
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
  /** The same, where it has been written from here. */
  private address?: string;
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
    const { host, get } = this.composer;
    const { conversationDetails: record, currentChannel, isNewConversation } = host;
    const { emailTo } = get();
    const before = this.address;
    const isReply = isMailChannel(currentChannel) && !isForwardChannel(currentChannel);
    if (isNewConversation || !isReply || !isMailAddressKept(record)) return;
    if (!emailTo || emailTo === (before ?? addressOf(record))) return;
    this.address = emailTo;
    const change = { conversationId: record.id, key: "from", value: emailTo };
    this.write(Conversation.updateConversationProperty(change), {
      done: () => host.setconversationDetails?.((latest) => ({ ...latest, from: emailTo })),
      failed: () => {
        this.address = before;
      },
    });
  }

  commitSubject = (): void => {
    const { host, get } = this.composer;
    const { subject } = get();
    const before = this.subject;
    if (host.isNewConversation || subject === before) return;
    this.subject = subject;
    this.write(Conversation.updateSubject(host.conversationDetails.id, subject), {
      done: () => host.setconversationDetails?.((latest) => ({ ...latest, subject })),
      failed: () => {
        this.subject = before;
      },
    });
  };

  sendMessage = async (rights: Rights): Promise<void> => {
    await unlessRunning(`send from page ${this.composer.get().pageKey}`, async () => {
      if (!this.composer.page.isReady()) return;
      const { host, store } = this.composer;
      if (refusesChannel(host.conversationDetails, host.currentChannel, store.getState())) return;
      const html = await this.finalHtml();
      if (html !== undefined && this.maySend(html, rights)) await this.handOver(html);
    });
  };

  /** What stands in the composer stays there, with its files and quick actions. */
  async sendBeside({ mediaValue, plainText }: ComposerMessage): Promise<boolean> {
    const hasLeft = await unlessRunning(
      `send beside page ${this.composer.get().pageKey}`,
      async () => {
        if (!(await this.haveArrived())) return false;
        const { host, get } = this.composer;
        const fields = { ...get(), ...EMPTIED };
        const [outgoing] = outgoingMessages(mediaValue, fields, host.currentChannel);
        if (!outgoing) return false;
        closeReasons();
        return host.sendConversationMessage({ ...outgoing.message, plainText }, outgoing.options);
      },
    );
    return hasLeft ?? false;
  }

  private write(request: Promise<unknown>, then: { done(): void; failed(): void }): void {
    const write = request.then(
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
   * there, and nothing if they have failed.
   */
  private async haveArrived(): Promise<boolean> {
    this.commitAddress();
    this.commitSubject();
    return (await Promise.all(this.writes)).every(Boolean);
  }

  /** From the page itself, whose last report may be under way. */
  private async finalHtml(): Promise<string | undefined> {
    if (!(await this.haveArrived())) return undefined;
    const page = this.composer.page.current;
    // The agent has left meanwhile, believing that it was sent.
    if (!page) renderErrorToast({ description: NOT_SENT });
    return page?.getHtml();
  }

  private maySend(html: string, { isSendMessageAllowed, ownerEmail }: Rights): boolean {
    const { host } = this.composer;
    const fields = this.composer.get();
    if (hasMissingProperty(html)) {
      untilSent(tellMissingProperties());
      return false;
    }
    const isForward = isForwardChannel(host.currentChannel);
    // A forward needs no words, so only the clock tells it from the second half of a double tap.
    const mayBeEmpty = isForward && Date.now() - this.sentAt > DOUBLE_TAP_MS;
    if (isEmptyReply(html, fields) && !mayBeEmpty) return false;
    if (!isSendMessageAllowed && !host.isPrivate) {
      tellNotesOnly(ownerEmail);
      return false;
    }
    return !isForward || fields.forwardToEmail !== "";
  }

  private async handOver(html: string): Promise<void> {
    const { composer } = this;
    const outgoing = outgoingMessages(html, composer.get(), composer.host.currentChannel);
    triggerHapticFeedback();
    this.insertions.endKey();
    if (!(await this.isQueued(outgoing))) return;
    this.sentAt = Date.now();
    closeReasons();
    composer.clear();
    composer.store.dispatch(setEditorBounds({ top: 0 }));
  }

  private async isQueued(outgoing: Outgoing[]): Promise<boolean> {
    const { host, page } = this.composer;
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
