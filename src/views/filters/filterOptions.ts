/*
 * Supplies the choices of the filter tabs that are lists of tick boxes, as pairs of label and
 * value. Fixed lists are built once when the module loads, while those that depend on the
 * workspace are memoized selectors over the store. A tab looks up its entry in the table, runs
 * `options` on the state and, where there is a `load`, asks that how the records are coming. Two
 * pure helpers then narrow a list by typed text and work out the state of the box that ticks
 * everything.
 */
import { createSelector } from "@reduxjs/toolkit";
import { CLOSED, OPEN, SNOOZED } from "@/foundation/constants";
import { idle, type LoadState } from "@/store/asyncAction";
import { agentsLoad, configLoad } from "@/store/session/authSlice";
import type { RootState } from "@/store/store";
import { tagsLoad } from "@/store/tags/tagsSlice";
import type { ListSelection } from "./filterKinds";

export interface FilterOption {
  label: string;
  value: string;
}

const options = (...pairs: [label: string, value: string][]): FilterOption[] =>
  pairs.map(([label, value]) => ({ label, value }));

const CHANNELS = options(
  ["Live Chat", "messenger"],
  ["Email", "email"],
  ["Contact Form", "email_from_widget"],
  ["Whatsapp", "whatsapp"],
  ["FB Comment", "facebook_feed_comment"],
  ["FB Message", "facebook_message"],
  ["Instagram Comment", "instagram_comment"],
  ["Instagram Message", "instagram_message"],
  ["Attentive", "attentive"],
  ["SMS", "twilio-sms"],
  ["Call", "aircall"],
);
const PRIORITIES = options(["High", "HIGH"], ["Low", "LOW"]);
const USER_TYPES = options(["Visitors", "visitor"], ["Customers", "customer"]);
/**
 * Label and value differ here: the choice shown as "Agent" has the value "operator".
 */
const LAST_SENDERS = options(["Customer", "customer"], ["Agent", "operator"]);
/**
 * `as const` keeps the exact type of each constant, which `options` would widen to string.
 */
export const STATUSES = [
  { label: "Open", value: OPEN },
  { label: "Snoozed", value: SNOOZED },
  { label: "Closed", value: CLOSED },
] as const;

/** Made anew only when the workspace's records change: there may be hundreds. */
const fromStore = <Records>(
  read: (state: RootState) => Records,
  toOptions: (records: Records) => FilterOption[],
) => createSelector([read], toOptions);

/**
 * Shared by the tabs for wanted and for excluded tags, so both get the same memoized array. `??`
 * passes over a missing `label` but keeps an empty one.
 */
const tags = fromStore(
  ({ conversationTags }) => conversationTags.allTags,
  (all) => all.map(({ tagId, label, name }) => ({ label: label ?? name ?? "", value: tagId })),
);

interface TickList {
  options: (state: RootState) => FilterOption[];
  /** How they are coming, as long as they are not there. */
  load?: (state: RootState) => LoadState;
  /** What is typed under one name narrows all lists of that name. */
  search?: "brands" | "agents" | "emails" | "tags and pages";
}

/** The choices of every tab that is a list of tick boxes. Topics are a tree and come from the service. */
export const tickLists: Record<Exclude<ListSelection, "topicsFilters">, TickList> = {
  channelFilters: { options: () => CHANNELS },
  brandsFilters: {
    options: fromStore(
      ({ auth }) => auth.config?.["get/brands"],
      (brands = []) =>
        brands.map(({ brandName = "", brandId }) => ({ label: brandName, value: brandId })),
    ),
    load: configLoad("get/brands"),
    search: "brands",
  },
  agentFilters: {
    options: fromStore(
      ({ auth }) => auth.assignees,
      (assignees) => [
        { label: "Current User", value: "current-user" },
        ...assignees.map(({ name, id }) => ({ label: name, value: id })),
      ],
    ),
    load: agentsLoad,
    search: "agents",
  },
  tagsFilters: { options: tags, load: tagsLoad, search: "tags and pages" },
  excludeTagsFilters: { options: tags, load: tagsLoad, search: "tags and pages" },
  fbInstaPagesFilters: {
    options: fromStore(
      ({ channels }) => channels.facebookChannels,
      (pages = []) =>
        pages.map(({ businessName = "", channelId }) => ({
          label: businessName,
          value: channelId,
        })),
    ),
    // Pages that are already in the store count as there, whatever has become of the latest fetch.
    // Only an empty list shows the state of that fetch.
    load: ({ channels }) =>
      channels.facebookChannels.length ? idle : channels.fetchAllFacebookChannels,
    search: "tags and pages",
  },
  priorityFilters: { options: () => PRIORITIES },
  emailsFilters: {
    options: fromStore(
      ({ auth }) => auth.config?.["get/emails"],
      (emails = {}) =>
        Object.values(emails).map(({ emailId }) => ({ label: emailId, value: emailId })),
    ),
    load: configLoad("get/emails"),
    search: "emails",
  },
  userTypeFilters: { options: () => USER_TYPES },
  lastreplyFilters: { options: () => LAST_SENDERS },
};

/** Those whose label holds the text, whatever the letter case. */
export function findOptions(all: FilterOption[], text = ""): FilterOption[] {
  const wanted = text.toLowerCase();
  // Without a text the very same array comes back, not a copy, so the result must not be changed
  // in place.
  return wanted ? all.filter(({ label }) => label.toLowerCase().includes(wanted)) : all;
}

/** What "Select All" shows, by the number of chosen values alone. */
export function allChecked(chosen: readonly string[], all: readonly FilterOption[]) {
  // Has to come before the lengths are compared: with nothing chosen from an empty list, 0 === 0
  // would show a ticked box.
  if (!chosen.length) return false;
  // Of the 11 channels, 4 chosen give "mixed" and 11 give true.
  return chosen.length === all.length || "mixed";
}
