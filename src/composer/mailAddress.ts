import { CONVERSATION_TYPE_EMAIL } from "@/foundation/constants";
import { isEmailInputValid } from "@/foundation/inputChecks";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { Conversation } from "@/services/models/conversation";
import { isMailChannel } from "./channels";
import type { ComposerMessage } from "./composerMessage";

// To whom a mail to the customer goes. The service writes to the address in its own record of the
// conversation, which it calls `from`. Other channels keep a number or a profile there: then it takes the
// address that the message names as its `creatorEmail`.

type Addressed = Pick<ConversationRecord, "from" | "creator">;

const customersOwn = ({ creator }: Addressed) => creator?.email ?? "";

/** Whether the record has a place for it. An address must not replace the number of an SMS. */
export const isMailAddressKept = ({ from }: Addressed) => !from || isEmailInputValid(from);

export const addressOf = (record: Addressed) =>
  (isMailAddressKept(record) && record.from) || customersOwn(record);

/** Nobody else changes it there. Once it has arrived, the caller's copy of the record takes it over. */
export const saveAddress = (conversationId: string, value: string) =>
  Conversation.updateConversationProperty({ conversationId, key: "from", value });

/**
 * Where a mail in the making goes after a change of its record: the customer's address may change, and
 * the conversation go to another customer. One that the agent has typed stays.
 */
export function addressAfter(
  { emailTo, isNewConversation }: { emailTo: string; isNewConversation?: boolean },
  before: Addressed,
  record: Addressed,
): string {
  const [last, email] = [customersOwn(before), customersOwn(record)];
  const isTheirs = isNewConversation || !emailTo || emailTo === last;
  // Also where the record itself still has the old one.
  if (isTheirs && email !== last) return email || addressOf(record);
  return emailTo === addressOf(before) ? addressOf(record) : emailTo;
}

type Recipients = Pick<ComposerMessage, "currentConversationChannel" | "actualToEmails">;

/** What a message says of its address. */
export function namedAddress(record: Addressed, message: Recipients) {
  const address = message.actualToEmails?.[0];
  const isNeeded =
    message.currentConversationChannel === CONVERSATION_TYPE_EMAIL && !isMailAddressKept(record);
  return {
    creatorEmail: (isNeeded && address) || record.creator?.email,
    /** To the customer's own address of that time, not to a typed one. */
    isToCustomer: address === record.creator?.email,
  };
}

type Sent = Recipients & Partial<ReturnType<typeof namedAddress>> & { forwardToEmail?: string };

/** Whether a message that did not leave would go to the same address now. `typed` stands in the composer. */
export function isStillAddressed(record: Addressed, sent: Sent, typed?: string): boolean {
  if (!isMailChannel(sent.currentConversationChannel ?? "") || !sent.actualToEmails) return true;
  const [address] = sent.actualToEmails;
  if (isMailAddressKept(record)) return address === (typed ?? addressOf(record));
  const isOld = sent.isToCustomer && address !== record.creator?.email;
  return address === sent.creatorEmail && !isOld;
}

/**
 * Where a mail goes that comes back to the composer: it may have been taken back for the customer's old
 * address. Without any, a composer takes that of its customer.
 */
export const returningAddress = (record: Addressed | undefined, sent: Sent) =>
  sent.isToCustomer && !sent.forwardToEmail ? record?.creator?.email : sent.actualToEmails?.[0];
