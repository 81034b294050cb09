import { STATIC_USER_INFO } from "@/foundation/constants";
import type { ChatItem } from "@/foundation/records/message";
import { colors, translucent } from "@/foundation/theme/tokens";

/** The colours of a bubble and of what stands on it. */
export interface Tone {
  fill: string;
  text: string;
  muted: string;
  line: string;
  /** Of the words that name a kind of message; without it they are muted. */
  tag?: string;
}

const onLight = { text: colors.text, muted: colors.icon, line: "rgba(0, 0, 0, 0.12)" };

export const tones = {
  agent: {
    fill: colors.brand,
    text: colors.textOnBrand,
    muted: translucent(colors.textOnBrand, 0.78),
    line: translucent(colors.textOnBrand, 0.3),
  },
  customer: { ...onLight, fill: colors.surfaceStrong },
  note: { ...onLight, fill: "#FFE3AD", tag: "#8A5A00" },
  draft: { ...onLight, fill: "#E0F0FF", tag: colors.brand },
  /** The body of a mail. */
  paper: { ...onLight, fill: colors.background },
} satisfies Record<string, Tone>;

export const isAgentSide = ({ user }: ChatItem): boolean => user._id === STATIC_USER_INFO._id;

/** As a program has written it, unlike what agents and chatting customers type. */
export const isCustomerMail = (item: ChatItem): boolean =>
  !!item.otherDetails?.htmlValue && !isAgentSide(item);

export const toneOfSide = (item: ChatItem): Tone =>
  isAgentSide(item) ? tones.agent : tones.customer;
