import type { ReactNode } from "react";
import type { CopyRecipients } from "@/foundation/messages";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { PersonRecord } from "@/foundation/records/person";
import type { EditorContent } from "@/store/editor/editorContent";
import type { OrderReference } from "@/store/properties/creator";
import type { SendConversationMessage } from "./composerMessage";

/** What the screen around a composer owns, and how the composer asks it for a change. */
export interface ComposerHost {
  /** Of a new conversation, a record that stands in for it. */
  conversationDetails: ConversationRecord;
  /** What the composer has changed of it, once that is saved. */
  setconversationDetails?(fields: Partial<ConversationRecord>): void;
  isNewConversation?: boolean;
  sendConversationMessage: SendConversationMessage;
  /** Keeps a text elsewhere that must not join the one that comes back. */
  putAside?(content: EditorContent): void;
  /** The order whose values fill the tokens. */
  lastOrder?: OrderReference;
  /** Each change sends a new conversation's message. */
  sendState?: number;
  /** The first To address, in place of the conversation's. */
  emailTo?: string;
  /** Who gets a copy of a reply, until the agent says otherwise. */
  lastMessageEmails?: CopyRecipients;
  /** To whom a new conversation goes. */
  selectedItem?: Partial<PersonRecord> | null;
  setSelectedItem?(recipient: PersonRecord | null): void;
  /** Opens the inbox's sheet for a new customer. */
  handlePresentModalPress?(): void;

  currentChannel: string;
  setCurrentChannel(channel: string): void;
  isPrivate: boolean;
  setPrivateNote(): void;
  resetPrivateNote(): void;

  /** The editor then takes all the height that the composer is given. */
  isFull: boolean;
  expand(): void;
  minimize(): void;
  /** The editor's height otherwise. */
  minHeight: number;
  /** Another tab lies over the composer. */
  isCovered?: boolean;
  isFocused: boolean;
  setisFocused(isFocused: boolean): void;
  /** The editor itself takes the keys: not a dialog over it, whose keyboard expands the composer too. */
  setHasCaret?(hasCaret: boolean): void;
  /** Keeps the composer expanded while a tray stands in for the keyboard. */
  holdKeyboardHeight: boolean;
  setholdKeyboardHeight(holds: boolean): void;

  /** Opened from the bar, which stays. */
  isPlusTrayOpen: boolean;
  setisPlusTrayOpen(isOpen: boolean): void;
  /** Opened from the collapsed composer. */
  blurredPlusTrayOpen: boolean;
  setblurredPlusTrayOpen(isOpen: boolean): void;
  onClosePlusTrayModal(): void;

  isActionsTrayOpen: boolean;
  /** Opens the actions tray with that picker. */
  setactiveActionType(picker: "macro"): void;
  openTagsModal(): void;
  /** A host that closes popover or macro picker by itself clears `specialKeyData` with it. */
  openPopover(): void;
  closePopover(): void;
  /** Laid over the text. */
  popover?: ReactNode;
}
