import { CONVERSATION_MESSAGE_TYPE_FORWARD } from "@/foundation/constants";
import { isBlank } from "@/foundation/html/plainText";
import type { CopyRecipients } from "@/foundation/messages";
import type { CreatorRecord } from "@/foundation/records/conversation";
import type { DeviceFile } from "@/platform/upload";

/** From where the agent wants a message to leave. */
export interface ChosenSenders {
  /** An address. */
  mailbox?: string;
  number?: string;
  /** The store's brand and its connection. */
  store?: string;
}

/** Who gets a copy, and who of them came by themselves: the others are the agent's own. */
export interface CopyLists {
  cc: string[];
  bcc: string[];
  preset?: CopyRecipients;
}

/** What stands in the reply editor of a conversation. */
export interface EditorContent {
  /** Where it belongs. Its key is another where it has made room for another text, or its conversation was merged. */
  conversationId: string;
  htmlValue: string;
  instaTags: { tagId: string; label?: string }[];
  cc: string[];
  bcc: string[];
  /** Those of `cc` and `bcc` that the last message has brought. The others are the agent's own. */
  presetCopies?: CopyRecipients;
  /** A reply's while a forward is written, and a forward's otherwise: neither has those of the other. */
  otherCopies?: CopyLists;
  /** Those of a forward that has left. No forward after the next reply has them. */
  forwardedCopies?: CopyRecipients;
  /** To whom a mail goes, where the conversation's record has no place for it. */
  emailTo?: string;
  /** To whom a forward goes. */
  forwardToEmail?: string;
  /** In place of the mailbox or number that the customer wrote to. */
  chosenSenders?: ChosenSenders;
  /** Picked on the device and not yet uploaded. */
  attatchments: DeviceFile[];
  /** Keys of files that are stored already. */
  existingAttachmentURL: string[];
  changeInstaPriority: { isActive: boolean; value?: string };
  changeInstaAssign: {
    isActive: boolean;
    id?: string;
    name?: string;
    actualName?: string;
    email?: string;
  };
  isInstaClose: boolean;
  httpTargets: { id: string; title?: string }[];
  lastOrderActions: { id: string; label?: string }[];
  /** Only of a conversation that is yet to begin. */
  subject?: string;
  /** Likewise. Without one, its copies are for nobody either. */
  recipient?: CreatorRecord;
  currentChannel: string;
  /** A private note, not a reply. */
  isPrivate: boolean;
  /** Milliseconds since the epoch. */
  updatedAt: number;
}

/** For stored texts: an older version named the conversation only where that was not the key. */
export function nameConversations(saved: Record<string, Record<string, EditorContent>>): void {
  for (const drafts of Object.values(saved)) {
    for (const [key, draft] of Object.entries(drafts)) {
      drafts[key] = { ...draft, conversationId: draft.conversationId ?? key };
    }
  }
}

/** What can become a draft. Quick actions alone cannot. */
export const hasTextOrFiles = (content: EditorContent) =>
  !isBlank(content.htmlValue) ||
  content.attatchments.length + content.existingAttachmentURL.length > 0;

type Readers = Pick<EditorContent, "currentChannel" | "isPrivate">;

/** Others never join: a note is for colleagues, and each forward for somebody else. */
export const areForSameEyes = (one: Readers, other: Readers) =>
  one.isPrivate
    ? other.isPrivate
    : !other.isPrivate &&
      ![one, other].some((text) => text.currentChannel === CONVERSATION_MESSAGE_TYPE_FORWARD);

/** What the service's drafts have no fields for. */
export type DraftExtras = Partial<
  Pick<EditorContent, "chosenSenders" | "httpTargets" | "lastOrderActions">
>;

export function extrasOf(content: EditorContent): DraftExtras | undefined {
  const { chosenSenders, httpTargets, lastOrderActions } = content;
  if (!chosenSenders && httpTargets.length + lastOrderActions.length === 0) return undefined;
  return { chosenSenders, httpTargets, lastOrderActions };
}

export function isSameContent(one: EditorContent | undefined, other: EditorContent): boolean {
  const textOf = (content: object) =>
    // A merge on the way changes where it belongs, and not what it says.
    JSON.stringify({ ...content, updatedAt: 0, conversationId: undefined });
  return one !== undefined && textOf(one) === textOf(other);
}

/** The quick actions that a draft keeps. */
export function instaActionsOf(content: EditorContent): { action: string; value?: object }[] {
  const { changeInstaAssign, changeInstaPriority, instaTags, isInstaClose } = content;
  const { id, name, actualName = name, email } = changeInstaAssign;
  const { value } = changeInstaPriority;
  const assign = { id, actualName, canBeAssignedToConversations: true, email };
  return [
    ...(changeInstaAssign.isActive ? [{ action: "/assign", value: assign }] : []),
    ...(changeInstaPriority.isActive
      ? [{ action: "/priority", value: { id: value, label: value } }]
      : []),
    ...instaTags.map(({ tagId, label }) => ({ action: "/tag", value: { tagId, label } })),
    ...(isInstaClose ? [{ action: "/close" }] : []),
  ];
}
