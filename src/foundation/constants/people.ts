/**
 * Names kinds of people, and ids with labels for search and filter actions. Letter case differs
 * between the kinds, so compare them exactly.
 */
export const TYPE_LEAD = "lead";
export const TYPE_USER = "user";
export const TYPE_VISITOR = "Visitor";
export const TYPE_CUSTOMER = "Customer";

export const MORE_ACTIONS_SEARCH_ACTION_ID = "search";
export const MORE_ACTIONS_SEARCH_ACTION_LABEL = "Search";
export const MORE_ACTIONS_SHOW_ONLY_USERS_ACTION_ID = "user";
export const MORE_ACTIONS_SHOW_ONLY_USERS_ACTION_LABEL = "User";
export const MORE_ACTIONS_SHOW_ONLY_LEADS_ACTION_ID = "lead";
export const MORE_ACTIONS_SHOW_ONLY_LEADS_ACTION_LABEL = "Lead";
