import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ConnectorRecord } from "@/foundation/records/workspace";
import type { EditorContent } from "@/store/editor/editorContent";
import type { EmbedElement } from "./inserts/embedPayload";
import { NO_QUICK_ACTIONS, type QueuedActions, queueQuickAction } from "./inserts/quickActions";
import { addressOf } from "./mailAddress";

/** What a draft keeps beside its text, channel and mode. */
export type DraftFields = Omit<
  EditorContent,
  | "conversationId"
  | "htmlValue"
  | "emailTo"
  | "recipient"
  | "currentChannel"
  | "isPrivate"
  | "presetCopies"
  | "otherCopies"
  | "forwardedCopies"
  | "updatedAt"
>;

/** All that goes into a message beside its text. */
export interface ComposerFields extends DraftFields {
  emailTo: string;
  forwardToEmail: string;
  subject: string;
  emailFrom: string;
  smsFrom?: string;
  brandFrom?: ConnectorRecord;
  /** Whether the review that is answered may be published. */
  publishReview: boolean;
}

type Emptied = QueuedActions & Pick<EditorContent, "attatchments" | "existingAttachmentURL">;

/** What leaves the composer with a message, as it is afterwards. */
export const EMPTIED: Emptied = {
  ...NO_QUICK_ACTIONS,
  attatchments: [],
  existingAttachmentURL: [],
};

/** The same for one that took a while to leave: what has been added since stays for the next. */
export function withoutSent(now: DraftFields, sent: DraftFields): Emptied {
  const newer = <Item>(items: Item[], gone: Item[]) => items.filter((item) => !gone.includes(item));
  const { changeInstaAssign, changeInstaPriority } = now;
  const isSameAssignee = changeInstaAssign === sent.changeInstaAssign;
  const isSamePriority = changeInstaPriority === sent.changeInstaPriority;
  return {
    changeInstaAssign: isSameAssignee ? EMPTIED.changeInstaAssign : changeInstaAssign,
    changeInstaPriority: isSamePriority ? EMPTIED.changeInstaPriority : changeInstaPriority,
    instaTags: newer(now.instaTags, sent.instaTags),
    httpTargets: newer(now.httpTargets, sent.httpTargets),
    isInstaClose: now.isInstaClose && !sent.isInstaClose,
    lastOrderActions: newer(now.lastOrderActions, sent.lastOrderActions),
    attatchments: newer(now.attatchments, sent.attatchments),
    existingAttachmentURL: newer(now.existingAttachmentURL, sent.existingAttachmentURL),
  };
}

export function firstFields(
  conversation: ConversationRecord,
  { emailTo, automaticBcc }: { emailTo?: string; automaticBcc: string[] },
): ComposerFields {
  return {
    ...EMPTIED,
    cc: [],
    bcc: automaticBcc,
    emailTo: emailTo || addressOf(conversation),
    // To nobody yet: what is forwarded is seldom for the customer.
    forwardToEmail: "",
    subject: conversation.subject ?? "",
    emailFrom: conversation.email ?? "",
    publishReview: false,
  };
}

export function draftFieldsOf(fields: DraftFields) {
  return {
    instaTags: fields.instaTags,
    cc: fields.cc,
    bcc: fields.bcc,
    forwardToEmail: fields.forwardToEmail ?? "",
    chosenSenders: fields.chosenSenders,
    attatchments: fields.attatchments,
    existingAttachmentURL: fields.existingAttachmentURL,
    changeInstaPriority: fields.changeInstaPriority,
    changeInstaAssign: fields.changeInstaAssign,
    isInstaClose: fields.isInstaClose,
    httpTargets: fields.httpTargets,
    lastOrderActions: fields.lastOrderActions,
  };
}

/** The fields with the files and the quick actions of the elements. Text is not theirs. */
export function withElements(fields: DraftFields, elements: EmbedElement[]): DraftFields {
  const result = draftFieldsOf(fields);
  for (const element of elements) {
    if (element.embedType === "attachmentURLS") {
      result.existingAttachmentURL = [...result.existingAttachmentURL, ...element.value];
    } else if (element.embedType === "files") {
      result.attatchments = [...result.attatchments, ...element.value];
    } else if (element.embedType !== "text") {
      Object.assign(result, queueQuickAction(result, element));
    }
  }
  return result;
}

export const htmlOf = (elements: EmbedElement[]) =>
  elements.map((element) => (element.embedType === "text" ? element.value : "")).join("");
