/*
 * Creates views in a workspace's list and replaces their contents. Both rows send the body through
 * checkView, which has checkCondition test each filter, throws at the first mistake and otherwise
 * returns a fresh object with just the known fields. As the check ends before the list or a view
 * is touched, a refused request changes nothing.
 */
import { randomUUID } from "node:crypto";
import type { FilterCondition, ViewRecord } from "../../src/foundation/records/view";
import { Problem, Refusal } from "../answers.ts";
import { STORED_PROPERTIES } from "../filters.ts";
import { type Body, type Call, checkFields, type Row } from "../rows.ts";

const FIELDS = ["name", "emoji", "filters", "sharing"];

/** The making and changing of the views that agents share. */
export const viewRows: Row[] = [
  {
    method: "POST",
    path: "tenant/views/",
    body: FIELDS,
    answer({ workspace, body }) {
      const view = { ...checkView(body), id: `view-${randomUUID()}` };
      workspace.views.push(view);
      return view;
    },
  },
  {
    method: "PUT",
    path: "tenant/views/:id",
    body: ["id", ...FIELDS],
    answer({ workspace, params, body }: Call) {
      const view = workspace.views.find(({ id }) => id === params.id);
      if (!view) throw new Refusal("There is no such view.", 404);
      // The id stands in both the address and the body, and the two must agree.
      if (body.id !== view.id) throw new Problem("The body names another view than the address");
      // Changes the view in place, so it keeps its position in the list and its id, which
      // checkView leaves out.
      return Object.assign(view, checkView(body));
    },
  },
];

function checkView(body: Body): Omit<ViewRecord, "id"> {
  const { name, emoji, filters, sharing } = body;
  if (typeof name !== "string" || !name) throw new Problem("A view needs a name");
  if (typeof emoji !== "string" || !emoji) throw new Problem("A view needs an icon");
  if (!Array.isArray(filters)) throw new Problem("The filters are not a list");
  for (const condition of filters as FilterCondition[]) checkCondition(condition);

  // Both fields are demanded whatever the type, so a PUBLIC view must send sharedWith too.
  checkFields("sharing", sharing as Body, ["type", "sharedWith"]);
  const { type, sharedWith } = sharing as { type: string; sharedWith: string[] };
  if (!["PUBLIC", "PRIVATE", "SHARED"].includes(type)) throw new Problem(`Nobody shares "${type}"`);
  return { name, emoji, filters, sharing: { type, sharedWith } };
}

function checkCondition(condition: FilterCondition): void {
  checkFields("condition", { ...condition }, ["property", "values", "filterBy?", "valueType?"]);
  const { property, values, valueType } = condition;
  if (!STORED_PROPERTIES.includes(property)) throw new Problem(`No view filters by "${property}"`);
  if (Array.isArray(values) && !values.length) throw new Problem(`"${property}" wants no value`);
  const isDate = ["createdAt", "firstClosedAt"].includes(property);
  // Dates and ranges go together: createdAt without "range" fails, and so does a property that is
  // no date with it.
  if (isDate !== (valueType === "range")) throw new Problem(`"${property}" is no such condition`);
}
