/*
 * Builds macro records for the demo shops from short step tuples and HTML snippets with
 * placeholders. Most are made once, at load, and lie in one list that the shops share; a last one
 * is made per call from a shop's settings. Steps become replies in macro(), and withFiles() then
 * copies a record to add files. Records of another shape are written out in full.
 */
import type { MacroAction, MacroRecord } from "../../src/foundation/records/macro";
import { stored } from "./attachments.ts";
import type { ShopSettings } from "./settings.ts";

/**
 * The label doubles as the visible text, as in %First Name% for firstName. Arguments go in
 * unescaped, so none may hold a double quote.
 */
export const property = (category: string, name: string, label: string) =>
  `<vm-prop data-property-name="${name}" data-type="text" data-property-category="${category}" data-property-display-name="${label}">%${label}%</vm-prop>`;
const firstName = property("person", "firstName", "First Name");
const orderNumber = property("order", "orderNumber", "Order Number");

type Step = [text: string, ...actions: MacroAction[]];

/**
 * Here a tuple's text and actions part ways: a step of text alone gets an empty actionList. The
 * one tab goes to all steps, so a macro that mixes reply and note has to be written out.
 */
const macro = (id: string, name: string, tab: "reply" | "note", ...steps: Step[]): MacroRecord => ({
  id: `macro-${id}`,
  name,
  createdAt: "2025-02-03T09:00:00.000Z",
  replies: steps.map(([value, ...actionList]) => ({
    value,
    tab,
    attachmentsPath: [],
    attachments: [],
    actionList,
  })),
});
const addTag = (tagId: string, label: string) => ({ action: "/tag", value: { tagId, label } });

/**
 * Puts the same files on each reply of a copy; the given record stays as it was.
 */
const withFiles = (record: MacroRecord, ...names: string[]): MacroRecord => ({
  ...record,
  replies: record.replies?.map((reply) => ({
    ...reply,
    attachmentsPath: names.map((name) => stored(name)),
  })),
});

export const REVIEW = macro(
  "review",
  "Ask for a review, then remind",
  "reply",
  [`<p>Hi ${firstName}, how do you like it so far?</p>`],
  [`<p>Hi ${firstName}, a short review would mean a lot to us.</p>`],
);

const file = (name: string) => ({ attachmentsPath: [stored(name)], attachments: [{ name }] });

/**
 * The closing note has neither attachment fields nor an actionList, so code that reads replies
 * must allow for their absence.
 */
const FOLLOW_UP: MacroRecord = {
  id: "macro-follow-up",
  name: "  Waiting for photos, follow up ",
  createdAt: "2025-02-03T09:00:00.000Z",
  replies: [
    {
      value: `<p>Hi ${firstName} 👋</p><p>could you send us a photo of order #${orderNumber}, like this one?</p>`,
      tab: "reply",
      ...file("box.jpg"),
    },
    {
      value: `<p>Hi ${firstName}, we still need that photo. Your receipt is attached.</p>`,
      tab: "reply",
      ...file("receipt.pdf"),
    },
    { value: `<p>No photo came. Please give ${firstName} a call.</p>`, tab: "note" },
  ],
};

/** From before macros had replies. */
const OPENING_HOURS: MacroRecord = {
  id: "macro-hours",
  name: "opening hours",
  createdAt: "2021-06-14T09:00:00.000Z",
  actions: [{ payload: "<p>We are here from Monday to Friday, 9 am to 5 pm.</p>" }],
  actionList: [{ action: "/priority", value: "LOW" }],
};

const MACROS = [
  macro("greeting", "Hello and thanks", "reply", [
    `<p>Hi ${firstName},</p><p>thank you for writing to us!</p>`,
  ]),
  macro("tracking", "Order is on its way", "reply", [
    `<p>Hi ${firstName},</p><p>your order #${orderNumber} has left our warehouse. ${property("order", "orderShippingSummary", "Shipping Summary")}</p>`,
    addTag("tag-where", "Where is my order"),
  ]),
  macro("damaged", "Damaged: ask for photos", "reply", [
    `<p>Oh no, ${firstName}, we are sorry!</p><p>Could you send us a photo of the damage and one of the label?</p>`,
    addTag("tag-damaged", "Damaged"),
    { action: "/priority", value: "HIGH" },
  ]),
  withFiles(
    macro("return", "Return: how to pack it", "reply", [
      `<p>Hi ${firstName},</p><p>please pack order #${orderNumber} as in the photo, with the receipt.</p>`,
      addTag("tag-return", "Return"),
    ]),
    "box.jpg",
    "receipt.pdf",
  ),
  macro("solved", "Solved, say goodbye", "reply", [
    `<p>Happy to help, ${firstName}. Have a lovely day!</p>`,
    { action: "/close" },
  ]),
  macro("warehouse", "Ask the warehouse", "note", [
    `<p>Please check the shelf count for order #${orderNumber}.</p>`,
  ]),
  REVIEW,
  FOLLOW_UP,
  OPENING_HOURS,
];

/** The last one names a team and the HTTP targets, which are each shop's own. */
export function macrosOf({ teams: [team], httpTargets }: ShopSettings): MacroRecord[] {
  // With the team "team-garden" and no targets, the two values are { id: "team-garden", name:
  // "Garden Desk" } and {}. A shop without teams gets undefined for id and name instead of an
  // error. Of targets with the same id, the last wins.
  const pickUp = macro("pick-up", "Arrange a pick-up", "reply", [
    `<p>Hi ${firstName}, a courier will collect order #${orderNumber}.</p>`,
    { action: "/assign", value: { id: team?.teamId, name: team?.name } },
    { action: "/http target", value: Object.fromEntries(httpTargets.map((one) => [one.id, one])) },
  ]);
  // A new array for each call, so a caller may sort or extend it, but the records inside are still
  // the shared ones.
  return [...MACROS, pickUp];
}
