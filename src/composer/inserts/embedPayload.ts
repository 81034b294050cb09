import { parseJson } from "@/foundation/json";
import type { CopyRecipients } from "@/foundation/messages";
import type { DeviceFile } from "@/platform/upload";
import { insertEmbed } from "@/store/conversations/conversationsSlice";
import type { ChosenSenders } from "@/store/editor/editorContent";
import type { Mention } from "../composerMessage";
import type { QuickActionPayload } from "./quickActions";

/** What a macro or a draft is made of. */
export type EmbedElement =
  /** HTML. */
  | { embedType: "text"; value: string }
  /** Keys of stored files. */
  | { embedType: "attachmentURLS"; value: string[] }
  /** Not uploaded yet. */
  | { embedType: "files"; value: DeviceFile[] }
  | QuickActionPayload;

/** To whom a draft or a sent message was written. */
export interface Addressees extends Partial<CopyRecipients> {
  /** A private note has none. */
  channel?: string;
  forwardToEmail?: string;
  /** From where a sent mail has left, or a draft is to leave. */
  senders?: ChosenSenders;
}

/** A token of a property that has no value for this customer. */
export interface PropertyPayload {
  embedType: "property";
  type?: string;
  propertyName: string;
  propertyCategory: "person" | "order";
  displayName?: string;
  showError: boolean;
}

export interface MentionPayload extends Mention {
  embedType: "mention";
  label: string;
  type: string;
}

/** Something that the rest of the app puts into a composer. */
export type EmbedPayload =
  | EmbedElement
  | PropertyPayload
  | MentionPayload
  | { embedType: "macro"; value: EmbedElement[] }
  | { embedType: "draft"; value: EmbedElement[]; addressees?: Addressees }
  /** Takes out the search behind the active key, which stays active. */
  | { embedType: "clearsearch" }
  /** The search of a macro picker in which nothing was chosen. Behind a typed key it stays, as text. */
  | { embedType: "keepsearch"; value: string };

/** A payload as it waits in the store. Only the composer of that conversation takes it. */
export type AddressedPayload = EmbedPayload & { conversationId: string };

/** The action that hands a payload to the composer of a conversation. */
export const insertInComposer = (conversationId: string, payload: EmbedPayload) =>
  insertEmbed(JSON.stringify({ ...payload, conversationId } satisfies AddressedPayload));

/** Property tokens, mentions, quick actions and macros. */
export const SPECIAL_KEYS = ["%", "@", "/", "#"] as const;

/** The special key that the agent has typed, as popover and macro picker read it from the store. */
export interface SpecialKeyData {
  keyType: (typeof SPECIAL_KEYS)[number];
  isKeyActive: boolean;
  /** What stands behind the key. */
  searchQuery: string;
  /** The position just after the key. */
  index: number;
}

/** Not typed is the key of the macro button, of which nothing stands in the text. */
type PublishedKey = SpecialKeyData & { isTyped: boolean };

export const readSpecialKey = (specialKeyData: string) =>
  specialKeyData ? (parseJson(specialKeyData) as PublishedKey | undefined) : undefined;
