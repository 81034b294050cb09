import { Media } from "../../answers.ts";
import { stored } from "../attachments.ts";
import {
  BROKEN,
  FORWARDED_CONFIRMATION,
  HOSTILE,
  NEWSLETTER,
  QUOTED_ANSWER,
  RIGHT_TO_LEFT,
} from "../mails.ts";
import { CALL_SHOWCASES } from "./calls.ts";
import { FILE_SHOWCASES } from "./files.ts";
import { FORM_SHOWCASES } from "./forms.ts";
import { ORDER_SHOWCASES, orderCard } from "./orders.ts";
import { mail, record, type Showcase, showcase } from "./showcase.ts";
import { SOCIAL_SHOWCASES } from "./social.ts";

/** Conversations that show what a timeline has to draw, by their numbers. All of them are open. */
export const SHOWCASES: Record<number, Showcase> = {
  ...SOCIAL_SHOWCASES,
  ...CALL_SHOWCASES,
  ...FILE_SHOWCASES,
  ...FORM_SHOWCASES,
  // The customer who has everything, and something to complain about.
  112: {
    ...showcase(
      "Order #{order}: a vase in pieces",
      ["My parcel came today. The throw is lovely, but one of the two vases is in pieces."],
      ["> Oh no, {name}! Could you send me a photo?"],
      ["Here are two.", { attachments: [stored("crack.jpg"), stored("box.jpg")] }],
      ["> Thank you. Would you like a new one, or your money back?"],
      ["The money back, please: one looks better on its own. And when does the bookcase come?"],
    ),
    tags: ["tag-damaged"],
    topic: "topic-refunds",
    urgent: true,
  },
  175: showcase(
    "Fwd: Your order is confirmed",
    ["My confirmation lists a lamp that I never ordered.", mail(FORWARDED_CONFIRMATION)],
    ["> I’m sorry about that, {name}. Shall I take it off?"],
    [
      "Two things, then",
      {
        ...mail(QUOTED_ANSWER),
        ccEmails: ["bartholomew@office.test", "carol@office.test"],
      },
    ],
  ),
  247: showcase(
    "Photos of the crack",
    [
      "Here are the photos, a video, the sound it makes when I tap it, and my receipt.",
      {
        attachments: [
          ...["crack.jpg", "box.jpg", "unboxing.mp4", "ringing.mp3", "receipt.pdf"].map((name) =>
            stored(name),
          ),
          stored("spoilt.mov", new Media("video/quicktime", "The rest never arrived.")),
        ],
      },
    ],
    ["> Thank you, a new one leaves tonight.", { attachments: [stored("receipt.pdf")] }],
    ["You are the best, thank you"],
  ),
  163: showcase(
    "Fwd: The autumn catalogue",
    ["Did you get my mail with the catalogue?"],
    ["> Not yet, {name}. Could you send it again?"],
    [
      "Are these prices still good?",
      {
        ...mail(NEWSLETTER.sent),
        s3ReferenceURL: stored("catalogue.html", new Media("text/html", NEWSLETTER.whole)),
      },
    ],
  ),
  299: showcase("أين طلبي؟", ["مرحبًا، طلبت مزهرية قبل أسبوع", mail(RIGHT_TO_LEFT)]),
  208: showcase("RE: RE: FW: rug", ["The rug is too small, not too big.", mail(BROKEN)]),
  172: showcase("Final warning", ["Your account will be closed today.", mail(HOSTILE)]),
  64: showcase(
    "",
    [
      "Topic",
      {
        mediaType: "scenario",
        mediaFormValue: [{ name: "topic", value: record(["My order", "It arrived damaged"]) }],
      },
    ],
    [
      "Form",
      {
        mediaType: "form",
        mediaFormValue: [
          { name: "Name", value: "Mateo", dataType: "text" },
          { name: "Delivered", value: record({ formattedValue: 1709640000000 }), dataType: "date" },
        ],
      },
    ],
    ["Order", orderCard()],
    ["Photo", { mediaType: "file", mediaValue: stored("crack.jpg") }],
    ["> This message was deleted", { isDeleted: true, deletedBy: "agent-ben" }],
    ["> Sorry about that! Which do you prefer?", { optionValue: "A new one, please" }],
    ["> You can follow it at https://tidewick.test/track", { attachments: [stored("box.jpg")] }],
    [
      "> Tag",
      {
        type: "bca",
        senderId: "operator",
        mediaValue: record({ actionName: "TAG_ADD_TO_COVERSATION", value: "Damaged" }),
      },
    ],
    ["Rating", { mediaType: "rating", mediaValue: "5" }],
    ["Wonderful, thanks!"],
  ),
  60: showcase(
    "",
    ["Is this one of yours?", { attachments: [stored("crack.jpg")] }],
    ["Reel", { fbDMData: { isUnsupported: true } }],
    ["> It is, that’s the Pebble vase. The second one doesn’t open for us, sorry!"],
  ),
  ...ORDER_SHOWCASES,
};

/** One open conversation of every channel has gone on for long. */
export const LONG_CONVERSATIONS = [223, 11, 279, 147, 239, 243, 35, 250, 170, 171, 187];
