import type { CopyRecipients } from "@/foundation/messages";
import { automaticBcc } from "@/store/editor/drafts";
import type { CopyLists, EditorContent } from "@/store/editor/editorContent";
import { isForwardChannel, NOTE_CHANNEL } from "./channels";
import type { Composer } from "./composer";
import type { ComposerFields } from "./composerFields";
import type { ComposerHost } from "./composerHost";

const NOBODY: CopyRecipients = { ccEmails: [], bccEmails: [] };

/**
 * Who gets a copy: whom the last message brings, and what the agent makes of that. A forward is not for the
 * customer's side: it has copies of its own, and the reply's wait until the agent is back.
 */
export class Copies {
  /** Those that came by themselves. Without any, the lists hold the next ones already. */
  preset?: CopyRecipients;
  /** Those of the reply while a forward is written, and of the forward otherwise. */
  others: CopyLists;
  /** Those of a forward that has left: the next one has them too, unless the customer is answered first. */
  forwarded?: CopyRecipients;
  private readonly composer: Composer;
  private areOfForward: boolean;

  constructor(composer: Composer, saved?: EditorContent) {
    this.composer = composer;
    const first = this.first();
    this.preset = saved ? saved.presetCopies : first.preset;
    this.others = saved?.otherCopies ?? first;
    this.forwarded = saved?.forwardedCopies;
    this.areOfForward = isForwardChannel(saved?.currentChannel ?? composer.host.currentChannel);
  }

  follow(host: ComposerHost, before: ComposerHost): void {
    const { currentChannel, lastMessageEmails, isNewConversation } = host;
    this.turnTo(currentChannel);
    // Those of the message behind a note wait: the agent may only want to look.
    if (currentChannel === NOTE_CHANNEL) return;
    // The first host does not know yet on which channel its draft was left.
    if (host !== before && !this.areOfForward) this.dropForwarded();
    const brought = this.areOfForward ? NOBODY : lastMessageEmails;
    if (brought && !isNewConversation) this.takeOver(brought);
  }

  /** A message has left, and its copies stay for the next one. */
  keep({ cc: ccEmails, bcc: bccEmails }: ComposerFields, channel: string): void {
    if (isForwardChannel(channel)) this.forwarded = { ccEmails, bccEmails };
  }

  /** For a text that has nothing to do with the last one. */
  startAnew(): void {
    this.forwarded = undefined;
    this.others = this.first();
    this.preset = this.others.preset;
    this.setLists(this.others.cc, this.others.bcc);
  }

  /** Those of a message that comes back take the place of the preset. */
  bringBack({ ccEmails, bccEmails }: CopyRecipients, channel = NOTE_CHANNEL): void {
    this.turnTo(channel);
    // Those of a forward that has left are not for this one, either.
    const preset = (this.areOfForward && this.forwarded) || this.preset;
    if (this.areOfForward) this.forwarded = undefined;
    const { cc, bcc } = this.composer.get();
    this.preset = undefined;
    this.setLists(
      withReturned(cc, preset?.ccEmails, ccEmails),
      withReturned(bcc, preset?.bccEmails, bccEmails),
    );
  }

  private turnTo(channel: string): void {
    if (isForwardChannel(channel) === this.areOfForward) return;
    // What is still being typed belongs to the mail that the agent leaves.
    this.composer.copyFields.current?.commit();
    const { preset, others } = this;
    const { cc, bcc } = this.composer.get();
    this.areOfForward = !this.areOfForward;
    this.others = { cc, bcc, preset };
    this.preset = others.preset;
    this.setLists(others.cc, others.bcc);
  }

  private takeOver({ ccEmails, bccEmails }: CopyRecipients): void {
    const before = this.preset;
    const next = { ccEmails, bccEmails: [...new Set([...bccEmails, ...this.automaticBcc()])] };
    if (isSameJson(next, before)) return;
    this.preset = next;
    if (!before) return;
    const { cc, bcc } = this.composer.get();
    this.setLists(
      withPreset(cc, before.ccEmails, next.ccEmails),
      withPreset(bcc, before.bccEmails, next.bccEmails),
    );
  }

  /** A later forward is for somebody else, and its copies may be out of sight. */
  private dropForwarded(): void {
    if (!this.forwarded) return;
    const { ccEmails, bccEmails } = this.forwarded;
    this.forwarded = undefined;
    const { cc, bcc } = this.others;
    const typedBcc = without(bccEmails, this.automaticBcc());
    this.others = { ...this.others, cc: without(cc, ccEmails), bcc: without(bcc, typedBcc) };
  }

  private first(): CopyLists {
    const bcc = this.automaticBcc();
    return { cc: [], bcc, preset: { ccEmails: [], bccEmails: bcc } };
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

/** Those of a message that comes back take the place of a preset. */
const withReturned = (copies: string[], preset: string[] = [], returned: string[]) => [
  ...new Set([...returned, ...without(copies, preset)]),
];
