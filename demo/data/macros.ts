import type { MacroAction, MacroRecord } from "../../src/foundation/records/macro";
import { stored } from "./attachments.ts";

const property = (category: string, name: string, label: string) =>
  `<vm-prop data-property-name="${name}" data-type="text" data-property-category="${category}" data-property-display-name="${label}">%${label}%</vm-prop>`;
const firstName = property("person", "firstName", "First Name");
const orderNumber = property("order", "orderNumber", "Order Number");

type Step = [text: string, ...actions: MacroAction[]];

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

const withFiles = (record: MacroRecord, ...names: string[]): MacroRecord => ({
  ...record,
  replies: record.replies?.map((reply) => ({
    ...reply,
    attachmentsPath: names.map((name) => stored(name)),
  })),
});

export const MACROS = [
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
  macro(
    "review",
    "Ask for a review, then remind",
    "reply",
    [`<p>Hi ${firstName}, how do you like it so far?</p>`],
    [`<p>Hi ${firstName}, a short review would mean a lot to us.</p>`],
  ),
];
