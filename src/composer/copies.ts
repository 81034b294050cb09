import type { CopyRecipients } from "@/foundation/messages";
import { automaticBcc } from "@/store/editor/drafts";
import type { EditorContent } from "@/store/editor/editorContent";
import { isForwardChannel, NOTE_CHANNEL } from "./channels";
import type { Composer } from "./composer";
import type { ComposerFields } from "./composerFields";
import type { ComposerHost } from "./composerHost";

/** Who gets a copy: whom the last message brings, and what the agent makes of that. */
export class Copies {
  /** Those that the last message has brought. Without any, the lists hold the next ones already. */
  preset?: CopyRecipients;
  /** Those of a forward that has left: the next one has them too, but no reply to the customer. */
  forwarded?: CopyRecipients;
  private readonly composer: Composer;

  constructor(composer: Composer, saved?: EditorContent) {
    this.composer = composer;
    this.preset = saved ? saved.presetCopies : { ccEmails: [], bccEmails: this.automaticBcc() };
    this.forwarded = saved?.forwardedCopies;
  }

  follow(host: ComposerHost, before: ComposerHost): void {
    const { currentChannel, lastMessageEmails, isNewConversation } = host;
    // Those of the message behind it wait: the agent may only want to look.
    if (currentChannel === NOTE_CHANNEL) return;
    // The first host does not know yet on which channel its draft was left.
    if (host !== before) this.dropForwarded();
    if (lastMessageEmails && !isNewConversation) this.takeOver(lastMessageEmails);
  }

  /** A message has left, and its copies stay for the next one. */
  keep({ cc: ccEmails, bcc: bccEmails }: ComposerFields, channel: string): void {
    if (!isForwardChannel(channel)) return;
    this.forwarded = { ccEmails, bccEmails };
    // The agent may have gone back to the customer while it left.
    if (this.composer.host.currentChannel !== NOTE_CHANNEL) this.dropForwarded();
  }

  /** For a text that has nothing to do with the last one. */
  startAnew(): void {
    this.forwarded = undefined;
    this.setLists([], this.automaticBcc());
  }

  /** Those of a message that comes back take the place of the preset. */
  bringBack({ ccEmails, bccEmails }: CopyRecipients): void {
    const { preset } = this;
    const { cc, bcc } = this.composer.get();
    this.preset = undefined;
    this.setLists(
      withReturned(cc, preset?.ccEmails, ccEmails),
      withReturned(bcc, preset?.bccEmails, bccEmails),
    );
  }

  private takeOver(ofReply: CopyRecipients): void {
    const before = this.preset;
    const { cc, bcc } = this.composer.get();
    // What is forwarded is not for the customer's side. Only what the agent has removed stays known.
    const { ccEmails, bccEmails } = isForwardChannel(this.composer.host.currentChannel)
      ? removedCopies({ cc, bcc }, before)
      : ofReply;
    const next = { ccEmails, bccEmails: [...new Set([...bccEmails, ...this.automaticBcc()])] };
    if (isSameJson(next, before)) return;
    this.preset = next;
    if (before) {
      this.setLists(
        withPreset(cc, before.ccEmails, next.ccEmails),
        withPreset(bcc, before.bccEmails, next.bccEmails),
      );
    }
  }

  private dropForwarded(): void {
    if (!this.forwarded || isForwardChannel(this.composer.host.currentChannel)) return;
    const { ccEmails, bccEmails } = this.forwarded;
    this.forwarded = undefined;
    const { cc, bcc } = this.composer.get();
    this.setLists(without(cc, ccEmails), without(bcc, without(bccEmails, this.automaticBcc())));
  }

  private setLists(cc: string[], bcc: string[]): void {
    const before = this.composer.get();
    if (isSameJson([cc, bcc], [before.cc, before.bcc])) return;
    this.composer.set({ cc, bcc, copiesKey: before.copiesKey + 1 });
  }

  private automaticBcc(): string[] {
    return automaticBcc(this.composer.store.getState());
  }
}

const isSameJson = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const without = (addresses: string[], others: string[]) =>
  addresses.filter((address) => !others.includes(address));

/** Exchanges the copies of a preset. What the agent has added or removed stays so. */
function withPreset(copies: string[], before: string[], next: string[]): string[] {
  const removed = without(before, copies);
  return [...new Set([...without(next, removed), ...without(copies, before)])];
}

/** Those of a preset that the agent has taken out. */
const removedCopies = (
  { cc, bcc }: { cc: string[]; bcc: string[] },
  { ccEmails, bccEmails }: CopyRecipients = { ccEmails: [], bccEmails: [] },
): CopyRecipients => ({ ccEmails: without(ccEmails, cc), bccEmails: without(bccEmails, bcc) });

/** Those of a message that comes back take the place of a preset. */
const withReturned = (copies: string[], preset: string[] = [], returned: string[]) => [
  ...new Set([...returned, ...without(copies, preset)]),
];
