/*
 * Checks what the special keys offer, and that a property reads the same when chosen in the
 * popover as when filled into a saved macro. The choices run through `choicesFor` and
 * `findChoices`, as they do on screen; macro HTML runs through `parseContent` with the tokens of
 * the same state. The state holds just the slices these functions read, and is cast to their type.
 */
import { expect, test } from "vitest";
import { Assignees } from "@/foundation/assignees";
import { choicesFor, findChoices, type Situation } from "./choices";
import { getPersonProperties, parseContent } from "./tokens";

// The assignees are shared by the whole module, so they are loaded once, before the tests run.
// Max, a SYSTEM_ADMIN, is missing from the names expected for "@".
Assignees.load({
  operatorId: "ann",
  teams: [{ teamId: "sales", name: "Sales" }],
  users: {
    ann: { id: "ann", firstName: "Ann", lastName: "Lee", email: "ann@shop.test" },
    maker: { id: "maker", firstName: "Max", email: "max@maker.test", role: "SYSTEM_ADMIN" },
  },
});

const token = (propertyName: string, more = {}) => ({ propertyName, isToken: true, ...more });
const source = { conversationDetails: { id: "mail", creatorId: "jo" } };

/**
 * `value` is what the properties of jo, the creator in `source`, hold; `creator` is what the
 * conversation itself knows. Al's value is there to show that nobody else's is taken.
 */
function stateWith(value: unknown, definition = {}, creator = {}) {
  return {
    auth: { token: {}, httpTargets: [] },
    conversationTags: { allTags: [] },
    personProperties: { data: { customAttributes: [token("shoeSize", definition)] } },
    orderProperties: { data: [token("orderNumber"), token("orderShippingSummary")] },
    creatorProperties: { jo: { data: { shoeSize: value } }, al: { data: { shoeSize: "Al's" } } },
    conversationAttributes: { mail: { attributes: { creator } } },
    orderTokenAttributes: {
      north: { 7: { data: { orderNumber: "7", orderShippingSummary: "<b onclick=x>Sent</b>" } } },
    },
  } as unknown as Parameters<typeof choicesFor>[0];
}

const saved = (name: string, category = "person") =>
  `<vm-prop data-property-name="${name}" data-property-category="${category}">%${name}%</vm-prop>`;

// Each row gives the stored value, the definition, the conversation's knowledge and the expected
// HTML, where undefined stands for an error token. The conversation's "44" wins over a stored "0",
// but is passed over when its creator is al and not jo. The text "0" is a value, the number 0 is
// not.
test.each<[unknown, object, object, string | undefined]>([
  ["<i>9</i>\n& up", {}, {}, "&lt;i&gt;9&lt;/i&gt;<br>&amp; up"],
  [Date.UTC(2025, 5, 15, 12), { type: "date" }, {}, "2025"],
  ["next Monday", { type: "date" }, {}, "next Monday"],
  [false, { type: "boolean" }, {}, "No"],
  ["0", {}, {}, "0"],
  ["0", {}, { shoeSize: "44" }, "44"],
  [undefined, {}, { id: "jo", shoeSize: "44" }, "44"],
  [undefined, {}, { id: "al", shoeSize: "44" }, undefined],
  [0, { type: "number" }, {}, undefined],
  [" ", {}, {}, undefined],
  [{ eu: 44 }, {}, {}, undefined],
])("%j of %j, the conversation knowing %j, reads %j", (value, definition, creator, html) => {
  const state = stateWith(value, definition, creator);
  const { choices = [] } = choicesFor(state, { ...source, keyType: "%" }) ?? {};
  // Capitals show that case does not matter, and the missing space that the search looks in
  // "shoeSize" and not in the label "Shoe Size".
  const [choice] = findChoices(choices, "SHOE");
  const inMacro = parseContent(saved("shoeSize"), getPersonProperties(state, source));
  if (html === undefined) {
    expect(choice?.payload).toMatchObject({ embedType: "property", showError: true });
    expect(inMacro).toContain("vm-error-property");
  } else {
    // Equal, not merely alike: popover and macro must give the same HTML.
    expect(choice?.payload).toEqual({ embedType: "text", value: inMacro });
    expect(inMacro).toContain(html);
  }
});

// Order values belong to a shop as well as a number, so order 7 of "south" finds none.
// "orderNumber" saved as a person's property is not found either, and the `onclick` of the stored
// summary is gone from the result.
test.each([
  [saved("orderShippingSummary", "order"), "north", /^<p><b>Sent<\/b><\/p>$/],
  [saved("orderNumber", "order"), "south", /vm-error-property/],
  [saved("orderNumber"), "north", /vm-error-property/],
  ['<no-data data-name="shoeSize">Shoe size</no-data>', "north", /^44$/],
  ['<no-data data-name="hatSize">Hat size</no-data>', "north", /vm-error-property/],
])("%s with order 7 of the shop %s gives %s", (content, appClientId, filled) => {
  const tokens = getPersonProperties(stateWith("44"), { ...source, orderId: "7", appClientId });
  expect(parseContent(content, tokens)).toMatch(filled);
});

test("the loyalty programme's properties are no tokens", () => {
  const tokens = getPersonProperties(stateWith("44", { apiSource: "smile" }), source);
  expect(parseContent(saved("shoeSize"), tokens)).toContain("vm-error-property");
});

// The first character is the key and the rest the search. "/tag" keeps "Close" beside its one
// match, while "/usr" matches nothing and loses "Close" too. "/n l" matches inside "Ann Lee", and
// assigning works in a new conversation although "@" offers nothing there.
test.each<[string, Partial<Situation>, string[]]>([
  [
    "%",
    { orderId: "7", appClientId: "north" },
    ["Order Number", "Order Shipping Summary", "Shoe Size"],
  ],
  ["@", {}, ["Unassigned", "Ann Lee", "Sales"]],
  ["@ ", {}, []],
  ["@", { isNewConversation: true }, []],
  ["/", {}, ["Assign", "Priority", "Tags", "Http targets", "Close"]],
  ["/tag", {}, ["Tags", "Close"]],
  ["/clo", {}, ["Close"]],
  ["/usr", {}, []],
  ["/n l", { step: "/assign", isNewConversation: true }, ["Ann Lee"]],
  ["#", {}, []],
])("“%s” with %j offers %j", (typed, more, labels) => {
  const situation = { ...source, keyType: typed[0], ...more } as Situation;
  const { choices = [] } = choicesFor(stateWith(""), situation) ?? {};
  expect(findChoices(choices, typed.slice(1)).map(({ label }) => label)).toEqual(labels);
});
