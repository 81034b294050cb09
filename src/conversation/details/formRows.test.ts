import { expect, test } from "vitest";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { type Absence, type Chosen, formRows } from "./formRows";

const nothing: Chosen = {
  loading: false,
  unread: [],
  selectedScenario: "",
  conversationDetails: {},
  conversationProducts: [],
};
const product = (name: string) => ({ id: name, name });

interface Given {
  value?: unknown;
  ofCustomer?: unknown;
  absence?: Absence;
}

function rowOf(
  attribute: Partial<PropertyDefinition>,
  { value, ofCustomer, absence, ...chosen }: Partial<Chosen> & Given,
) {
  const definition = Object.freeze({
    propertyName: "p",
    displayName: "Shown",
    groupName: "Conversation Data",
    isAgentEditable: true,
    required: true,
    ...attribute,
  });
  const form = { formId: "f", attributes: [definition], omittedAttributes: [] };
  const values = { conversationProperties: { p: value }, creatorProperties: { p: ofCustomer } };
  const [row] = formRows(form, values, { ...nothing, ...chosen }, true, () => absence);
  return row;
}

const noon = new Date(2023, 8, 25, 12).getTime();
const files = (...names: string[]) => JSON.stringify(names.map((name) => ({ name, url: name })));
const topic = { scenarioId: "t", scenarioName: "Refunds" };

test.each<[type: Partial<PropertyDefinition>, given: Parameters<typeof rowOf>[1], shown: string]>([
  [{}, { value: "Too small" }, "Too small"],
  [{ groupName: "Customer Data" }, { value: "theirs", ofCustomer: "Ring twice" }, "Ring twice"],
  [{ type: "date" }, { value: noon }, "Sep 25, 2023"],
  [{ type: "yesOrNo" }, { value: true }, "Yes"],
  [{ type: "multiSelect" }, { value: ["Rugs", "Lamps"] }, "Rugs, Lamps"],
  [{ type: "file" }, { value: files("a.pdf", "b.pdf") }, "2 files"],
  [{ type: "yesOrNo" }, { value: false }, "No"],
  [{ name: "scenarioId" }, { selectedScenario: topic }, "Refunds"],
  // It is hidden by now, or the topics are not there yet.
  [{ name: "scenarioId" }, { conversationDetails: topic, loading: true }, "Refunds"],
  [{ name: "order" }, { linkedOrder: { id: "o", orderName: "#1", orderNumber: 1 } }, "#1"],
  [{ name: "order" }, { linkedOrder: { id: "o", orderNumber: 1 } }, "1"],
  [{ name: "product" }, { conversationProducts: [product("Vase")] }, "Vase"],
  [
    { name: "product" },
    { conversationProducts: ["Vase", "Rug", "Lamp"].map(product) },
    "Vase +2 products",
  ],
])("the row of %o with %o shows %s", (attribute, given, shown) => {
  expect(rowOf(attribute, given)).toMatchObject({
    keyName: "Shown *",
    keyValue: shown,
    isFilled: true,
    showError: false,
  });
});

test.each<[Partial<PropertyDefinition>, unknown?]>([
  [{}, "-"],
  [{}, ""],
  [{ type: "number" }, 0],
  [{ type: "multiSelect" }, []],
  [{ type: "file" }, "[]"],
  [{ name: "scenarioId" }],
  // The customer's first order is no link.
  [{ name: "order" }, "a value that the service once kept"],
])("the row of %o with %o asks for a value, in red where it is needed", (attribute, value) => {
  const row = { keyValue: "+Add", isFilled: false };
  expect(rowOf(attribute, { value })).toMatchObject({ ...row, showError: true });
  expect(rowOf({ ...attribute, required: false }, { value })).toMatchObject({
    ...row,
    keyName: "Shown",
    showError: false,
  });
});

test("products are never red", () => {
  expect(rowOf({ name: "product" }, {})).toMatchObject({ keyValue: "+Add", showError: false });
});

test.each<[Partial<PropertyDefinition>, Parameters<typeof rowOf>[1], shown: Absence]>([
  [{ name: "order" }, { loading: true }, "Loading..."],
  [{ name: "order" }, { unread: ["order"] }, "Could not be loaded"],
  [{ name: "product" }, { unread: ["product"] }, "Could not be loaded"],
  [{}, { absence: "Could not be loaded" }, "Could not be loaded"],
  [{ groupName: "Customer Data" }, { absence: "Loading..." }, "Loading..."],
])("what has not been seen of %o with %o does not look empty", (attribute, given, shown) => {
  expect(rowOf(attribute, given)).toMatchObject({ keyValue: shown, showError: false });
});

test("the editor starts from what is stored, a copy takes what is shown", () => {
  const value = files("a.pdf", "b.pdf");
  expect(rowOf({ type: "date" }, { value: noon })?.attribute).toMatchObject({
    originalValue: noon,
    formattedValue: "Sep 25, 2023",
  });
  expect(rowOf({ type: "file" }, { value })?.attribute).toMatchObject({
    originalValue: value,
    fileList: [{ name: "a.pdf" }, { name: "b.pdf" }],
  });
  expect(rowOf({}, { value: "-" })?.attribute.formattedValue).toBe("");
});
