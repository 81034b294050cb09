/*
 * Works out what a mail bubble says about its mail: the sender's name, a short list of recipients,
 * and the labelled rows of the full header. The three functions are independent of each other and
 * keep no state. Missing addresses are expected throughout and lead to a fallback, an empty text
 * or a row left out.
 */
import { CONVERSATION_MESSAGE_TYPE_FORWARD, MESSAGE_FROM_CUSTOMER } from "@/foundation/constants";
import { formatTime } from "@/foundation/dates";
import { getSenderEmailBCC, getSenderEmailCC, getSenderEmailTo } from "@/foundation/messages";
import { nameFromEmail } from "@/foundation/people";
import type { ChatItem, TimelineMessage } from "@/foundation/records/message";

/** A mail that somebody else has written into the customer's conversation bears their own name. */
export function senderNameOf({ user, otherDetails, conversationDetails }: ChatItem): string {
  const { senderType, htmlValue, actualFromEmail, from } = otherDetails ?? {};
  const customer = conversationDetails?.creator?.email;
  // Without both addresses there is nothing to compare, so the item's own user name is shown, then
  // the address, then an empty text.
  if (senderType !== MESSAGE_FROM_CUSTOMER || !htmlValue || !actualFromEmail || !customer) {
    return user.name || actualFromEmail || "";
  }
  const isCustomer = actualFromEmail.toLowerCase() === customer.toLowerCase();
  return isCustomer ? (user.name ?? "") : from || actualFromEmail;
}

type Addresses = string[] | undefined | null;

/**
 * A null or missing list counts as empty. The order is to, cc, bcc, and an address that stands in
 * two lists is named twice.
 */
export function toEmailsString(to: Addresses, cc: Addresses, bcc: Addresses): string {
  return [to, cc, bcc]
    .flatMap((addresses) => addresses ?? [])
    .map(nameFromEmail)
    .join(", ");
}

export function headerFieldsOf(mail: TimelineMessage): { label: string; value: string }[] {
  const forwardedTo = mail.type === CONVERSATION_MESSAGE_TYPE_FORWARD && mail.forwardToEmail;
  // A value of false marks a row to be left out, while an empty text keeps its row. That is why
  // sender and date fall back to "" and stay.
  const fields: [string, string | false][] = [
    ["From: ", mail.actualFromEmail || mail.sendEmailFrom || ""],
    ["To: ", forwardedTo || getSenderEmailTo(mail)],
    ["CC: ", getSenderEmailCC(mail)],
    ["BCC: ", getSenderEmailBCC(mail)],
    ["Date: ", formatTime(mail.createdAt, "MMM D, h:mm a", "")],
  ];
  return fields.flatMap(([label, value]) => (value === false ? [] : { label, value }));
}
