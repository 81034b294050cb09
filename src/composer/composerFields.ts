import { isEmailInputValid } from "@/foundation/inputChecks";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ConnectorRecord } from "@/foundation/records/workspace";
import type { EditorContent } from "@/store/editor/editorContent";
import type { EmbedElement } from "./inserts/embedPayload";
import { NO_QUICK_ACTIONS, queueQuickAction } from "./inserts/quickActions";

/** What a draft keeps beside its text, channel and mode. */
export type DraftFields = Omit<
  EditorContent,
  | "htmlValue"
  | "emailTo"
  | "recipient"
  | "currentChannel"
  | "isPrivate"
  | "presetCopies"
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

/** What leaves the composer with a message, as it is afterwards. */
export const EMPTIED = { ...NO_QUICK_ACTIONS, attatchments: [], existingAttachmentURL: [] };

/** Other channels keep a number or a profile there. */
const ownAddress = ({ from = "" }: ConversationRecord) => (isEmailInputValid(from) ? from : "");

/** Whether a mail's new address belongs there too. It must not replace the number of an SMS. */
export const isMailAddressKept = ({ from }: ConversationRecord) => !from || isEmailInputValid(from);

/** Where a mail to the customer goes. */
export const addressOf = (conversation: ConversationRecord) =>
  ownAddress(conversation) || conversation.creator?.email || "";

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
