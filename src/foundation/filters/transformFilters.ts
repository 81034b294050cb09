/*
 * Rewrites filter conditions from the terms of the agent's screen into those of the backend.
 * toBackendConditions works on a deep copy in a fixed order: pages become e-mail ids, then a
 * single pass rewrites assignees, brands and excluded tags, and last the mailboxes found for the
 * brands are added. The helpers change the lists of that copy in place. transformFilters supplies
 * the agent and the workspace from the store.
 */
import type { FilterCondition } from "../records/view";
import type { WorkspaceConfig } from "../records/workspace";
import { getSession, getWorkspaceConfig } from "../storeAccess";

function listOf(condition: FilterCondition): unknown[] {
  // The array itself is returned, not a copy, so what callers write to it ends up in the
  // condition.
  if (Array.isArray(condition.values)) return condition.values;
  throw new TypeError(`The condition on "${condition.property}" has no list of values`);
}

/**
 * Unlike listOf it does not throw: a condition without a list simply counts as having no values.
 */
function hasValues({ values }: FilterCondition): boolean {
  return Array.isArray(values) && values.length > 0;
}

const isEmail = ({ property }: FilterCondition) => property === "email";
const isPage = ({ property }: FilterCondition) => property === "fbInstaPage";

function ofBrand<T extends { brandId?: string }>(
  entries: Record<string, T> | undefined,
  brandId: unknown,
): T[] {
  return Object.values(entries ?? {}).filter((entry) => entry.brandId === brandId);
}

/** Joins the ids to every "email" condition, or adds a condition for them at the end. */
function addEmails(list: FilterCondition[], ids: unknown[], join: boolean): void {
  // Joining does nothing if there is no e-mail condition, so callers pass true only after finding
  // one.
  if (!join) list.push({ property: "email", values: [...ids] });
  else for (const condition of list.filter(isEmail)) listOf(condition).push(...ids);
}

/**
 * Turns conditions from the agent's terms (brands, pages, "current-user") into the backend's.
 * A condition that cannot be read ends the work; what was rewritten until then is returned.
 */
export function toBackendConditions(
  conditions: FilterCondition[] | undefined | null,
  operatorId: string,
  config: WorkspaceConfig = {},
): FilterCondition[] {
  // The copy lets everything below write to conditions and their lists without touching the saved
  // view.
  let list = structuredClone(conditions ?? []);
  try {
    // A conversation from a page carries the page's id in its `email`.
    const pages = list.find((condition) => isPage(condition) && hasValues(condition));
    if (pages) {
      list = list.filter((condition) => !isPage(condition));
      // An empty e-mail condition does not count here, so the pages get a condition of their own
      // behind it. The brands' mailboxes below join any e-mail condition, also an empty one.
      const join = list.some((condition) => isEmail(condition) && hasValues(condition));
      addEmails(list, listOf(pages), join);
    }

    // Collected during the pass and added after it, so the list does not grow while it is being
    // walked.
    const brandEmails: string[] = [];
    const brandClients: string[] = [];
    for (const condition of list) {
      if (condition.property === "assignee") {
        const ids = listOf(condition);
        // indexOf finds the first placeholder only; a second "current-user" in the same condition
        // stays as it is.
        const placeholder = ids.indexOf("current-user");
        if (placeholder >= 0) ids[placeholder] = operatorId;
      } else if (condition.property === "appClientId") {
        const brandIds = listOf(condition);
        for (const brandId of brandIds) {
          brandEmails.push(...ofBrand(config["get/emails"], brandId).map((it) => it.emailId));
          brandClients.push(
            ...ofBrand(config["get/connector"], brandId).map((it) => it.appClientId),
          );
        }
        // The brand ids stay in front of the client ids found for them: B1 with shop A1 becomes
        // B1, A1.
        condition.values = [...brandIds, ...brandClients];
      } else if (condition.property === "excludeTags") {
        condition.property = "tags";
        condition.operator = "not_equal";
      }
    }

    // Without the length check, a brand that has no mailbox would add an e-mail condition with no
    // values.
    if (brandEmails.length > 0) addEmails(list, brandEmails, list.some(isEmail));
  } catch (error) {
    console.error("error", error, list, conditions);
  }
  // Reached after an error too, with the conditions before the unreadable one rewritten and those
  // behind it as they were.
  return list;
}

export function transformFilters(
  conditions: FilterCondition[] | undefined | null,
): FilterCondition[] {
  return toBackendConditions(conditions, getSession()?.operatorId ?? "", getWorkspaceConfig());
}
