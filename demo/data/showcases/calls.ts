/*
 * Builds the telephone part of the timeline: missed and answered calls in both directions, and
 * calls that agents have logged by hand. The constants are partial messages that get spread into
 * one another, so the order of the spreads decides which value wins. The result is keyed by
 * conversation number and merged into SHOWCASES.
 */
import { Media } from "../../answers.ts";
import { stored } from "../attachments.ts";
import { answeredCall, missedCall } from "../calls.ts";
import { type Fields, type Showcase, showcase } from "./showcase.ts";

const rawDigits = "+15552550125";
const incoming = { direction: "inbound", rawDigits };
const outgoing = { direction: "outbound", rawDigits };
/**
 * Spread after the call's own fields, so that this sender replaces whatever the call helper may
 * have set.
 */
const ofCustomer: Fields = { senderType: "customer" };
/**
 * Logged calls have no callInfo. Entries that need files spread this first and then put their own
 * attachments over the empty list.
 */
const log: Fields = { type: "logACall", callInfo: undefined, attachments: [] };

export const CALL_SHOWCASES: Record<number, Showcase> = {
  25: showcase(
    "",
    ["Missed call", { ...missedCall(incoming), ...ofCustomer }],
    ["Outgoing call", missedCall(outgoing)],
    [
      "Incoming call",
      {
        ...answeredCall(
          { ...incoming, comments: ["The parcel is a week late.", "Ring back <b>after</b> five."] },
          75,
        ),
        ...ofCustomer,
      },
    ],
    ["Outgoing call", answeredCall(outgoing, 185)],
    ["This message was deleted", { ...log, isDeleted: true, deletedBy: "agent-ben" }],
    [
      "Told {name} that the courier comes tomorrow.",
      {
        ...log,
        attachments: ["box.jpg", "ringing.mp3", "receipt.pdf"].map((name) => stored(name)),
      },
    ],
  ),
  // What the telephone service has got wrong.
  264: showcase(
    "",
    ["Call", { callInfo: undefined, attachments: [] }],
    ["Call", { callInfo: { direction: "inbound" }, attachments: [stored("ringing.mp3")] }],
    [
      "Incoming call",
      {
        ...answeredCall({ ...incoming, comments: ["The line went dead."] }, 3725),
        ...ofCustomer,
        attachments: [stored("cut-off.mp3", new Media("audio/mpeg", "The rest never arrived."))],
      },
    ],
    ["Will try again tomorrow.", log],
  ),
};
