import { WHATSAPP_URL } from "@/foundation/constants";

interface Sender {
  firstName?: string;
  lastName?: string;
}

/** What customers say first: they greet the agent whose phone shows the code. */
const greeting = ({ firstName = "", lastName = "" }: Sender) =>
  `Hi%20${encodeURIComponent(firstName)}%20${encodeURIComponent(lastName)}`;

/** The links that the codes hold, each for a number or an address of the shop. */
const LINKS = {
  // The two systems disagree on where the text of a message begins.
  ios: (number: string, text: string) => `sms:${number}&body=${text}`,
  android: (number: string, text: string) => `sms:${number}?body=${text}`,
  email: (address: string, text: string) => `mailto:${address}?subject=${text}&body=${text}`,
  whatsapp: (number: string, text: string) => `${WHATSAPP_URL}${number}?text=${text}`,
};

export type QrKind = keyof typeof LINKS;

/** Empty while there is nothing to write to. */
export function qrValue(kind: QrKind, to: string | undefined, agent: Sender): string {
  return to ? LINKS[kind](to, greeting(agent)) : "";
}
