import type { ConversationMessage } from "@/foundation/records/message";
import type { ConnectorRecord } from "@/foundation/records/workspace";
import type { DeviceFile } from "@/platform/upload";
import type { EditorContent } from "@/store/editor/editorContent";

/** What an agent has written, as the composer hands it to its host. */
export interface ComposerMessage {
  /** HTML. */
  mediaValue: string;
  mediaType: string;
  /** To be uploaded. */
  attachments: DeviceFile[];
  createdAt: number;
  currentConversationChannel?: string;
  plainText?: string;
  ccEmails?: string[];
  bccEmails?: string[];
  actualToEmails?: string[];
  mediaFormValue?: null;
  yotpoData?: ConversationMessage["yotpoData"] | null;
  facebookCommentData?: null;
  /** Of a call log, a forward or a bot message; a reply has none. */
  type?: string;
  callSubject?: string;
  forwardToEmail?: string;
}

/** An agent or a team, picked with "@". */
export interface Mention {
  id: string;
  name?: string;
  actualName?: string;
  email?: string;
}

/** The quick actions that run after a message. */
export interface InstaActions {
  priority: EditorContent["changeInstaPriority"] | null;
  assign: EditorContent["changeInstaAssign"] | null;
  tags: EditorContent["instaTags"];
  lastOrderActions: EditorContent["lastOrderActions"];
  isInstaClose: boolean;
  httpTargets: EditorContent["httpTargets"];
}

export interface ComposerSendOptions {
  mentions: Mention[];
  instaActions: InstaActions;
  /** Keys of files that are stored already. */
  attatchmentsFromMacros: string[];
  /** The sender's address, or the number of an SMS. */
  emailFrom?: string;
  subject: string;
  brandFrom?: ConnectorRecord;
}

/**
 * Hands a message to the host. It answers as soon as the message is queued, whatever it still does
 * then, or with false where it has told the agent why not. The composer keeps its content until then.
 */
export type SendConversationMessage = (
  message: ComposerMessage,
  options: ComposerSendOptions,
) => Promise<boolean>;
