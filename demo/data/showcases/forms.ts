/*
 * Shows what customers send through forms, topic choices and ratings, both whole and damaged. The
 * builders take values just as they would arrive and check nothing, which is what lets the table
 * hold a list cut off in the middle or a date that reads "last week". Nested values are strings
 * made with record(), so a reader has to parse them before use.
 */
import type { FormValue } from "../../../src/foundation/records/message";
import { Media } from "../../answers.ts";
import { stored } from "../attachments.ts";
import { type Fields, record, type Showcase, showcase } from "./showcase.ts";

/**
 * Without an argument this gives a form that has no list of answers, which differs from an empty
 * list.
 */
const form = (mediaFormValue?: FormValue[]): Fields => ({ mediaType: "form", mediaFormValue });
/**
 * The rating is text, so "none" can stand where "4" is expected.
 */
const rating = (mediaValue: string): Fields => ({ mediaType: "rating", mediaValue });
/**
 * A topic travels as a form with one answer. Its value should be a list of steps in text form; the
 * broken entries pass half a list, and an object in place of one.
 */
const topic = (value: string): Fields => ({
  mediaType: "scenario",
  mediaFormValue: [{ name: "topic", value }],
});

/**
 * The name ends in .pdf while the content is declared as plain text, so name and type disagree.
 */
const invoice = stored("invoice-2024+march.pdf", new Media("text/plain", "An invoice."));

/** Forms, topics and ratings; the broken ones come first. */
export const FORM_SHOWCASES: Record<number, Showcase> = {
  69: showcase(
    "",
    ["Hello, is anybody there?"],
    ["Topic", topic('["Orders", "Ret')],
    ["Topic", topic(record({ title: "Orders" }))],
    ["Form", form()],
    [
      "Form",
      form([
        { name: "orderedOn", value: "last week", dataType: "date" },
        { name: "photo", value: record({ formattedValue: [] }), dataType: "file" },
      ]),
    ],
    ["Rating", rating("none")],
    ["Topic", topic(record(["Orders", "Invoices and receipts", "Made out to a company"]))],
    [
      "Form",
      form([
        {
          name: "companyName",
          value: "Whitaker & <b>Daughters</b> Interior Design Ltd.",
          dataType: "text",
        },
        {
          name: "deliveredOn",
          value: record({ formattedValue: "1709640000000" }),
          dataType: "date",
        },
        { name: "oldInvoice", value: record({ formattedValue: [invoice] }), dataType: "file" },
        { name: "copies", value: "2", dataType: "number" },
        { name: "phoneNumber", dataType: "text" },
      ]),
    ],
    ["> The new invoice is on its way, {name}."],
    ["Rating", rating("4")],
    ["Thank you!"],
  ),
};
